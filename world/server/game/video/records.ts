// The battles that can be watched again. Of each the world keeps who fought and the seed, and fights it anew when asked.

import { FIRST_RELIC_POS, FightType } from '#features/video/VideoCmd';
import { VideoTpl } from '#features/video/VideoTpl';
import type { Partly, pbFightBriefing, pbFightBriefingPlayer, pbFightResult } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { compose, type Fought, instances, type Remains, type Setup, type Side } from '../combat/index.ts';
import { Chance, kept, table, type Zone } from '../kit/index.ts';

export { FightType };

/** Its `winside` is 0 where the left side has won. */
export type Briefing = Omit<Partly<pbFightBriefing>, `${string}count`> &
  Pick<pbFightBriefing, 'resulttype' | 'timetick'> & {
    fightindex: number;
    replaycount?: number;
    sharecount?: number;
    thumbupcount?: number;
  };
type Party = Partly<pbFightBriefingPlayer>;

/** A zone keeps so many of each kind, and beyond those only what is held by somebody's lists. */
export const SHELF = 100;
/** So many of a player's own battles can be found in the hall, however much others fight meanwhile. */
export const LISTED = 40;

interface Recorded {
  briefing: Briefing;
  /** How many hold it: its shelf, each list of reports that it is in, and everybody who has collected it. */
  holders: number;
}

/** The hall lists only these kinds; other records are replayed by their modes alone. */
export const kinds = table(VideoTpl).all.flatMap(({ type }) => (type === FightType.HOT ? [] : [type]));

/** The numbers of its records by their kind, the oldest first. */
const shelvesOf = kept('video.shelves', (): Record<number, number[]> => ({}));

/** A player's own, the oldest first. */
export const ownOf = kept('video.own', (): number[] => []);

const storeOf = ({ game }: Zone) => game.world.store;
/** How many were ever kept. Reports about the first of them, in saves from before there was `unheld`, hold none. */
const countOf = (zone: Zone) => {
  const store = storeOf(zone);
  return store.get('video.count', () => ({
    kept: 0,
    unheld: store.find<{ kept: number }>('video.count')?.kept ?? 0,
  }));
};
const recordOf = (zone: Zone, index: Id) => storeOf(zone).find<Recorded>(`briefing.${index}`);

/** A side as a briefing shows it; without `remains`, before its battle. */
export function partyOf({ fighters, relics = [], who = {} }: Side, remains?: Remains): Party {
  const heroes = fighters.map(({ slot, key, card, sign, monster, level, spirit, limitBreak }) => ({
    fightpos: slot,
    cardid: monster ? sign : card,
    cardlev: level,
    spiritlv: spirit,
    limitoverlv: limitBreak,
    lifepercent: remains ? Math.ceil(100 * (remains.hp[key ?? slot] ?? 0)) : 100,
  }));
  const worn = relics.map(({ slot, sign, star }) => ({
    fightpos: FIRST_RELIC_POS + slot,
    cardid: sign,
    cardlev: star,
  }));
  const { onlyId: onlyid, szName: name, headId: headid, level, scoreVal: fightscore, headfarmeId: headfarmeid } = who;
  return { onlyid, name, headid, level, fightscore, headfarmeid, fightobjs: [...heroes, ...worn] };
}

/**
 * Keeps a battle as one of a `FightType`, and gives its briefing: with its `fightindex` any client can ask for the replay.
 * `left` and `right` are what the mode has to say of the two, such as their places; `period` is the part of a championship.
 * The setup itself is kept: nobody may change it afterwards.
 */
export function keepBattle(
  zone: Zone,
  resulttype: number,
  { setup, seed, outcome, report }: Fought,
  { left, right, period }: { left?: Party; right?: Party; period?: number } = {},
): Briefing {
  const store = storeOf(zone);
  const briefing = {
    fightindex: ++countOf(zone).kept,
    timetick: report.fighttime || zone.game.clock.seconds,
    resulttype,
    winside: Number(!outcome.win),
    rounds: outcome.rounds,
    roundsmax: setup.rounds ?? instances.row(setup.ins).maxRound,
    leftPlayer: { ...partyOf(setup.left, outcome.left), ...left },
    rightPlayer: { ...partyOf(setup.right, outcome.right), ...right },
    championleagueperiod: period,
  };
  store.set<Recorded>(`briefing.${briefing.fightindex}`, { briefing, holders: 0 });
  store.set(`battle.${briefing.fightindex}`, { setup, seed });
  const shelves = shelvesOf(zone);
  shelves[resulttype] ??= [];
  holdLast(zone, shelves[resulttype], briefing.fightindex, SHELF);
  if (kinds.includes(resulttype)) {
    for (const id of new Set([briefing.leftPlayer.onlyid, briefing.rightPlayer.onlyid])) {
      const player = id && zone.game.playerOf(id);
      if (player) holdLast(zone, ownOf(player), briefing.fightindex, LISTED);
    }
  }
  return briefing;
}

/** Puts a record at the end of a list, which holds so many at most. */
export function holdLast(zone: Zone, list: number[], index: number, most: number): void {
  hold(zone, index, 1);
  list.push(index);
  for (const gone of list.splice(0, list.length - most)) hold(zone, gone, -1);
}

/** Replaces a list of reports by another, which holds the battles that it tells of. */
export function relist<Report>(
  zone: Zone,
  before: readonly Report[],
  after: Report[],
  fightsOf: (report: Report) => readonly number[],
): Report[] {
  const { unheld } = countOf(zone);
  const [held, holds] = [before, after].map((list) => list.flatMap(fightsOf).filter((index) => index > unheld));
  for (const index of holds!) if (!held!.includes(index)) hold(zone, index, 1);
  for (const index of held!) if (!holds!.includes(index)) hold(zone, index, -1);
  return after;
}

/** A record is forgotten when the last one lets go of it. */
export function hold(zone: Zone, index: Id, change: 1 | -1): void {
  const record = recordOf(zone, index)!;
  record.holders += change;
  if (!record.holders) for (const kind of ['briefing', 'battle']) storeOf(zone).set(`${kind}.${index}`, null);
}

/** Of a record of any zone, while it is kept. Its counts may be changed in place. */
export const briefingOf = (zone: Zone, index: Id): Briefing | undefined => recordOf(zone, index)?.briefing;

/** Those of them that are still kept. */
export const briefingsOf = (zone: Zone, indexes: readonly Id[]): Briefing[] =>
  indexes.flatMap((index) => briefingOf(zone, index) ?? []);

/** What a zone keeps of a kind, the oldest first. */
export const shelfOf = (zone: Zone, type: number): Briefing[] => briefingsOf(zone, shelvesOf(zone)[type] ?? []);

export function reportOf(zone: Zone, index: Id): Partly<pbFightResult> | undefined {
  const battle = storeOf(zone).find<{ setup: Setup; seed: number }>(`battle.${index}`);
  return battle && compose(battle.setup, Chance.at(battle.seed), briefingOf(zone, index)!.timetick).report;
}
