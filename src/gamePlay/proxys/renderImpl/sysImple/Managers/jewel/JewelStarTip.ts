/*
 * Compares the present star of a treasure with the next one and sends the request to rise. Each
 * redraw sets the window for one of two cases, a next star or the top, and the base class checks
 * the price before it sends.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { zhuanshu2UI } from '#ui/zhuanshu2UI';
import { riseRows } from '../attr/riseRows.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { CoinType } from '../shop/CoinType.ts';
import { JewelCmd } from './JewelCmd.ts';
import { JewelPanel } from './JewelPanel.ts';
import { canStarUp, type Jewel, levelCapAt, starAttrsOf } from './jewelRules.ts';

const AT_THE_TOP = '已满星';

/** Where a treasure gets its next star. */
export class JewelStarTip extends JewelPanel<zhuanshu2UI> {
  constructor() {
    super(zhuanshu2UI);
  }

  override initPanel(): void {
    // Read at the tap, so the price is that of the star reached by then.
    this.view.btnStar.on('tap', this, () => this.ask(JewelCmd.REQ_UPSTAR, this.jewel.nextStar?.starCost));
  }

  protected drawJewel(jewel: Jewel, card: Card): void {
    const { view } = this;
    const { index, star, nextStar: next } = jewel;
    // The level cap is no attribute of a row, so it gets a line of its own, shaped by hand, above
    // the attributes.
    const cap = {
      imgIcon: getFullResUrl('uiACBase', 'upjiantou.png'),
      name: '等级上限',
      now: `${levelCapAt(index, star)}`,
      next: next ? `${levelCapAt(index, next.star)}` : AT_THE_TOP,
    };
    view.head.dataSource = { jewel, card };
    view.labStar.text = `${star}星`;
    view.listStar.Star = star;
    view.listStar.visible = star > 0;
    // At star 0 the present side is empty; at the top a text takes the place of the next
    // attributes.
    view.listAttr.array = [cap, ...riseRows(starAttrsOf(jewel), next?.upStarAttr ?? AT_THE_TOP)];
    for (const control of [view.imgArrow, view.labNextStar, view.listNextStar, view.listCost, view.btnStar])
      control.visible = next !== undefined;
    view.labFull.visible = !next;
    if (!next) return;
    view.labNextStar.text = `${next.star}星`;
    view.listNextStar.Star = next.star;
    view.listCost.array = next.starCost;
    view.imgTip.visible = canStarUp(jewel, CoinType.getItemNum);
  }
}
