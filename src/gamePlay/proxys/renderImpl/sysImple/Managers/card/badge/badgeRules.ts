import type { stBadge } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { BadgeTpl } from '#game/resource/pattern/BadgeTpl';
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ladderOf, levelAt } from '../devour/experience.ts';
import type { Way } from '../strength/Way.ts';
import { BadgeAwkTpl } from './tpl/BadgeAwkTpl.ts';
import { BadgeSuitTpl } from './tpl/BadgeSuitTpl.ts';

export const creatNewBadge = (baseId: number, onlyId: number): stBadge => ({ onlyId, expVal: 0, baseId, starVal: 0 });

// ---- levels and stars ----

export const badgeLadder = (baseId: number): readonly BadgeTpl[] => ladderOf(BadgeTpl.peek(baseId) ?? {});
const getBadgeTpl = (baseId: number, lev: number): BadgeTpl | undefined => BadgeTpl.peek(baseId)?.[lev];
export const getTplByStar = (baseId: number, star: number): BadgeAwkTpl | undefined => BadgeAwkTpl.peek(baseId)?.[star];

export const levelOfBadge = ({ baseId, expVal }: stBadge): number => levelAt(badgeLadder(baseId), Number(expVal));
export const rowOfBadge = (badge: stBadge): BadgeTpl | undefined => getBadgeTpl(badge.baseId, levelOfBadge(badge));
export const hasNextLevel = (badge: stBadge): boolean => Boolean(getBadgeTpl(badge.baseId, levelOfBadge(badge) + 1));

const wearableOf = onceFor((badges: typeof BadgeTpl.all): readonly BadgeTpl[] =>
  badges
    .flatMap((rows) => Object.values(rows).slice(-1))
    .filter(({ quality }) => quality)
    .sort((a, b) => a.type - b.type || a.id - b.id),
);

/** The top level of each badge that can be worn, by socket. */
export const wearableRows = () => wearableOf(BadgeTpl.all);

/** The experience that it gives to the badge that devours it. */
export const worthOfBadge = (badge: stBadge): number =>
  (rowOfBadge(badge)?.expValue ?? 0) +
  Number(badge.expVal) +
  (getTplByStar(badge.baseId, badge.starVal)?.expValue ?? 0);

export const nextStarOf = (badge: stBadge): BadgeAwkTpl | undefined =>
  badge.starVal < (rowOfBadge(badge)?.star ?? 0) ? getTplByStar(badge.baseId, badge.starVal + 1) : undefined;

/** Those in the bag that its awakening can use up, the plain ones first. */
export const copiesOfBadge = <Copy extends stBadge>(badge: stBadge, bag: readonly Copy[]): Copy[] =>
  bag
    .filter((one) => one.baseId === badge.baseId && one.onlyId !== badge.onlyId && levelOfBadge(one) === 1)
    .sort((a, b) => a.starVal - b.starVal);

export function canAwaken(badge: stBadge | undefined, bag: readonly stBadge[]): boolean {
  const next = badge && nextStarOf(badge);
  return Boolean(next && copiesOfBadge(badge, bag).length >= next.awkCost);
}

export const attrsOfBadge = (badge: stBadge): AttrEntry[] =>
  AttrType.combineAttrs(rowOfBadge(badge)?.attr ?? [], getTplByStar(badge.baseId, badge.starVal)?.attr ?? []);

// ---- suits ----

/** An empty socket is an entry without an id. */
export const wornOf = (sockets: readonly stBadge[]): stBadge[] => sockets.filter(({ onlyId }) => onlyId);

export const getBadgeSuitTpl = (suitId: number): readonly BadgeSuitTpl[] => BadgeSuitTpl.peek(suitId) ?? [];

/** The suits of which these hold a badge, the lowest first. */
export const suitsIn = (badges: readonly stBadge[]): number[] =>
  [...new Set(wornOf(badges).map((badge) => rowOfBadge(badge)?.suitId ?? 0))]
    .filter((suitId) => getBadgeSuitTpl(suitId).length)
    .sort((a, b) => a - b);

export interface SuitStep {
  row: BadgeSuitTpl;
  met: boolean;
}

/** For each number of badges that counts: the best row that is met, or else the one that asks for no stars. */
export function stepsOfSuit(suitId: number, sockets: readonly stBadge[]): SuitStep[] {
  const worn = wornOf(sockets).filter((badge) => rowOfBadge(badge)?.suitId === suitId);
  const steps = getBadgeSuitTpl(suitId)
    .map((row) => ({ row, met: worn.filter(({ starVal }) => starVal >= row.star).length >= row.lev }))
    .filter(({ row, met }) => met || row.star === 0)
    .sort((a, b) => a.row.lev - b.row.lev || b.row.star - a.row.star);
  return steps.filter(({ row }, i) => row.lev !== steps[i - 1]?.row.lev);
}

export const badgeBonus: Way = {
  name: '纹章',
  kind: AttrDisType.CARD_INS,
  attrs: ({ badges }) => wornOf(badges).flatMap(attrsOfBadge),
  skills: ({ badges }) =>
    suitsIn(badges)
      .flatMap((suitId) => stepsOfSuit(suitId, badges))
      .flatMap(({ met, row: { suitSkill } }) => (met ? { dwBaseId: suitSkill[0]!, dwLevel: suitSkill[1]! } : [])),
};
