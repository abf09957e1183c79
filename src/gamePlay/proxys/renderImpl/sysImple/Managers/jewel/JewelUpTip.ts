/*
 * Compares the present level of a treasure with the next one and sends the request to rise. A next
 * level may need a higher star; then the button turns grey and the star is shown against the need,
 * but a tap still goes through ask.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhuanshu3UI } from '#ui/zhuanshu3UI';
import { riseRows } from '../attr/riseRows.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { CoinType } from '../shop/CoinType.ts';
import { JewelCmd } from './JewelCmd.ts';
import { JewelPanel } from './JewelPanel.ts';
import { canLevelUp, type Jewel } from './jewelRules.ts';

const TOP_LEVEL_TEXT = 837;

/** Where a treasure gets its next level. */
export class JewelUpTip extends JewelPanel<zhuanshu3UI> {
  constructor() {
    super(zhuanshu3UI);
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, () => {
      // With star 1 and a next level that needs star 2, the price passed is empty, so missing
      // items are not what the player hears about.
      const { star, nextLevel } = this.jewel;
      // the star comes first, and the server says so
      this.ask(JewelCmd.REQ_UPLEV, nextLevel && star >= nextLevel.star ? nextLevel.levCost : []);
    });
  }

  protected drawJewel(jewel: Jewel, card: Card): void {
    const { view } = this;
    const { row, level, star, nextLevel: next } = jewel;
    const atTheTop = StrTools.toStr(TOP_LEVEL_TEXT);
    view.head.dataSource = { jewel, card };
    view.labLev.text = level;
    view.labNextLev.text = next?.lev ?? atTheTop;
    view.listAttr.array = riseRows(row.attr, next?.attr ?? atTheTop);
    // Hidden both at the top and when the next level has an empty skill text.
    view.boxEffect.visible = Boolean(next?.skillDesc);
    view.boxCost.visible = next !== undefined;
    view.labFull.visible = !next;
    // All that follows reads the next row, which the top level doesn't have.
    if (!next) return;
    view.boxEffect.dataSource = { desc: next.skillDesc, show: true };
    view.listCost.array = next.levCost;
    view.boxStarNeed.visible = view.btnUp.gray = star < next.star;
    view.labStarNeed.text = `${star}/${next.star}`;
    view.imgTip.visible = canLevelUp(jewel, CoinType.getItemNum);
  }
}
