/*
 * Lists each kind of square once, joined with what the server has stored of it, for the cells to
 * draw.
 */
import type { stDiceEvent } from '#game/kyr/netconnection/command';
import { maoxianzi5UI } from '#ui/maoxianzi5UI';
import { EventWindow } from '../base/EventWindow.ts';
import type { StoredEvent } from './AdventureActEventCell.ts';
import { isBlank, STORED } from './AdventureCmd.ts';
import type { AdventureTpl } from './AdventureTpl.ts';
import { ATLAS } from './squares.ts';

/**
 * Puts the stored kinds before the rest: with two of them the shop gets -2 and the battle -1,
 * while a chest keeps its 3.
 */
const placeOf = ({ eventType }: AdventureTpl) =>
  STORED.includes(eventType) ? STORED.indexOf(eventType) - STORED.length : eventType;

/** All kinds of squares, and the shops and battles that crazy throws have kept for later. */
export class AdventureActEvent extends EventWindow<maoxianzi5UI, StoredEvent[]> {
  constructor() {
    super(maoxianzi5UI, ATLAS);
  }

  showMe(rows: readonly AdventureTpl[], stored: readonly stDiceEvent[]): void {
    // Several squares share a kind, so the first row of each stands for all.
    const kinds = rows.filter(
      (row) => !isBlank(row.eventType) && row === rows.find(({ eventType }) => eventType === row.eventType),
    );
    kinds.sort((a, b) => placeOf(a) - placeOf(b));
    this.show(kinds.map((tpl) => ({ tpl, eventInfo: stored.find(({ type }) => type === tpl.eventType) })));
  }

  override draw(): void {
    this.view.listEvents.array = this.shown;
  }
}
