import type { ItemTpl } from './ItemTpl.ts';

/** The column "类型" of an item's row. */
export const ItemType = {
  EQUIP: 1,
  SUPPLY: 2,
  CARD_FRAGMENT: 3,
  CARD: 4,
  GEM: 5,
  CHOICE: 6,
  RUNE: 7,
  BOX: 8,
  MATERIAL: 9,
  TICKET: 10,
  FASHION: 11,
  FASHION_FRAGMENT: 12,
  FATE: 13,
  COIN: 14,
  STAR_CHART: 15,
  RELIC: 16,
  TITLE: 17,
  LOOK: 18,
  COLLECTION: 28,
  GLORY_FRAGMENT: 29,
  GODHOOD: 30,
  GRIMOIRES: 31,
  BADGE: 32,
} as const;

/** The column "子类型" of equipment. A treasure belongs to one hero alone, and has no row in the equipment table. */
export const EquipType = { PLAIN: 1, TREASURE: 2, GLORY: 4 } as const;

/** An item that has been read, or one that has not: that one is of no kind. */
interface Read {
  readonly baseInfo?: Pick<ItemTpl, 'type' | 'subType'>;
}

const is =
  (...types: number[]) =>
  ({ baseInfo }: Read): boolean =>
    baseInfo !== undefined && types.includes(baseInfo.type);

const isEquip = is(ItemType.EQUIP);

/** What kind of thing an item is, judged by its own row alone. */
export const ItemKind = {
  isEquip,
  isGloryEquip: (item: Read) => isEquip(item) && item.baseInfo!.subType === EquipType.GLORY,
  isCardFragment: is(ItemType.CARD_FRAGMENT),
  isGloryFragment: is(ItemType.GLORY_FRAGMENT),
  isGem: is(ItemType.GEM),
  isRune: is(ItemType.RUNE),
  isGodHood: is(ItemType.GODHOOD),
  isGrimoires: is(ItemType.GRIMOIRES),
  isBadge: is(ItemType.BADGE),
  isCard: is(ItemType.CARD),
  /** What is used, opened, collected or spent. */
  isProp: is(
    ItemType.SUPPLY,
    ItemType.CHOICE,
    ItemType.BOX,
    ItemType.MATERIAL,
    ItemType.TICKET,
    ItemType.FASHION,
    ItemType.FASHION_FRAGMENT,
    ItemType.COIN,
    ItemType.TITLE,
    ItemType.LOOK,
  ),
  isSelectItem: is(ItemType.CHOICE),
  isXingguagnti: is(ItemType.STAR_CHART),
  isFate: is(ItemType.FATE),
  /** What else the bag shows among the special things, beside runes and fragments of glory equipment. */
  inSPTab: is(ItemType.RELIC, ItemType.COLLECTION, ItemType.STAR_CHART),
};
