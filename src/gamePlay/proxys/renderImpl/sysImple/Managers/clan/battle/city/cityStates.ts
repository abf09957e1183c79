// Where the player's guild has something to do, and what a city shows of what goes on there.
import type { stClanWarCity } from '#game/kyr/netconnection/command';
import { Stage } from '../warRules.ts';
import type { Outlook, Viewer } from './cityOptions.ts';
import { attackTimeOf, type CityEntry, counterOf } from './cityRecords.ts';

/**
 * The numbers are also an order: CBClanCityDetailPanel sorts its rows by them, while stateGroups
 * follows the order of declaration. Both agree as long as the numbers ascend here. None may be 0,
 * since callers take a falsy state for none.
 */
export const CityState = {
  OPEN: 1,
  BIDDING: 2,
  DECLARED: 3,
  ATTACKING: 4,
  COUNTERING: 5,
  HELD: 6,
  DEFENDING: 7,
  /** A counter-attack could be started. */
  LOST: 8,
} as const;
export type CityState = (typeof CityState)[keyof typeof CityState];

export const STATE_TEXTS: Readonly<Record<CityState, number>> = {
  1: 1826,
  2: 1827,
  3: 1828,
  4: 1829,
  5: 1830,
  6: 1832,
  7: 1833,
  8: 1853,
};

const Effect = { OPEN: 1084, BIDDING: 1085, DECLARED: 1086, COUNTER: 1087, BATTLE: 1088 } as const;
/**
 * HELD has no entry, so looking it up gives undefined and no effect's number.
 */
export const STATE_EFFECTS: Readonly<Partial<Record<CityState, number>>> = {
  [CityState.OPEN]: Effect.OPEN,
  [CityState.BIDDING]: Effect.BIDDING,
  [CityState.DECLARED]: Effect.DECLARED,
  [CityState.ATTACKING]: Effect.BATTLE,
  [CityState.COUNTERING]: Effect.COUNTER,
  [CityState.DEFENDING]: Effect.BATTLE,
  [CityState.LOST]: Effect.COUNTER,
};

const TimeText = { COUNTER: 1837, ATTACK: 1838 } as const;

/** How a guild stands to a city that adjoins its own. */
export function stateOfNeighbour(city: stClanWarCity, { stage, guild, canBid }: Viewer): CityState | undefined {
  const counter = counterOf(city);
  // The right to counter-attack is tested before attacks and bids, so it wins in whichever stage.
  // A time of 0 means that it is not set yet, hence LOST; any other time gives COUNTERING.
  if (counter?.guild === guild) return counter.time ? CityState.COUNTERING : CityState.LOST;
  if (city.left?.clanId === guild && stage !== Stage.TRUCE) {
    // During combat a city still counts as DECLARED while an attack time is set, and as ATTACKING
    // once that time reads 0.
    return stage === Stage.COMBAT && !attackTimeOf(city) ? CityState.ATTACKING : CityState.DECLARED;
  }
  if (city.biddinglog?.key === guild) return CityState.BIDDING;
  return stage === Stage.DECLARE && canBid && !city.left ? CityState.OPEN : undefined;
}

export interface StateGroup {
  sort: CityState;
  citys: CityEntry[];
}

export function stateGroups(neighbours: readonly CityEntry[], own: readonly CityEntry[], viewer: Viewer): StateGroup[] {
  // DEFENDING is the one state taken from the guild's own cities. HELD is never returned by
  // stateOfNeighbour, so its group stays empty and is dropped below.
  const citiesIn = (state: CityState) =>
    state === CityState.DEFENDING
      ? own.filter(({ info }) => info.left)
      : neighbours.filter(({ info }) => stateOfNeighbour(info, viewer) === state);
  return Object.values(CityState)
    .map((sort) => ({ sort, citys: citiesIn(sort) }))
    .filter(({ citys }) => citys.length);
}

/** What a city shows beside its name and its holder. */
export interface CityScene {
  attacker?: { id: number; name: string; teams: number; kills: number };
  defenderKills?: number;
  effects: number[];
  /** What is set for a time, as a text's number. */
  timed?: { text: number; time: number };
}

export function sceneOf(city: stClanWarCity, { stage, relation, isLeader, canBid }: Outlook): CityScene {
  const { left, right, biddinglog, biddingclanName } = city;
  // While declarations run, a bid hides everything else about the city. No teams are known for a
  // bidder, so both of its counts are 0.
  if (stage === Stage.DECLARE && biddinglog?.key) {
    return {
      attacker: { id: Number(biddinglog.key), name: biddingclanName, teams: 0, kills: 0 },
      effects: [Effect.BIDDING],
    };
  }
  if (!left?.clanId) {
    const isOpen = stage === Stage.DECLARE && relation === 'adjoining' && isLeader && canBid;
    return { effects: isOpen ? [Effect.OPEN] : [] };
  }
  // Defeats are counted as 0 for both sides while declarations run; the defender's are shown only
  // in PREPARE and COMBAT.
  const kills = stage === Stage.DECLARE ? 0 : left.defeatTeamNum;
  const sides = {
    attacker: { id: Number(left.clanId), name: left.clanName, teams: left.teamNum, kills },
    defenderKills: stage === Stage.PREPARE || stage === Stage.COMBAT ? right?.defeatTeamNum : 0,
  };
  // A time of 0 gives undefined, so that no label is shown for a time that isn't set.
  const timed = (text: number, time: number) => (time ? { text, time } : undefined);
  const [time, counter] = [attackTimeOf(city), counterOf(city)];
  // Past this branch only two cases remain: a truce, or combat with no attack time. Combat with a
  // time of, say, 500 still ends here and shows the declaration.
  if (stage !== Stage.TRUCE && (stage !== Stage.COMBAT || time)) {
    return { ...sides, effects: [Effect.DECLARED], timed: timed(TimeText.ATTACK, time) };
  }
  if (counter)
    return { ...sides, effects: [Effect.BATTLE, Effect.COUNTER], timed: timed(TimeText.COUNTER, counter.time) };
  // In a truce without a counter-attack the sides are still told, but no effect plays.
  return { ...sides, effects: stage === Stage.COMBAT ? [Effect.BATTLE] : [] };
}
