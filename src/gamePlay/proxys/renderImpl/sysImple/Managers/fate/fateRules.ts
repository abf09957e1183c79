import type { stItemForFate } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { FateTpl } from '#game/resource/pattern/FateTpl';
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { FateCode } from './FateCmd.ts';
import { DivinationTpl } from './tpl/DivinationTpl.ts';
import { FateFuseTpl } from './tpl/FateFuseTpl.ts';
import { FateUpStarTpl } from './tpl/FateUpStarTpl.ts';

export type Fate = Readonly<stItemForFate>;

// ---- rows ----

export const getFateTpl = (id: number, level = 1): FateTpl | undefined => FateTpl.peek(id)?.[level];

const rowsOfEach = onceFor((fates: typeof FateTpl.all) => fates.map((rows): readonly FateTpl[] => Object.values(rows)));

/** Each fate with its rows, from the lowest level. */
export const allFateRows = () => rowsOfEach(FateTpl.all);

export const starRowOf = (id: number, star: number): FateUpStarTpl | undefined => FateUpStarTpl.peek(id)?.[star];

export const rungs = (): readonly DivinationTpl[] => DivinationTpl.all;

/** Where luck leads. */
export const luckyRung = (): DivinationTpl | undefined => rungs().findLast(({ costFate }) => costFate[0]);

export const recipes = (): readonly FateFuseTpl[] => FateFuseTpl.all;

export const recipeWith = (id: number): FateFuseTpl | undefined =>
  recipes().find(({ fateID_1, fateID_2 }) => id === fateID_1 || id === fateID_2);

// ---- growing ----

export const topLevelOf = ({ isRonghe }: FateTpl): number => (isRonghe ? 15 : 10);

export const nextLevelOf = ({ baseId, level }: Fate): FateTpl | undefined => getFateTpl(baseId, level + 1);

export const nextStarOf = ({ baseId, starlv }: Fate): FateUpStarTpl | undefined => starRowOf(baseId, starlv + 1);

/** The level of a fate with so much experience; 0 if it has none for that. */
export const levelAt = (id: number, exp: number): number =>
  Object.values(FateTpl.peek(id) ?? {}).findLast(({ upExp }) => upExp <= exp)?.level ?? 0;

/** What a fate is worth to one that devours it. */
export const expOf = ({ baseId, level, expVal }: Fate): number => (getFateTpl(baseId, level)?.exp ?? 0) + expVal;

const RED = 5;

/** What has a star, and what is red, is too precious. */
export const isEdible = ({ starlv }: Fate, quality: number): boolean => !starlv && quality !== RED;

export const copiesFor = ({ cost }: FateUpStarTpl): number => cost[0]?.value ?? 0;

export const isFusable = ({ starlv }: Fate, leastStar: number): boolean => starlv >= Math.max(1, leastStar);

// ---- wearing ----

export const isWearable = ({ isFairy, isExpProp }: FateTpl): boolean => !isFairy && !isExpProp;

/** The code with which a kind of fate is refused beside those that stay on a hero, or 0. */
export function wearObstacle(id: number, worn: readonly Fate[]): number {
  const row = getFateTpl(id);
  if (!row || !isWearable(row)) return FateCode.UNWEARABLE;
  if (worn.some(({ baseId }) => getFateTpl(baseId)?.type === row.type)) return FateCode.SAME_TYPE;
  return worn.some(({ baseId }) => row.clashFate.includes(baseId)) ? FateCode.CLASH : FateCode.DONE;
}

/** One column of the attributes of some fates, and what their stars add. */
export const attrsOfFates = (fates: readonly Fate[], column: 'attr' | 'attr3'): AttrEntry[] =>
  AttrType.combineAttrs(
    fates.flatMap(({ baseId, level }) => getFateTpl(baseId, level)?.[column] ?? []),
    fates.flatMap(({ baseId, starlv }) => starRowOf(baseId, starlv)?.attr ?? []),
  );

export const fateBonus: Way = {
  name: '神魂',
  kind: AttrDisType.CARD_INS,
  attrs: ({ fates }) => (fates.length ? attrsOfFates(fates, 'attr') : []),
};
