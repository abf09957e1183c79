import type { Label, Sprite } from '#engine';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../cardBase/Card.ts';
import { crystalNeededBy } from './starRules.ts';

export const CRYSTAL_NEEDED_TEXT = 1292;

const crystalLev = (): number => SysRef.levCrystalManager.crystalLev;

export const levCryStalEnough = (card?: Card): boolean => card !== undefined && crystalNeededBy(card) <= crystalLev();

interface Warning {
  imgTipLevCrys: Sprite;
  labTipLev1: Label;
  labTipLev2: Label;
}

/** Says how far the crystal is from a hero's next step, if it is; gives whether it said so. */
export function warnOfCrystal(view: Warning, card: Card, words: string): boolean {
  view.labTipLev1.text = crystalLev();
  view.labTipLev2.text = `/${crystalNeededBy(card)}${words}`;
  view.imgTipLevCrys.visible = !levCryStalEnough(card);
  return view.imgTipLevCrys.visible;
}

/** No slot has a red dot while the crystal bars the way. */
export const gated = <Slot extends { tip: boolean }>(slots: readonly Slot[], card: Card): Slot[] =>
  slots.map((slot) => ({ ...slot, tip: slot.tip && levCryStalEnough(card) }));
