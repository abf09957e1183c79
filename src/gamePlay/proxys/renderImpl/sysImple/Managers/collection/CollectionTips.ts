/*
 * Shows one collectible either at its present star or at its highest, depending on the tab. Its
 * button merges fragments directly while the star is 0, and afterwards hands over to
 * CollectionUpStar, which leads back here.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { bowuguan4UI } from '#ui/bowuguan4UI';
import { CollectiblePanel } from './CollectiblePanel.ts';
import { CollectionUpStar } from './CollectionUpStar.ts';
import { canRaise, currentRow, fragmentOf, nextRow, starRowsOf } from './collectionRules.ts';
import { heldInBag } from './museumPanels.ts';

const AT_TOP_TAB = 1;

/** A collectible: what it does now and at its best, and the way to make it whole or raise it. */
export class CollectionTips extends CollectiblePanel<bowuguan4UI> {
  constructor() {
    super(bowuguan4UI);
  }

  override initPanel(): void {
    this.view.tabSelect.on('change', this, this.redraw);
    this.view.btnUp.on('tap', this, () => {
      // Star 0 means not yet made, and making it is the same request as raising a star.
      if (!this.one.lv) return this.reqUpStar();
      this.closeMe();
      CollectionUpStar.getMe().open(this._info);
    });
  }

  override preOpen(): void {
    super.preOpen();
    // A reopened window starts with the present star, not with the tab used last.
    this.view.tabSelect.selectedIndex = 0;
  }

  override renderInfo(): void {
    const { view, one } = this;
    const rows = starRowsOf(one.id);
    const row = currentRow(one)!;
    // The last row is the highest star. The tab changes only the stars and effects; name, limit
    // and picture come from the present row.
    const shown = view.tabSelect.selectedIndex === AT_TOP_TAB ? rows.at(-1)! : row;
    view.labName.text = row.name;
    view.labLimit.text = `培养上限：${one.lv}/${rows.length}`;
    view.labExplain.text = row.explain;
    view.imgIcon.resID = String(row.icon);
    view.imgFrame.skin = getFullResUrl('uiACBase', `img_icon${row.quality}.png`);
    view.listStar.Star = shown.star;
    view.htmlEffects.html = this.effectsAt(shown);

    const raises = canRaise(one, heldInBag);
    const isAtTop = !nextRow(one);
    const fragment = fragmentOf(one);
    view.boxFragments.visible = !one.lv;
    if (fragment) view.boxFragments.setItem(fragment);
    view.btnUp.label = isAtTop ? '已满星' : one.lv ? '升星' : '合成';
    view.btnUp.disabled = isAtTop;
    // Grey only when fragments are short for merging. From star 1 on the button merely opens the
    // next window, so a lack of material doesn't grey it.
    view.btnUp.gray = !one.lv && !raises;
    view.imgTip.visible = raises;
  }
}
