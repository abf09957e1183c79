/*
 * Fills a hero's equipment view from the pieces that the hero has on. One flag, whether the glory
 * tab is both open and chosen, picks the slots to show, the pieces that are added up and the suits
 * that are listed. Nothing is kept between calls, so a change of tab, hero or pieces needs another
 * call.
 */
import type { zhuangbei1UI } from '#ui/zhuangbei1UI';
import type { Card } from '../card/cardBase/Card.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { whole } from './display.ts';
import { suitRows } from './equipTables.ts';
import { attrsOfPiece, GLORY_SLOTS, isGlory, suitCounts, summed } from './gearRules.ts';
import { piecesOn } from './pieces.ts';
import { isOpen } from './prices.ts';

const GLORY_TAB = 1;
const A_SIDE = 3;

/** The slots of any hero, and what the family of the chosen tab gives. The buttons are the page's own to show. */
export function showGear(view: zhuangbei1UI, card: Card): void {
  view.tabType.visible = isOpen(FunID.GLORY_EQUIP);
  // Checking visibility too makes a closed feature show the normal pieces, whatever index the tab
  // holds.
  const showsGlory = view.tabType.visible && view.tabType.selectedIndex === GLORY_TAB;
  view.boxGlory.visible = showsGlory;
  view.boxNormalEquip.visible = !showsGlory;
  view.boxTotals.top = view.tabType.visible ? 138 : 84;

  for (const [pos, box] of [view.EquipBox0, view.EquipBox1, view.EquipBox2, view.EquipBox3].entries())
    box.dataSource = { card, pos };
  const glory = GLORY_SLOTS.map((pos) => ({ card, pos }));
  view.listLeft.array = glory.slice(0, A_SIDE);
  view.listRight.array = glory.slice(A_SIDE);

  const family = piecesOn(card).filter((piece) => isGlory(piece) === showsGlory);
  const suits = [...suitCounts(family)].sort(([, a], [, b]) => b - a);
  // half a suit works beside half of another
  const working = suits.filter(([suit, count]) => suitRows(suit).some(({ process }) => process <= count));
  // The sort put the largest count first, so while no suit works yet the one nearest by number of
  // pieces stands alone.
  const shown = working.length ? working : suits.slice(0, 1);
  view.listTotals.array = whole(summed(...family.map(attrsOfPiece)));
  view.labBare.visible = !family.length;
  view.boxSuit.show(
    shown.map(([suit]) => suit),
    piecesOn(card),
  );
}
