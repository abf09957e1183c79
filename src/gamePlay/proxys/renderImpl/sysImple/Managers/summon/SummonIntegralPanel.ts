/*
 * Sells one or ten draws for summon points, at the price that SysRef.summon takes from the
 * INTEGRAL row. Every MSG_SUMMON redraws the points and the two buttons. A tap runs through
 * summon, which tests the same conditions that gray the buttons, sends the draw and closes the
 * window.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhaohuan5UI } from '#ui/zhaohuan5UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellTooFew } from '../shop/money.ts';
import { drawState, mayDrawWithPoints, sendDraw } from './drawing.ts';
import { SummonCmd } from './SummonCmd.ts';
import { SummonType } from './SummonType.ts';
import { drawsOf } from './summonRules.ts';

const Text = { NOT_OPEN: 98, PRICE: 174 } as const;

/** Draws for the points that other draws have left. The summon tab shows what comes of it. */
export class SummonIntegralPanel extends ManagerBase<zhaohuan5UI> {
  constructor() {
    super(zhaohuan5UI, { free: true });
  }

  override initManager(): void {
    this.listen(SummonCmd.MSG_SUMMON, this.redraw);
  }

  override initPanel(): void {
    this.view.btnSummon.on('tap', this, () => this.summon(SummonType.ONE));
    this.view.btnSummonTen.on('tap', this, () => this.summon(SummonType.TEN));
  }

  override draw(): void {
    const { htmlDesc, btnSummon, btnSummonTen, labVip, labPoints } = this.view;
    const price = SysRef.summon.pointsPrice;
    const { points } = drawState();
    htmlDesc.html = StrTools.formatHTMLById(Text.PRICE, [price]);
    labPoints.text = StrTools.heldOf(points, price);
    btnSummon.gray = !mayDrawWithPoints() || points < price;
    // With a price of 10, for example, 100 points are enough for ten draws and 99 gray the button.
    btnSummonTen.gray = !mayDrawWithPoints() || points < 10 * price;
    labVip.text = StrTools.toStr(Text.NOT_OPEN);
    labVip.visible = !mayDrawWithPoints();
  }

  private summon(counttype: number): void {
    // This comes before the count of points, so a player for whom points draws are still locked is
    // told that and not that he has too few.
    if (!mayDrawWithPoints()) {
      SendMsgTools.msgByID(Text.NOT_OPEN);
      return;
    }
    if (drawState().points < drawsOf(counttype) * SysRef.summon.pointsPrice) {
      tellTooFew(CoinType.RECRUIT_POINT);
      return;
    }
    sendDraw({ tpl: SysRef.summon.getTpl(SummonType.INTEGRAL), counttype });
    this.closeMe();
  }
}
