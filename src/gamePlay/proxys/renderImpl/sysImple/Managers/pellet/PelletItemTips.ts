/*
 * Asks for a count of one potion, limited by the bag and by the hero's cap, and passes it to
 * PelletManager. The limits are worked out at each reading, so a redraw after a change of bag or
 * card picks up the new numbers. renderInfo starts the picker at zero for the potion it was opened
 * with, while draw only moves its limit.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yangchengdanshiyongUI } from '#ui/yangchengdanshiyongUI';
import { SysRef } from '../../SysRef.ts';
import { itemOf } from '../card/backItems.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { CountPicker } from '../item/CountPicker.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { GetWayTip } from '../tips/GetWayTip.ts';
import { type Potion, usesLeft } from './pelletRules.ts';

const Text = { NONE_IN_BAG: 1210, AT_THE_CAP: 1211, NONE_CHOSEN: 1212 } as const;

/** Asks how many of a potion the hero is to drink. */
export class PelletItemTips extends TipsBase<yangchengdanshiyongUI, Potion> {
  private picker!: CountPicker;

  constructor() {
    super(yangchengdanshiyongUI);
  }

  override initManager(): void {
    // The bag changes how many are held, the card how many the hero may still drink.
    this.listen([ItemCmd.UPDATE_BAG_ITEM, CardCmd.CARD_REFRESH], this.redraw);
  }

  private get held(): number {
    return CoinType.getItemNum(this._info.tpl.itemID);
  }

  /** The hero may still be drinking those that were asked for before. */
  private get left(): number {
    // Looks the potion up again, as the one passed at opening may be out of date. That one serves
    // only if the hero's present star no longer has this potion.
    return usesLeft(SysRef.pelletManager.potionOf(this._info.tpl.itemID) ?? this._info);
  }

  /**
   * With 7 in the bag and 3 uses left, 3 can be chosen.
   */
  private get most(): number {
    return Math.min(this.held, this.left);
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderNum,
      field: view.inputCnt,
      steps: [
        [view.btnSub, -1],
        [view.btnAdd, 1],
      ],
      words: (count, most) => `${count}/${most}`,
      // Nothing can be used at a count of zero, so the button turns grey.
      changed: (count) => {
        view.btnUse.gray = !count;
      },
    });
    view.btnUse.on('tap', this, this.use);
    view.btnGetWay.on('tap', this, () => {
      this.closeMe();
      GetWayTip.getMe().openID(this._info.tpl.itemID);
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { itemID, attrs } = this._info.tpl;
    const item = itemOf(itemID, 1, { showCount: false });
    view.imgIcon.dataSource = item;
    view.labItemName.text = item.baseInfo!.name;
    view.listAttr.array = attrs;
    this.picker.reset(0, this.most);
  }

  override draw(): void {
    this.view.labNum.text = this.held;
    this.picker.limit(this.most);
  }

  /**
   * With an empty bag or a reached cap the picker's limit is zero as well, so the missing count is
   * checked last; otherwise it would hide the real reason. The panel closes in each case, even
   * after a mere message.
   */
  private use(): void {
    const { count } = this.picker;
    if (!this.held) SendMsgTools.msgByID(Text.NONE_IN_BAG);
    else if (!this.left) SendMsgTools.msgByID(Text.AT_THE_CAP);
    else if (!count) SendMsgTools.msgByID(Text.NONE_CHOSEN);
    else SysRef.pelletManager.reqUse(this._info.tpl.itemID, count);
    this.closeMe();
  }
}
