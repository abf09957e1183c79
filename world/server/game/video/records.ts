// The battles that can be watched again. Of each the world keeps who fought and the seed, and fights it anew when asked.

import { FIRST_RELIC_POS } from '#features/video/VideoCmd';
import type { Partly, pbFightBriefing, pbFightBriefingPlayer, pbFightResult } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { compose, type Fought, instances, type Remains, type Setup, type Side } from '../combat/index.ts';
import { Chance, kept, type Zone } from '../kit/index.ts';

export { FightType } from '#features/video/VideoCmd';

/** Its `winside` is 0 where the left side has won. */
export type Briefing = Omit<Partly<pbFightBriefing>, `${string}count`> &
  Pick<pbFightBriefing, 'resulttype' | 'timetick'> & {
    fightindex: number;
    replaycount?: number;
    sharecount?: number;
    thumbupcount?: number;
  };
type Party = Partly<pbFightBriefingPlayer>;

/** A zone keeps so many of each kind, and beyond those only what somebody has collected. */
export const SHELF = 100;

interface Recorded {
  briefing: Briefing;
  /** How many hold it: its shelf, and everybody who has collected it. */
  holders: number;
}

/** The numbers of its records by their kind, the oldest first. */
const shelvesOf = kept('video.shelves', (): Record<number, number[]> => ({}));

const storeOf = ({ game }: Zone) => game.world.store;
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
 */
export function keepBattle(
  zone: Zone,
  resulttype: number,
  { setup, seed, outcome, report }: Fought,
  { left, right, period }: { left?: Party; right?: Party; period?: number } = {},
): Briefing {
  const store = storeOf(zone);
  const briefing = {
    fightindex: ++store.get('video.count', () => ({ kept: 0 })).kept,
    timetick: report.fighttime || zone.game.clock.seconds,
    resulttype,
    winside: Number(!outcome.win),
    rounds: outcome.rounds,
    roundsmax: setup.rounds ?? instances.row(setup.ins).maxRound,
    leftPlayer: { ...partyOf(setup.left, outcome.left), ...left },
    rightPlayer: { ...partyOf(setup.right, outcome.right), ...right },
    championleagueperiod: period,
  };
  store.set<Recorded>(`briefing.${briefing.fightindex}`, { briefing, holders: 1 });
  store.set(`battle.${briefing.fightindex}`, structuredClone({ setup, seed }));
  const shelves = shelvesOf(zone);
  const shelf = [...(shelves[resulttype] ?? []), briefing.fightindex];
  shelves[resulttype] = shelf.slice(-SHELF);
  for (const index of shelf.slice(0, -SHELF)) hold(zone, index, -1);
  return briefing;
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
