// Series of three fights between players: who sets out, how it goes, and what is remembered of it.

import { hasWonSeries } from '#features/ladder/ladderRules';
import type {
  Partly,
  pbCretSimpleInfo,
  pbSimpleRecPlayerInfo,
  pbTeamraceSingleteam,
  pbTiantiFightDetail,
  pbTiantiRecords,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Standings } from '../arena/Standings.ts';
import { compose, instances, monsterSide, type Side, teamSide } from '../combat/index.ts';
import type { Team } from '../format/index.ts';
import { type Chance, did, nameplateOf, type Person, type Player, type Zone } from '../kit/index.ts';
import { asEntry } from '../rank/rankings.ts';
import { briefingsOf, keepBattle, relist } from '../video/records.ts';

/** So many reports are kept in a list. */
const REPORTS = 20;
/** So many places are in a ranking. */
export const LISTED = 100;

/** Somebody as these modes show him. */
export type Face = pbCretSimpleInfo;

export function faceOf(person: Person): Face {
  const { headId = 0, headframeid = 0, lev = 1, bodyId = 0 } = nameplateOf(person);
  return { onlyId: person.id, szName: person.name, headId, headFrameId: headframeid, lev, bodyId };
}

export const robotFace = (onlyId: Id, row: { name: string; head: number; lev: number }, bodyId: number): Face => ({
  onlyId,
  szName: row.name,
  headId: row.head,
  headFrameId: 0,
  lev: row.lev,
  bodyId,
});

/** A robot's team of monsters, such as "10011_0|10012_2". */
export const robotSide = ({ szName, headId, lev }: Face, monsters: string, scoreVal: number): Side => ({
  ...monsterSide(monsters),
  who: { szName, headId, level: lev, scoreVal },
});

/** A team as its rivals see it: no more than the portraits and the relics' skills need. */
export function seenTeam({ fighters, relics = [], who }: Side) {
  const [pos1, pos2, pos3] = [0, 1, 2].map((slot) => {
    const relic = relics.find((one) => one.slot === slot);
    return relic && { index: relic.sign, star: relic.star };
  });
  return {
    scoreval: who?.scoreVal,
    godweapon: { pos1, pos2, pos3 },
    cards: fighters.map(({ slot, card, level, spirit, limitBreak }) => ({
      cardpos: slot,
      cardinfo: { cardid: card, cardlev: level, spiritlv: spirit, limitoverlv: limitBreak },
    })),
  };
}

/** Somebody's team before a challenge. Of a hidden one nothing leaves the server. */
export function asSingleTeam(team: Team, teamindex: number, hide = false): Partly<pbTeamraceSingleteam> {
  const { id: onlyId, name: szName } = team.person;
  return { onlyId, szName, teamindex, hide, ...(hide ? {} : seenTeam(teamSide(team))) };
}

export interface Series {
  win: boolean;
  results: Partly<pbTiantiFightDetail>[];
  /** By which its fights are replayed. */
  fights: number[];
}

/** All fights, also where the first two decide it. Who meets no defence wins without a battle. */
export function fightSeries(
  zone: Zone,
  ins: number,
  left: readonly Side[],
  right: readonly Side[],
  chance: Chance,
  moment = zone.game.clock.seconds,
): Series {
  const fought = left.map((side, i) => compose({ ins, left: side, right: right[i]! }, chance, moment));
  const results = fought.map(({ report, outcome }, i) => ({
    teamIndex: i + 1,
    winside: Number(!outcome.win),
    fightresult: outcome.rounds ? report : undefined,
  }));
  const fights = fought.map((one) => keepBattle(zone, instances.row(ins).combatType, one).fightindex);
  return { win: hasWonSeries(results), results, fights };
}

/** The same for a player who attacks: it counts as one battle of its kind. */
export function challenge(player: Player, ins: number, left: readonly Side[], right: readonly Side[]): Series {
  const series = fightSeries(player.zone, ins, left, right, player.chance);
  did(player, 'fought', { of: instances.row(ins).mapActType, win: series.win });
  return series;
}

/** One of the two in a result or a report, with his place or his points before and after. */
export const asParty = (face: Face, isRobot: boolean, rankbefore: number, rank: number): pbSimpleRecPlayerInfo => ({
  name: face.szName,
  headid: face.headId,
  headframeid: face.headFrameId,
  level: face.lev,
  onlyid: face.onlyId,
  botid: isRobot ? Number(face.onlyId) : 0,
  rankbefore,
  rank,
});

export interface Report extends Pick<Series, 'fights'> {
  attacker: pbSimpleRecPlayerInfo;
  target: pbSimpleRecPlayerInfo;
  attackerwin: boolean;
  thetime: number;
}

type Reported = { fights: readonly number[] } | { fight: number };

/** Puts something at the head of a list of reports, whose oldest are forgotten, with their battles. */
export function note<Entry extends Reported>(zone: Zone, list: Entry[], entry: Entry): void {
  const before = [...list];
  list.unshift(entry);
  list.splice(REPORTS);
  relist(zone, before, list, (one) => ('fights' in one ? one.fights : [one.fight]));
}

/** Those whose fights can still be watched. */
export const asRecords = (zone: Zone, reports: readonly Report[]): Partly<pbTiantiRecords>[] =>
  reports.flatMap(({ fights, ...report }) => {
    const briefings = briefingsOf(zone, fights);
    return briefings.length === fights.length ? { ...report, logOnlyId: fights[0], briefings } : [];
  });

/** The rule by which a ranking lists the people of some standings. */
export const listedBy = (standings: Standings) => ({
  list: (zone: Zone) =>
    standings
      .placed(zone)
      .slice(0, LISTED)
      .flatMap(({ person, points }) =>
        person ? { person, entry: asEntry({ person, score: { dwValue: points } }) } : [],
      ),
});
