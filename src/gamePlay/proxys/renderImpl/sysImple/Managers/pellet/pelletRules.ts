/*
 * Combines the potion table with a hero's record of what it drank. potionsOf joins the two, and
 * usesLeft and attrsOfPotions work on its result. potionBonus offers the attributes as one of the
 * ways to strengthen a hero.
 */
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Hero } from '../card/strength/Hero.ts';
import type { Way } from '../card/strength/Way.ts';
import { PelletTpl } from './PelletTpl.ts';

/** A potion that a hero may drink at its star, and how many it has drunk, at whatever star. */
export interface Potion {
  readonly tpl: PelletTpl;
  readonly uses: number;
}

type Drinker = Pick<Hero, 'star' | 'danyao'>;

/**
 * Only potions for exactly this star are returned. One without a record counts as drunk zero
 * times.
 */
export const potionsOf = ({ star, danyao }: Drinker): Potion[] =>
  PelletTpl.all
    .filter((tpl) => tpl.star === star)
    .map((tpl) => ({ tpl, uses: danyao.find(({ itemid }) => itemid === tpl.itemID)?.itemcount ?? 0 }));

/**
 * Never negative: 12 uses against a cap of 10 leave 0.
 */
export const usesLeft = ({ tpl, uses }: Potion): number => Math.max(0, tpl.maxCount - uses);

/**
 * Each use adds the full value again: 5 per potion, drunk three times, gives 15. Undrunk potions
 * yield entries of zero.
 */
export const attrsOfPotions = (hero: Drinker): AttrEntry[] =>
  potionsOf(hero).flatMap(({ tpl, uses }) => tpl.attrs.map(({ type, value }) => ({ type, value: value * uses })));

export const potionBonus: Way = {
  name: '英雄养成',
  kind: AttrDisType.CARD_INS,
  // A hero without any record is spared the search through the table.
  attrs: (hero) => (hero.danyao.length ? attrsOfPotions(hero) : []),
};
