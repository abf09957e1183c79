/*
 * Shows an observed hero's gems in the shared socket sheet. A tap on a socket at most explains how
 * it is opened, and the library of gems stays within reach.
 */
import { baoshizhuUI } from '#ui/baoshizhuUI';
import { GemLibPanel } from '../../gem/GemLibPanel.ts';
import { getPosLockState } from '../../gem/gemChecks.ts';
import { gemIn } from '../../gem/socketRules.ts';
import { drawSockets, sayWhatOpens, socketCells } from '../../gem/socketSheet.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { ObservePage } from './ObservePage.ts';

/** The gems of an observed hero. */
export class CardObServeGem extends ObservePage<baoshizhuUI> {
  constructor() {
    super(baoshizhuUI, HeroTab.GEM);
  }

  protected forOwner(view: baoshizhuUI) {
    return [view.btnIntro, view.btnAllCom, view.btnGem, view.btnShop];
  }

  override initPanel(): void {
    for (const [socket, cell] of socketCells(this.view).entries()) {
      cell.on('tap', this, () => {
        const { card } = this;
        // Speaks up just for a socket that is both empty and still shut; one with a gem or one
        // already open stays silent.
        if (!gemIn(card.hero, socket) && !getPosLockState(card, socket)) sayWhatOpens(card, socket);
      });
    }
    this.view.btnLib.on('tap', this, () => GemLibPanel.getMe().openMe());
  }

  override draw(): void {
    const { card } = this;
    const marks = { levCrystal: isInCrystal(card), noClick: true };
    // getPosLockState is true for an open socket, in spite of its name, hence the negation here
    // and in the tap handler.
    const socket = (pos: number) => ({ ...marks, lock: !getPosLockState(card, pos) });
    drawSockets(this.view, card.hero, { socket, awakened: () => marks });
  }
}
