import { type AttrEntry, splitAsPair } from '#game/resource/pattern/attrLists';
import { onceFor } from '#game/resource/pattern/onceFor';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { type AttrDic, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { baseAttrsOf } from './baseAttrs.ts';
import type { Hero } from './Hero.ts';
import type { Owner, Skill, Way } from './Way.ts';
import * as everyWay from './ways.ts';

let ways: readonly Way[] | undefined;

/** Asked for each hero anew, and a module's members take long to list. */
export function allWays(): readonly Way[] {
  ways ??= Object.values(everyWay);
  return ways;
}

/** Each type once, the lowest first. */
export function sumAttrs(lists: readonly (readonly AttrEntry[])[]): AttrEntry[] {
  return Object.values(lists.reduce<AttrDic>(AttrType.addAttrs, {}));
}

/** Each skill once, at the highest of its levels. */
function bestSkills(lists: readonly (readonly Skill[])[]): Skill[] {
  const levels = new Map<number, number>();
  for (const list of lists) {
    for (const { dwBaseId, dwLevel } of list) levels.set(dwBaseId, Math.max(dwLevel, levels.get(dwBaseId) ?? 0));
  }
  return [...levels].map(([dwBaseId, dwLevel]) => ({ dwBaseId, dwLevel }));
}

/** Many heroes have the same skills. */
const attrsOfSkill = onceFor((row: SkillTpl) => splitAsPair(row.attrs));

export function attrsOfSkills(skills: readonly Skill[]): AttrEntry[] {
  const rows = bestSkills([skills]).flatMap(({ dwBaseId, dwLevel }) => SkillTpl.get(dwBaseId)?.[dwLevel] ?? []);
  return sumAttrs(rows.map(attrsOfSkill));
}

/** With what the formulas make of them, such as the hit points in all. Each type is there once. */
export const withMeta = (sums: readonly AttrEntry[]): AttrEntry[] =>
  Object.values(AttrType.obj2MetaObj(AttrType.toDic(sums)));

/** The power of attributes that have been through `withMeta`. */
export const powerOf = (attrs: readonly AttrEntry[]): number => AttrType.getCPByArr(attrs, true);

export const skillsOf = (hero: Hero, owner: Owner): Skill[] =>
  bestSkills(allWays().map((way) => way.skills?.(hero, owner) ?? []));

/** All that a hero has, before the formulas. */
export function sumsOf(hero: Hero, owner: Owner, skills = skillsOf(hero, owner), from = allWays()): AttrEntry[] {
  const bonuses = sumAttrs(from.map((way) => way.attrs?.(hero, owner) ?? []));
  return sumAttrs([baseAttrsOf(hero), attrsOfSkills(skills), bonuses]);
}
