// What collectibles give, and what their next stars take.

import type { stDisplayInfo } from '#game/kyr/netconnection/command';
import type { stMuseumCangPin } from '#game/kyr/netconnection/generated/messages';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { CollectionTpl } from './CollectionTpl.ts';

/** `lv` is its star, 0 while it is in fragments. */
export type Collectible = stMuseumCangPin;

/** One a star, from the first. */
export const starRowsOf = (collectionID: number): readonly CollectionTpl[] => CollectionTpl.where({ collectionID });

/** That of its star; of the first while it has none. */
export const currentRow = ({ id, lv }: Pick<Collectible, 'id' | 'lv'>): CollectionTpl | undefined =>
  starRowsOf(id)[Math.max(1, lv) - 1];
export const nextRow = ({ id, lv }: Collectible): CollectionTpl | undefined => starRowsOf(id)[lv];

export const fragmentOf = ({ id }: Collectible) => starRowsOf(id)[0]?.upStar[0];

/** Its next star can be paid; the first makes it whole. */
export const canRaise = (one: Collectible, held: (id: number) => number): boolean =>
  nextRow(one)?.upStar.every(({ dwBaseId, dwCount }) => held(dwBaseId) >= dwCount) ?? false;

export const totalStars = (all: readonly Collectible[]): number => all.reduce((sum, { lv }) => sum + lv, 0);

/** Those that are whole, each with its row. */
export const unlockedOf = (all: readonly Collectible[]) =>
  all.flatMap((one) => {
    const row = one.lv > 0 && currentRow(one);
    return row ? { ...one, row } : [];
  });

export const taskSteps = ({ taskParam, taskMax }: CollectionTpl, actVal: number): number =>
  taskParam > 0 ? Math.min(taskMax, Math.floor(actVal / taskParam)) : 0;

/** What a collectible gives to every hero. */
export function heroAttrs({ row, actVal }: { row: CollectionTpl; actVal: number }): AttrEntry[] {
  const steps = taskSteps(row, actVal);
  return [...row.attrs, ...(steps ? row.onecTaskAtrr.map(({ type, value }) => ({ type, value: value * steps })) : [])];
}

/** What they add to the idle hunt, in ten-thousandths: `type` is a `CollectionSpecialType`. */
export const specialValue = (all: readonly Collectible[], type: number): number =>
  unlockedOf(all).reduce((sum, { row }) => sum + (row.specialType === type ? row.specoalTypeValue : 0), 0);

/** As others see them. */
export function asOwned(all: readonly Collectible[]): Pick<stDisplayInfo, 'museumattr' | 'museumcampattr'> {
  const whole = unlockedOf(all);
  return {
    museumattr: whole.map((one) => ({
      id: one.id,
      attr: heroAttrs(one).map(({ type, value }) => ({ itemid: type, itemcount: value })),
    })),
    museumcampattr: whole.map(({ id, row }) => ({
      id,
      campattr: row.cmapHeroAttr.map(([val1 = 0, val2 = 0, val3 = 0]) => ({ val1, val2, val3 })),
    })),
  };
}

export const collectionBonus: Way = {
  name: '藏品',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { museumattr = [] }) =>
    AttrType.combineAttrs(
      museumattr.flatMap(({ attr }) => attr.map(({ itemid, itemcount }) => ({ type: itemid, value: itemcount }))),
      [],
    ),
};

export const museumBonus: Way = {
  name: '博物馆',
  kind: AttrDisType.CAMP,
  attrs: ({ camp }, { museumcampattr = [] }) =>
    museumcampattr
      .flatMap(({ campattr }) => campattr)
      .flatMap(({ val1, val2, val3 }) => (val1 === camp ? { type: Number(val2), value: val3 } : [])),
};
