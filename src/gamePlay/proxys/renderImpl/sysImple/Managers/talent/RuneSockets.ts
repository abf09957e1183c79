import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { later } from '#gamePlay/later';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { isSlotOpen, SlotSystem, slotRows } from '../fate/heroSlots.ts';
import { RDType } from '../redDot/RDType.ts';
import type { RuneSocket } from './runtime/RuneSocketBox.ts';

// The two sockets on the page of talents. The runes in them are a feature of their own.

export const RUNE_DOTS = [RDType.RUNE_0, RDType.RUNE_1] as const;
const Opens = { AT_LEVEL: 50, AT_STAR: 516 } as const;

/** The rune in a socket, as an item with its `runeTpl`. */
const runeIn = (_card: Card, _pos: number) => later('runeManager') as Item | undefined; // of `card.rune[pos]`

/** Of those in the bag. */
const bestRune = () => later('runeManager') as Item | undefined; // the first of `allRune`

const scoreOf = (_rune: Item): number => later('runeManager', 0); // the score of its `runeTpl`

/** Anybody's hero. */
export function runeSocketsOf(card: Card): RuneSocket[] {
  const rows = slotRows(SlotSystem.RUNE);
  return RUNE_DOTS.map((_, pos) => ({
    lock: !isSlotOpen(rows[pos], card.hero),
    rune: runeIn(card, pos),
    inCrystal: isInCrystal(card),
  }));
}

/** For each socket, whether the bag has something better for it. */
export function betterRunesFor(card: Card): boolean[] {
  const best = bestRune();
  if (!best || isInCrystal(card)) return [];
  return runeSocketsOf(card).map(({ lock, rune }) => !lock && (!rune || scoreOf(rune) < scoreOf(best)));
}

/** Says what opens a socket that is closed; gives whether it is. */
export function tellIfClosed(card: Card, pos: number): boolean {
  const row = slotRows(SlotSystem.RUNE)[pos];
  if (isSlotOpen(row, card.hero)) return false;
  if (!row || CardTool.openCardInLev()) return true;
  if (card.Level < row.lev) SendMsgTools.msgByID(Opens.AT_LEVEL, [row.lev]);
  else SendMsgTools.msgByID(Opens.AT_STAR, [row.star]);
  return true;
}

export function openSocket(card: Card, pos: number): void {
  if (card.rune[pos])
    later.tap('RuneTips'); // on the rune with `pos` and `cardOnlyId`: operable, and as worn
  else if (!isInCrystal(card)) later.tap('RuneEquipTip'); // open({ cardOnlyId, pos })
}
