import { RankTpl } from '#features/rank/tpl/RankTpl';
import type { Partly, stHumanRankInfo } from '#game/kyr/netconnection/command';
import type { HeldHero } from '../card/index.ts';
import { nameplateOf, type Person, table, type Zone } from '../kit/index.ts';

type Entry = Partly<stHumanRankInfo>;

/** By what somebody is ranked. Of equals in `dwValue`, the higher `dwValue2` is ahead. */
export interface Score {
  dwValue: number;
  dwValue2?: number;
  /** The hero whose value it is. */
  hero?: HeldHero;
}

/** What everybody has of it, 0 for who doesn't take part; or a zone's entries, each with who stands for it. */
type Rule = ((person: Person) => number | Score) | { list(zone: Zone): { entry: Entry; person?: Person }[] };

declare module '../Feature.ts' {
  interface Feature {
    /** The rankings whose values are its own, by their `RankID`. */
    ranks?: Readonly<Record<number, Rule>>;
  }
}

interface Ranked {
  score: Score;
  person?: Person;
  /** Of what is no person, such as a guild. */
  entry?: Entry;
}

export const rankRows = table(RankTpl);

const ruleOf = ({ game }: Zone, type: number): Rule | undefined =>
  game.features.having('ranks').find(({ ranks }) => ranks[type])?.ranks[type];

export function scoreOf(person: Person, type: number, rule = ruleOf(person.zone, type)): Score {
  const score = typeof rule === 'function' ? rule(person) : 0;
  return typeof score === 'number' ? { dwValue: score } : score;
}

/** Who is listed, the best first. A ranking that no feature fills is empty. With a `rule`, as it would be by that one. */
export function rankingOf(zone: Zone, type: number, rule = ruleOf(zone, type)): Ranked[] {
  const { crossType, limit, num } = rankRows.row(type);
  if (!rule) return [];
  const zones = crossType ? zone.neighbourhood : [zone];
  const all = zones.flatMap(({ id, known, residents }): Ranked[] => {
    if (typeof rule !== 'function') {
      return rule
        .list(zone.game.zone(id))
        .map((one) => ({ ...one, score: { dwValue: Number(one.entry.dwValue ?? 0) } }));
    }
    // making up a resident takes time, and only the keenest have a chance
    const contenders = residents.slice(0, Math.ceil((num * 1.3) / zones.length));
    const people = [...known, ...contenders];
    return zone.game.world.store.reading(() =>
      people.map((person) => ({ person, score: scoreOf(person, type, rule) })),
    );
  });
  return all
    .filter(({ score }) => score.dwValue >= Math.max(1, limit))
    .sort(({ score: a }, { score: b }) => b.dwValue - a.dwValue || (b.dwValue2 ?? 0) - (a.dwValue2 ?? 0))
    .slice(0, num);
}

/** Works a ranking out once, and tells anybody's place in it: from 1, or 0 for who isn't listed. */
export function placesIn(zone: Zone, type: number, rule?: Rule): (person: Person) => number {
  const ids = rankingOf(zone, type, rule).map(({ person }) => person?.id);
  return ({ id }) => ids.indexOf(id) + 1;
}

export const placeOf = (person: Person, type: number): number => placesIn(person.zone, type)(person);

/** A record of its own, which may be added to. */
export function asEntry({ person, entry, score: { dwValue, dwValue2 } }: Ranked): Entry {
  if (entry || !person) return { ...entry };
  const look = nameplateOf(person);
  return {
    dwValue,
    dwValue2,
    guid: person.id,
    szName: look.myname,
    dwLevel: look.lev,
    btSex: look.sex,
    btVip: look.viplev,
    szClanName: look.clanname,
    clanid: look.clanid,
    headId: look.headId,
    headframeid: look.headframeid,
    headframetime: look.headframeendtime,
    titleId: look.titleid,
    zoneid: look.zoneid,
    platid: look.platid,
  };
}
