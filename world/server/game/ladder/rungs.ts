// Who stands on which rung of the ladder, and what that earns. Neighbouring zones share one, for a week at a time.

import { LadderParam, TEAMARR } from '#features/ladder/ladderRules';
import { LadderRotTpl } from '#features/ladder/tpl/LadderRotTpl';
import { LadderRwdTpl } from '#features/ladder/tpl/LadderRwdTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { type Side, teamSide } from '../combat/index.ts';
import { HOUR, kept, type Person, parameter, table, type Zone } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { type Face, faceOf, type Report, robotFace, robotSide } from './series.ts';
import { TeamSets } from './TeamSets.ts';

export const NO_RANK = -1;
/** On Monday. */
const OPENS_AT = 8 * HOUR;
const WEEK = 7;

const robots = table(LadderRotTpl);
export const bands = table(LadderRwdTpl);
export const teams = new TeamSets('ladder', TEAMARR);

const newSeason = () => ({
  /** By rung, where somebody else stands than when the season began. */
  moved: {} as Record<number, Id>,
  likes: {} as Record<Id, number>,
  topReports: [] as Report[],
});
/** Its `day` is the one up to which it has been paid. */
const boardIn = kept('ladder.board', () => ({ day: 0, ...newSeason() }));
export const boardOf = (zone: Zone) => boardIn(zone.host);

export const rungCount = (): number => parameter(LadderParam.MIN_RANK);

/** 0 between two seasons. */
export function secondsLeft(zone: Zone): number {
  const monday = zone.day - zone.weekday + 1;
  const { seconds } = zone.game.clock;
  return seconds < zone.startOf(monday, OPENS_AT) ? 0 : zone.startOf(monday + WEEK) - seconds;
}

/** A season begins with the robots on their rungs, and the keenest residents of all zones in turn on the others. */
function firstHolder(zone: Zone, rank: number): Id {
  if (robots.get(rank)) return rank;
  const zones = zone.neighbourhood;
  const turn = rank - 1 - robots.all.filter((robot) => robot.rank < rank).length;
  return zones[turn % zones.length]!.residents[Math.floor(turn / zones.length)]!.id;
}

export interface Holder {
  rank: number;
  face: Face;
  /** A robot is nobody. */
  person?: Person;
  teams(side: 'attack' | 'defence'): Side[];
}

export const asHolder = (person: Person, rank: number): Holder => ({
  rank,
  person,
  face: faceOf(person),
  teams: (side) => teams.of(person, side).map(teamSide),
});

export const idAt = (zone: Zone, rank: number): Id => boardOf(zone).moved[rank] ?? firstHolder(zone, rank);

export function holderAt(zone: Zone, rank: number): Holder {
  const id = idAt(zone, rank);
  const robot = robots.get(Number(id));
  if (!robot) return asHolder(zone.game.personOf(id)!, rank);
  const { card, cp, card2, cp2, card3, cp3, body } = robot;
  const face = robotFace(id, robot, body);
  return {
    rank,
    face,
    teams: () => [robotSide(face, card, cp), robotSide(face, card2, cp2), robotSide(face, card3, cp3)],
  };
}

/** Of a player, who begins each season without one. */
export function rankOf({ zone, id }: Person): number {
  const [rank] = Object.entries(boardOf(zone).moved).find(([, holder]) => holder === id) ?? [NO_RANK];
  return Number(rank);
}

/** Somebody takes a rung. Its holder gets the one that he had, or falls off the ladder. */
export function climb(zone: Zone, id: Id, from: number, to: number): void {
  const { moved } = boardOf(zone);
  if (from !== NO_RANK) moved[from] = idAt(zone, to);
  moved[to] = id;
}

export const bandOf = (rank: number): LadderRwdTpl | undefined =>
  rank === NO_RANK ? undefined : bands.all.find((band) => rank <= band.rank);

function payOut(home: Zone, day: number, kind: string, prize: 'dayilyRwd' | 'seaonRwd'): void {
  for (const [rank, id] of Object.entries(boardIn(home).moved)) {
    const [player, band] = [home.game.playerOf(id), bandOf(Number(rank))];
    if (!player || !band) continue;
    const text = `${kind}结算时，你站在跨服天梯的第${rank}级。奖励附在信里，请收好。`;
    sendMail(player, { title: `跨服天梯${kind}奖励`, text, goods: band[prize] }, home.startOf(day + 1));
  }
}

/** Closes the days that have passed, and their season, and mails what they have earned to all, there or away. */
export function turn(zone: Zone): void {
  const home = zone.host;
  const board = boardIn(home);
  for (let day = board.day || home.day; day < home.day; day++) {
    payOut(home, day, '每日', 'dayilyRwd');
    const wasSunday = (home.day - home.weekday - day) % WEEK === 0;
    if (!wasSunday) continue;
    payOut(home, day, '赛季', 'seaonRwd');
    Object.assign(board, newSeason());
    break;
  }
  board.day = home.day;
}
