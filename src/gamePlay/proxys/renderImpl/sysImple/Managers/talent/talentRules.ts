import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Skill, Way } from '../card/strength/Way.ts';
import { LevelUpCode, StarUpCode, TalentCode } from './TalentCmd.ts';
import { TalentTpl } from './tpl/TalentTpl.ts';

export const TALENT_MAX_CNT = 4;

/** A talent that somebody has learned. Star and level are his, not a hero's. */
export interface Talent {
  readonly id: number;
  readonly star: number;
  readonly level: number;
}

/** Whether somebody has all of a price. */
export type Holds = (items: readonly TableItem[]) => boolean;

// ---- in heroes and on cards a talent is one number; 0 is an empty slot ----

export const packTalent = ({ id, star, level }: Talent): number => (id << 20) | (star << 10) | level;

export const unpackTalent = (value: number): Talent => ({
  id: value >> 20,
  star: (value & 0xffc00) >> 10,
  level: value & 0x3ff,
});

/** The talent in each of a hero's slots; 0 for none. */
export const wornTalentIds = ({ talents }: { talents: readonly number[] }): number[] =>
  Array.from({ length: TALENT_MAX_CNT }, (_, slot) => unpackTalent(talents[slot] ?? 0).id);

// ---- rows: beyond the last there is none ----

export const talentIds = (): number[] => TalentTpl.all.map(([first]) => first!.ID);

export const getTplByLevel = (id: number, level: number) => TalentTpl.peek(id)?.find(({ lev }) => lev === level);

/** The last row of a star: its level is the highest that the star allows. */
export const getTplByStar = (id: number, star: number) => TalentTpl.peek(id)?.findLast((row) => row.star === star);

export const getUpLevNeedStar = (id: number, level: number) => getTplByLevel(id, level)?.star;

export const getUpStarNeedLevel = (id: number, star: number) =>
  TalentTpl.peek(id)?.find((row) => row.star === star)?.upStarLev;

export const skillOfRow = ({ skill: [dwBaseId = 0, dwLevel = 1] }: TalentTpl): Skill => ({ dwBaseId, dwLevel });

// ---- growing ----

export const totalLevelOf = (talents: readonly Talent[]): number => talents.reduce((sum, { level }) => sum + level, 0);

/** The code with which the next star is refused, or 0. Learning is the step from star 0. */
export function starObstacle(id: number, star: number, totalLevel: number, holds: Holds): number {
  const next = getTplByStar(id, star + 1);
  if (!next) return StarUpCode.AT_THE_TOP;
  if (getUpStarNeedLevel(id, star + 1)! > totalLevel) return StarUpCode.TOTAL_TOO_LOW;
  return holds(next.upStarCost) ? TalentCode.DONE : StarUpCode.ITEMS_SHORT;
}

/** The same for the next level. */
export function levelObstacle({ id, star, level }: Talent, holds: Holds): number {
  const next = getTplByLevel(id, level + 1);
  if (!next) return LevelUpCode.AT_THE_TOP;
  if (next.star > star) return LevelUpCode.STAR_TOO_LOW;
  return holds(next.upLevCost) ? TalentCode.DONE : LevelUpCode.ITEMS_SHORT;
}

/** What these give every hero, worn or not. */
export const attrsOfTalents = (talents: readonly Talent[]): AttrEntry[] =>
  AttrType.combineAttrs(
    talents.flatMap(({ id, level }) => getTplByLevel(id, level)?.attr ?? []),
    [],
  );

export const talentBonus: Way = {
  name: '天赋',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { talents_info = [] }) => attrsOfTalents(talents_info.map(unpackTalent)),
  skills: ({ talents }) =>
    talents
      .map(unpackTalent)
      .flatMap(({ id, star }) => getTplByStar(id, star) ?? [])
      .map(skillOfRow),
};
