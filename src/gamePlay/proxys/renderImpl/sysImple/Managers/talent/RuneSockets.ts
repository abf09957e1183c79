import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal, tellOfCrystal } from '../card/cardBase/holds.ts';
import { isSlotOpen, SlotSystem, slotRows } from '../fate/heroSlots.ts';
import { RDType } from '../redDot/RDType.ts';
import { runesOn } from '../rune/Rune.ts';
import { RuneEquipTip } from '../rune/RuneEquipTip.ts';
import { RuneTips } from '../rune/RuneTips.ts';
import type { RuneSocket } from './runtime/RuneSocketBox.ts';

// The two sockets on the page of talents. The runes in them are a feature of their own.

export const RUNE_DOTS = [RDType.RUNE_0, RDType.RUNE_1] as const;
const Opens = { AT_LEVEL: 50, AT_STAR: 516 } as const;

const runeIn = (card: Card, pos: number) => runesOn(card).find((rune) => rune.pos === pos);

/** What the crystal lends also fills a socket that the hero couldn't use by itself. */
const isClosed = (card: Card, pos: number) =>
  !runeIn(card, pos) && !isSlotOpen(slotRows(SlotSystem.RUNE)[pos], card.hero);

/** Anybody's hero. */
export function runeSocketsOf(card: Card): RuneSocket[] {
  return RUNE_DOTS.map((_, pos) => ({
    lock: isClosed(card, pos),
    rune: runeIn(card, pos),
    inCrystal: isInCrystal(card),
  }));
}

/** For each socket, whether the bag has something better for it. */
export function betterRunesFor(card: Card): boolean[] {
  if (isInCrystal(card)) return [];
  return runeSocketsOf(card).map(({ lock, rune }) => !lock && SysRef.runeManager.hasBetter(rune));
}

/** Says what opens a socket that is closed; gives whether it is. */
export function tellIfClosed(card: Card, pos: number): boolean {
  if (!isClosed(card, pos)) return false;
  const row = slotRows(SlotSystem.RUNE)[pos];
  if (!row) return true;
  if (isInCrystal(card)) tellOfCrystal();
  // alone the number would read as the player's own level
  else if (card.Level < row.lev) SendMsgTools.msgByID(Opens.AT_LEVEL, [`英雄${row.lev}`]);
  else SendMsgTools.msgByID(Opens.AT_STAR, [row.star]);
  return true;
}

export function openSocket(card: Card, pos: number): void {
  const rune = runeIn(card, pos);
  if (rune) RuneTips.getMe().open(rune);
  else if (isInCrystal(card)) tellOfCrystal();
  else RuneEquipTip.getMe().open({ cardOnlyId: card.OnlyID, pos });
}
