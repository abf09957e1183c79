/*
 * Draws one order of the board and offers the button that fits its state: send heroes, hurry, or
 * claim. The state is worked out from the server's time at each draw, and while heroes are out a
 * countdown runs on the box. When that ends, the whole list is rendered again, which brings the
 * order to its next state.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { OrderBoxUI } from '#ui/cells/OrderBoxUI';
import { SysRef } from '../../SysRef.ts';
import { OrderSendPanel } from './OrderSendPanel.ts';
import { type Order, OrderState, stateOf } from './orderRules.ts';

const FINISHED = 1088;

const picture = (name: string) => getFullResUrl('uiAtlasClip', 'xuanshang', `${name}.png`);

/** An order on the board. */
export class OrderBox extends OrderBoxUI<Order> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => OrderSendPanel.getMe().open(this.dataSource!));
    this.btnOnWay.on('tap', this, () => SysRef.orderManager.hurry(this.dataSource!));
    this.btnFinish.on('tap', this, () => SysRef.orderManager.claim(this.dataSource!.info.nIndex));
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData({ tpl, info }: Order): void {
    const state = stateOf(info, serverTime());
    this.ordername.text = tpl.name;
    this.ordername.color = QualityType.getOrderQualityColor(tpl.quality);
    this.desc.text = tpl.desc;
    this.listItem.array = tpl.rwds;
    // Qualities count from 0 but the pictures from 1, so quality 3 takes pinzhi4.
    this.imgQuality.skin = picture(`pinzhi${tpl.quality + 1}`);
    this.imgBG.skin = this.imgAD.skin = picture(`pinzhi_${tpl.quality + 1}`);
    SysRef.orderManager.showEnergy(this.labCost, tpl);

    this.imgBar.visible = this.btnGet.visible = state === OrderState.AVAILABLE;
    this.imgCostBar.visible = this.btnOnWay.visible = state === OrderState.ON_THE_WAY;
    this.btnFinish.visible = state === OrderState.FINISHED;
    this.labTime.visible = state !== OrderState.AVAILABLE;
    // The box may have shown another order before, whose countdown would go on writing to the same
    // label.
    TimerServer.stopDown(this);
    if (state === OrderState.ON_THE_WAY) this.countDownTo(info.nSec);
    else this.labTime.text = StrTools.toStr(FINISHED);
  }

  private countDownTo(end: number): void {
    const board = SysRef.orderManager;
    // The price depends on the seconds left, so it is worked out anew at each call; an end already
    // past counts as 0 seconds.
    const showPrice = () => {
      this.cost.text = String(board.getCost(Math.max(0, end - serverTime())));
    };
    showPrice();
    TimerServer.countDown(end, this, this.labTime, () => board.renderList(), '[hh]:[mm]:[ss]', undefined, showPrice);
  }
}
