// Who holds which mine. What players and their plunderers hold is kept; the other residents come and go by the clock.

import { YIELD_ADDITION } from '#features/dragonVein/DragonVeinCmd';
import { doneAt, getTotalCollectNum, Stage, stageAt, stageEndAt, WHOLE } from '#features/dragonVein/mineRules';
import type { DragonVeinTpl } from '#features/dragonVein/tpl/DragonVeinTpl';
import type { Partly, stDragonVeinBuff, stDragonVeinMineInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { asFullData, FmtType, type LineUp, lineUpOf, type Team, teamFrom } from '../format/index.ts';
import {
  type Chance,
  FunID,
  kept,
  MINUTE,
  nameplateOf,
  type Person,
  parameter,
  type Resident,
  type Zone,
} from '../kit/index.ts';
import { functions } from '../kit/opening.ts';
import { seasonOf } from './season.ts';
import { additions, mines, robots } from './tables.ts';

export interface Holding {
  mineId: number;
  holder: Id;
  since: number;
  /** A resident has none of his own for it. */
  lineUp?: LineUp;
  buffs: stDragonVeinBuff[];
  additions: number[];
  /** The resident who is going to come for it. */
  raid?: { at: number; by: Id };
}

/** How likely a resident takes a mine that he finds free and pays for a higher yield, and how many minutes pass between visits. */
const Residents = { TAKE: 0.6, BOOST: 0.2, SOONEST: 5, LATEST: 100 };
/** A mine attracts so many residents, who are so many places keener for each step of its robot. */
const Crowd = { SIZE: 40, STEP: 12 };

/** `freed` is when a kept holding last ended: residents who would have come before that have stayed away. */
const boards = kept('dragonVein.mines', () => ({
  held: {} as Record<number, Holding>,
  freed: {} as Record<number, number>,
}));

/** The zones of a neighbourhood dig on one mountain. */
export const boardOf = (zone: Zone) => boards(zone.host);

export const heldBy = ({ zone, id }: Person): Holding[] =>
  Object.values(boardOf(zone).held).filter(({ holder }) => holder === id);

export const isTruce = (at: number): boolean => stageAt(at, parameter) === Stage.TRUCE;

export const endOf = (zone: Zone, since: number): number => doneAt(since, seasonOf(zone, since).end, parameter);

export function collectedBy(zone: Zone, { mineId, since, additions: bought }: Holding, at: number): number {
  const boost = bought.includes(YIELD_ADDITION) ? additions.row(YIELD_ADDITION).EfficiencyMult / WHOLE : 1;
  const digging = { since, itemNum: mines.row(mineId).itemNum, boost };
  return getTotalCollectNum(digging, Math.min(at, endOf(zone, since)), parameter);
}

/** Whether a resident had got as far as to the mines. */
export const mayDig = (resident: Resident, at: number): boolean =>
  resident.levelBy(at) >= functions.row(FunID.DRAGON_VEIN).dwOpenLevel;

/** One of those who go for a mine at a time: the better it is, the keener they are. Nobody does before anybody may dig. */
function residentFor(zone: Zone, mine: DragonVeinTpl, at: number, chance: Chance): Resident | undefined {
  const diggers = chance.pick(zone.neighbourhood).residents.filter((resident) => mayDig(resident, at));
  const keener = (robots.all.length - mine.robot) * Crowd.STEP;
  const first = Math.max(0, Math.min(keener, diggers.length - Crowd.SIZE));
  return chance.some(diggers.slice(first, first + Crowd.SIZE), 1)[0];
}

/** How a resident is going to come for a mine, if there is one who would. */
export function raidOn(zone: Zone, mine: DragonVeinTpl, at: number, chance: Chance): Holding['raid'] {
  const raider = residentFor(zone, mine, at, chance);
  return raider && { at, by: raider.id };
}

/** The residents who would dig a mine on the day that begins at `midnight`, if nobody else did. */
function shiftsOf(zone: Zone, mine: DragonVeinTpl, midnight: number): Holding[] {
  const home = zone.host;
  const chance = home.chance('dragonVein', mine.id, home.dayOf(midnight));
  const pause = () => MINUTE * chance.between(Residents.SOONEST, Residents.LATEST);
  const shifts: Holding[] = [];
  let since = Math.max(stageEndAt(midnight, parameter), seasonOf(zone, midnight).begin) + pause();
  while (!isTruce(since) && zone.dayOf(since) === zone.dayOf(midnight)) {
    if (chance.happens(Residents.TAKE)) {
      const bought = chance.happens(Residents.BOOST) ? [YIELD_ADDITION] : [];
      const digger = residentFor(zone, mine, since, chance);
      if (digger) {
        shifts.push({ mineId: mine.id, holder: digger.id, since, buffs: [], additions: bought });
        since = endOf(zone, since);
      }
    } else since += 2 * pause();
    since += pause();
  }
  return shifts;
}

export function holdingOf(zone: Zone, mine: DragonVeinTpl): Holding | undefined {
  const { held, freed } = boardOf(zone);
  const { seconds } = zone.game.clock;
  return (
    held[mine.id] ??
    [zone.day - 1, zone.day]
      .flatMap((day) => shiftsOf(zone, mine, zone.startOf(day)))
      .find(({ since }) => since >= (freed[mine.id] ?? 0) && since <= seconds && seconds < endOf(zone, since))
  );
}

/** As many of a line-up as a mine has room for. */
export const cutTo = (mineId: number, lineUp: LineUp): LineUp => ({
  ...lineUp,
  places: lineUp.places.slice(0, mines.row(mineId).occupyHeroNum),
});

export function guardsOf(zone: Zone, { mineId, holder, lineUp }: Pick<Holding, 'mineId' | 'holder' | 'lineUp'>): Team {
  const person = zone.game.personOf(holder)!;
  return teamFrom(person, lineUp ?? cutTo(mineId, lineUpOf(person, FmtType.HUNT_ATK)));
}

export function asMine(zone: Zone, mine: DragonVeinTpl, holding = holdingOf(zone, mine)): Partly<stDragonVeinMineInfo> {
  if (!holding) return { mineId: mine.id };
  const guards = guardsOf(zone, holding);
  const { onlyId, myname, headId, headframeid, lev, bodyId } = nameplateOf(guards.person);
  const team = asFullData(guards);
  const guard = {
    timesec: holding.since,
    guardinfo: { onlyId, szName: myname, headId, headFrameId: headframeid, lev, bodyId },
    // guards meet every attack unhurt
    team: { ...team, cardinfos: team.cardinfos?.map((card) => ({ ...card, curhp: WHOLE })) },
    buffs: holding.buffs,
    attrs: holding.additions.map((buffId) => ({ buffId })),
  };
  return { mineId: mine.id, guard };
}
