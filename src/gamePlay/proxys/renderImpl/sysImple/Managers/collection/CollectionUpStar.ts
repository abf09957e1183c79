/*
 * Compares a collectible's present star with the next and lists the cost as held against needed. A
 * raise is only requested here; the sync that follows redraws the window, which then shows the
 * star after that.
 */
import { bowuguan3UI } from '#ui/bowuguan3UI';
import { heldOfNeeded } from '../item/heldOfNeeded.ts';
import { CollectiblePanel } from './CollectiblePanel.ts';
import { CollectionTips } from './CollectionTips.ts';
import { currentRow, nextRow } from './collectionRules.ts';

/** A collectible beside its next star, with what that takes. */
export class CollectionUpStar extends CollectiblePanel<bowuguan3UI> {
  constructor() {
    super(bowuguan3UI);
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, this.reqUpStar);
    this.view.btnClose.on('tap', this, this.goBack);
  }

  override renderInfo(): void {
    const { view, one } = this;
    const next = nextRow(one);
    // Reached when a redraw follows the last raise: with nothing left to compare, the window gives
    // way to the collectible's own.
    if (!next) {
      this.closeMe();
      this.goBack();
      return;
    }
    view.listStar.Star = one.lv;
    view.listNextStar.Star = next.star;
    view.htmlNow.html = this.effectsAt(currentRow(one)!);
    view.htmlNext.html = this.effectsAt(next);
    view.listCost.array = next.upStar.map(({ dwBaseId, dwCount }) => heldOfNeeded(dwBaseId, dwCount));
  }

  private goBack(): void {
    CollectionTips.getMe().open(this._info);
  }
}
