/*
 * Holds what the treasure windows share: when to redraw, whom to open for, and how to ask the
 * server. The treasure is derived from the hero at each use, so a redraw after a change shows the
 * new state.
 */
import type { View } from '#engine';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { tellShortage } from '../shop/money.ts';
import type { JewelCmd } from './JewelCmd.ts';
import { type Jewel, jewelOf } from './jewelRules.ts';

/** A window about the treasure of a hero. It follows the hero and the bag. */
export abstract class JewelPanel<Kind extends View> extends TipsBase<Kind, Card> {
  protected abstract drawJewel(jewel: Jewel, card: Card): void;

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, CardCmd.CARD_REFRESH], this.redraw);
  }

  override beforeOpen(): boolean {
    return this._info !== undefined && jewelOf(this._info.hero) !== undefined;
  }

  override draw(): void {
    this.drawJewel(this.jewel, this._info);
  }

  override renderInfo(): void {}

  protected get jewel(): Jewel {
    // The assertion rests on beforeOpen, which is false for a hero without a treasure.
    return jewelOf(this._info.hero)!;
  }

  protected ask(cmd: (typeof JewelCmd)[keyof typeof JewelCmd], price: readonly AttrEntry[] = []): void {
    // When tellShortage answers true for the price, nothing is sent.
    if (!tellShortage(price)) this.request(cmd, { onlyid: Number(this._info.OnlyID) });
  }
}
