// A rolled field of a godhood is a list: the value that counts, and perhaps a second that waits to be kept or dropped.
import type { stMagicCrystal, stMagicCrystalAttr } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { GodHoodTpl } from '#game/resource/pattern/GodHoodTpl';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ladderOf, levelAt } from '../devour/experience.ts';
import type { Way } from '../strength/Way.ts';
import { RemouldPart } from './GodHoodCmd.ts';
import { GodHoodClassTpl } from './tpl/GodHoodClassTpl.ts';

/** The global parameters with the price of another exclusive attribute. */
const ExclusivePrice = { ITEM: 979, COUNT: 980 } as const;
const WHOLE = 10_000;

export const creatNewGodHood = (baseId: number, onlyId: number): stMagicCrystal => ({
  onlyId,
  expVal: 0,
  baseId,
  campType: [],
  jobType: [],
  zhuanshuAttr1: [],
  zhuanshuAttr2: [],
});

export const godHoodLadder = (baseId: number): readonly GodHoodTpl[] => ladderOf(GodHoodTpl.peek(baseId) ?? {});
export const godHoodRow = (baseId: number, level: number): GodHoodTpl | undefined => GodHoodTpl.peek(baseId)?.[level];
export const classUpOf = (baseId: number): GodHoodClassTpl | undefined => GodHoodClassTpl.peek(baseId);

export const levelOfGodHood = ({ baseId, expVal }: stMagicCrystal): number =>
  levelAt(godHoodLadder(baseId), Number(expVal));
export const rowOfGodHood = (one: stMagicCrystal) => godHoodRow(one.baseId, levelOfGodHood(one));
export const hasNextLevel = (one: stMagicCrystal): boolean => Boolean(godHoodRow(one.baseId, levelOfGodHood(one) + 1));

/** The experience that it gives to the godhood that devours it. */
export const worthOfGodHood = (one: stMagicCrystal): number => (rowOfGodHood(one)?.expValue ?? 0) + Number(one.expVal);

/** Those in the bag that its next class can use up, with all their experience: the least raised first. */
export const copiesOfGodHood = <Copy extends stMagicCrystal>(of: stMagicCrystal, bag: readonly Copy[]): Copy[] =>
  bag
    .filter(({ baseId, onlyId }) => baseId === of.baseId && onlyId !== of.onlyId)
    .sort((a, b) => Number(a.expVal) - Number(b.expVal));

export const isExclusive = (part: number): boolean => part >= RemouldPart.EA_ZHUANSHU1;

/** The rolls of each exclusive attribute that it has. */
export function exclusivesOf(one: stMagicCrystal): stMagicCrystalAttr[][] {
  const row = rowOfGodHood(one);
  return [one.zhuanshuAttr1, one.zhuanshuAttr2].slice(0, row?.godhead ? row.exclusive.length : 0);
}

export const rolledAttr = ({ attr }: stMagicCrystalAttr): AttrEntry => ({
  type: attr?.attrtype ?? 0,
  value: attr?.attrvalue ?? 0,
});

export const priceOfRemould = (row: GodHoodTpl, part: number, parameter: (id: number) => number): AttrEntry =>
  isExclusive(part)
    ? { type: parameter(ExclusivePrice.ITEM), value: parameter(ExclusivePrice.COUNT) }
    : row.itemUse[0]!;

/** Its base attributes, each with what a hero gets on top for having its camp and its job. */
export function baseAttrsFor(one: stMagicCrystal, hero?: { camp: number; job: number }) {
  const { attrs = [], camp = 0, job = 0 } = rowOfGodHood(one) ?? {};
  const share = hero ? (one.campType[0] === hero.camp ? camp : 0) + (one.jobType[0] === hero.job ? job : 0) : 0;
  return attrs.map(({ type, value }) => ({ type, value, bonus: (value * share) / WHOLE }));
}

export const godHoodBonus: Way = {
  name: '神格',
  kind: AttrDisType.CARD_INS,
  attrs(hero) {
    const worn = hero.MagicCrystal;
    if (!worn) return [];
    return [
      ...baseAttrsFor(worn, hero).map(({ type, value, bonus }) => ({ type, value: value + bonus })),
      ...exclusivesOf(worn).flatMap(([kept]) => (kept?.attr ? rolledAttr(kept) : [])),
    ];
  },
};
