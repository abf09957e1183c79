/*
 * Picks and orders what the tabs of the bag list. The functions build a new array before they
 * sort, so the lists of the callers and managers keep their own order. Their orders come from
 * `by`, whose keys are numbers: a negated key puts the largest first.
 */
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { timesComposable } from './bagRules.ts';

export const BagTab = { PROP: 0, EQUIP: 1, FRAGMENT: 2, SPECIAL: 3, GEM: 4 } as const;

/** The slots that gems can be narrowed down to. */
export const GemFilter = { WEAPON: 0, CLOTHES: 1, SKILL: 4, ALL: 5 } as const;
/**
 * The same number as GemFilter.ALL, so gemsOf can't be asked for this slot alone: 5 lists all
 * gems.
 */
const SECOND_SKILL_SLOT = 5;

/** Gems of one kind. With `noClick` they are only shown. */
export interface GemEntry {
  tpl: GemTpl;
  data: Item;
  noClick?: boolean;
}

/** Orders by some numbers, the first that differs; the smallest comes first. */
function by<Thing>(...keys: ((thing: Thing) => number)[]) {
  return (a: Thing, b: Thing) => {
    for (const key of keys) {
      const difference = key(a) - key(b);
      if (difference) return difference;
    }
    return 0;
  };
}

const rarest = ({ baseInfo }: Item) => -baseInfo!.quality;
const newest = ({ dwBaseId }: Item) => -dwBaseId;
/**
 * Turns a condition into a sort key: what meets it gets 0 and precedes the rest.
 */
const first = (is: unknown) => (is ? 0 : 1);

export function propsOf(bag: readonly Item[]): Item[] {
  return bag.filter(ItemKind.isProp).sort(by(({ baseInfo }) => baseInfo!.order, rarest, newest));
}

export function equipmentOf(bag: readonly Item[]): Item[] {
  return bag.filter(ItemKind.isEquip).sort(by(newest));
}

export function fragmentsOf(bag: readonly Item[], camp: number): Item[] {
  // With 40 needed, a heap of 50 makes one hero and precedes a heap of 30, which makes none,
  // whatever their quality. How many heroes a heap makes beyond the first doesn't count.
  const order = by<Item>(
    (item) => first(timesComposable(item)),
    rarest,
    ({ baseInfo }) => Camp.campArr.indexOf(baseInfo!.cardCamp),
    ({ dwBaseId }) => dwBaseId,
  );
  const ofCamp = ({ baseInfo }: Item) => camp === Camp.ALL || baseInfo!.cardCamp === camp;
  return bag.filter((item) => ItemKind.isCardFragment(item) && ofCamp(item)).sort(order);
}

/** What other features keep for the player, and what has no other tab. */
export function specialsOf(bag: readonly Item[]): Item[] {
  const things: Item[] = [
    ...SysRef.runeManager.allRune,
    ...SysRef.godhoodManager.showBag,
    ...SysRef.grimoiresManager.bag,
    ...SysRef.badgeManager.showBag,
    ...bag.filter((item) => ItemKind.isGloryFragment(item) || ItemKind.inSPTab(item)),
  ];
  // Ids and qualities never meet in one comparison, as the key before this one has already parted
  // runes from the rest and put them last.
  const rank = (item: Item) => (ItemKind.isRune(item) ? newest(item) : rarest(item));
  return things.sort(
    by(
      (item) => first(!ItemKind.isRune(item)),
      rank,
      ({ level, lev }) => -(level ?? lev ?? 0),
    ),
  );
}

export function gemsOf(gems: readonly GemEntry[], slot: number): GemEntry[] {
  const order = by<GemEntry>(
    ({ tpl }) => first(tpl.pos === GemFilter.SKILL || tpl.pos1 === SECOND_SKILL_SLOT),
    ({ tpl }) => -tpl.lev,
    ({ tpl }) => -tpl.id,
  );
  return gems.filter(({ tpl }) => slot === GemFilter.ALL || tpl.pos === slot || tpl.pos1 === slot).sort(order);
}
