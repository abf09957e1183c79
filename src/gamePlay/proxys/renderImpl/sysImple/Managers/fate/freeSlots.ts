/*
 * Finds the indices of the slots that a hero has open and that hold no fate yet. The rows come
 * sorted from slotRows, isSlotOpen judges each, and the fates already worn rule out the rest.
 */
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import type { Card } from '../card/cardBase/Card.ts';
import { isSlotOpen, SlotSystem, slotRows } from './heroSlots.ts';
import type { FateGridTpl } from './tpl/FateGridTpl.ts';

function freeFateSlots({ Fates, hero, CardID }: Card, fairy: boolean): number[] {
  const slots: readonly (FateGridTpl & { fairy?: boolean })[] = slotRows(SlotSystem.FATE);
  // Without logic data the day is undefined, so isSlotOpen falls back to infinity and no slot
  // waits for its day.
  const isOpen = (slot: FateGridTpl) => isSlotOpen(slot, hero, MyLogicData.data?.openSrvDay);
  const isFree = (index: number) => Fates.every(({ cellIndex }) => cellIndex !== index);
  if (!CardID) return [];
  // The index is taken before anything is left out, so it still matches `cellIndex`: with six open
  // slots and 0 and 2 worn, 1, 3, 4 and 5 remain.
  return slots.flatMap((slot, i) => (Boolean(slot.fairy) === fairy && isOpen(slot) && isFree(i) ? i : []));
}

/** Where a hero could wear one more fate: a plain one, or a fairy. */
export const getFateGrid = (card: Card): number[] => freeFateSlots(card, false);
export const getFairyFateGrid = (card: Card): number[] => freeFateSlots(card, true);
