import { ActionType } from '#features/combat/CombatConst';
import { heroKinds } from '../../world/server/game/card/index.ts';
import { Against } from '../../world/server/game/combat/battle/blows.ts';
import type { Detail, Round } from '../../world/server/game/combat/battle/Report.ts';
import { compose, type Fighter, type Fought, type Side } from '../../world/server/game/combat/index.ts';
import { statusOf } from '../../world/server/game/combat/rules/book.ts';
import { skillRows } from '../../world/server/game/combat/rules/rows.ts';
import { ATTRIBUTE_OF, CAMPS } from '../../world/server/game/combat/rules/words.ts';
import { Chance } from '../../world/server/game/kit/index.ts';

const PREVIEW = 2015;
const ROW = 3;
const FULL_RAGE = 4;
const ATTRIBUTES = {
  ...ATTRIBUTE_OF,
  againstHeroes: Against.HERO,
  withPlainAttacks: Against.PLAIN,
  withFurySkills: Against.FURY,
};

/**
 * What is special about somebody in a small battle. Otherwise he is of chaos, which no camp restrains, has as much defence as
 * attack and is never hit critically, so that he takes just what a skill's text says. Who stands further in front is faster.
 */
export interface Fellow extends Partial<Record<keyof typeof ATTRIBUTES, number>> {
  camp?: string;
  /** His skills by their names, with their levels. Without any he strikes with bare hands. */
  knows?: Readonly<Record<string, number>>;
  /** He comes before everybody else. */
  first?: boolean;
  /** He begins with all of his rage, and so with his fury skill. */
  furious?: boolean;
  /** Statuses by their names, for the whole battle. They are a side's: he shares them with his fellows. */
  under?: readonly string[];
  /** By which the outcome names him. */
  key?: number;
}

/** Who stands where, each row from the first lane to the last. */
type Lineup = Partial<Record<'front' | 'middle' | 'back', readonly (Fellow | null)[]>>;

const placesOf = ({ front = [], middle = [], back = [] }: Lineup) =>
  [front, middle, back].flatMap((row, i) =>
    row.flatMap((fellow, lane) => (fellow ? { fellow, slot: ROW * i + lane } : [])),
  );

const fellowsOf = (lineup: Lineup) => placesOf(lineup).map(({ fellow }) => fellow);

function skillNamed(name: string): number {
  const ids = new Set(skillRows.all.filter((row) => row.name === name).map(({ id }) => id));
  if (ids.size !== 1) throw new Error(`${ids.size} skills are called ${name}`);
  return [...ids][0]!;
}

function fighterOf({ camp = 'chaos', knows = {}, first, furious, under, key, ...attributes }: Fellow, slot: number) {
  const kind = heroKinds.all.find((one) => CAMPS[one.camp] === camp)!;
  const usual = { health: 100_000, attack: 1000, defence: 1000, speed: first ? 999 : 100 - slot, critResist: 10_000 };
  const attrs = Object.entries({ ...usual, ...attributes }).map(([name, value]) => [
    ATTRIBUTES[name as keyof typeof ATTRIBUTES],
    value,
  ]);
  const fighter: Fighter = {
    ...{ sign: kind.sign, card: kind.sign, level: 1, star: 5, slot, key, rage: furious ? FULL_RAGE : undefined },
    attrs: Object.fromEntries(attrs),
    skills: Object.entries(knows).map(([name, level]) => [skillNamed(name), level]),
  };
  return fighter;
}

export function sideOf(lineup: Lineup): Side {
  return {
    fighters: placesOf(lineup).map(({ fellow, slot }) => fighterOf(fellow, slot)),
    buffs: fellowsOf(lineup).flatMap(({ under = [] }) => under.map((name) => [statusOf(name).id, 1] as const)),
  };
}

export const roundsOf = ({ report }: Fought) => report.newrounds!.rounds as Round[];

export const detailsOf = (fought: Fought): Detail[] =>
  roundsOf(fought).flatMap(({ before, infos }) => [...before, ...infos]);

/**
 * Lets two line-ups fight, and tells who has done what to whom:
 *
 *     const guard = { knows: { 守门: 1 }, furious: true, first: true };
 *     const fought = fight({ front: [striker] }, { front: [{}], back: [null, null, guard] });
 *     expect(fought.struckBy(striker)).toEqual([guard]);
 */
export function fight(left: Lineup, right: Lineup, rounds = 1) {
  const fought = compose({ ins: PREVIEW, left: sideOf(left), right: sideOf(right), rounds }, new Chance(1));
  // a report numbers them from 1, the attackers first
  const fellows = [...fellowsOf(left), ...fellowsOf(right)];
  const numberOf = (fellow: Fellow) => fellows.indexOf(fellow) + 1;
  const castsOf = (caster: Fellow) =>
    detailsOf(fought).filter(
      ({ detailType, tmpid, infos }) =>
        detailType === ActionType.SKILL && tmpid === numberOf(caster) && infos.length > 0,
    );
  return {
    ...fought,
    numberOf,
    /** The names of all skills that he has cast, in their order. */
    castBy: (caster: Fellow) => castsOf(caster).map(({ id }) => skillRows.rows(id!)[0]!.name),
    /** At whom his first skill went. */
    struckBy: (caster: Fellow) => castsOf(caster)[0]!.infos.map(({ target }) => fellows[target.tmpid - 1]!),
  };
}
