/*
 * Runs a shop as a page of the welfare window, with a warning when its end is near. The activity's
 * control row names the shop and the shop's type row names the coin; the goods, the balance and
 * the dot all follow from these two. The shop manager hands entries and single goods back through
 * the two `checkUpdate` methods, which touch the list only while `isOpen` holds. The warning is
 * checked separately, on news of the activity, the map or other data.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { huodongzi2UI } from '#ui/huodongzi2UI';
import { SysRef } from '../../../SysRef.ts';
import { ActivityImpl } from '../../activity/base/ActivityImpl.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { heldOf } from '../../item/holdings.ts';
import { MapActType } from '../../map/MapActType.ts';
import { MapSwitchTool } from '../../map/MapSwitchTool.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { RDType } from '../../redDot/RDType.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { bindBalance } from '../../shop/money.ts';
import { redrawGoods } from '../../shop/ShopCell.ts';
import type { ShopEntry, ShopGoods, ShopView } from '../../shop/ShopEntry.ts';
import { buyableOf } from '../../shop/shopRules.ts';
import { ShopTypeTpl } from '../../shop/tpl/ShopTypeTpl.ts';
import { Unasked } from '../../Unasked.ts';

const HELP = 1318;
const Parameter = { DOT_FROM: 841, WARNING_DAYS: 842 };

/** The shop that takes what is found while the heroes hunt by themselves. It warns before it closes. */
export class AfkShopManager extends ActivityImpl<huodongzi2UI> implements ShopView {
  /** Once on each of its last days. */
  private readonly warning = new Unasked(this, {
    // Once `told` has stored today's number, this stays false until the day changes.
    isDue: () => this.isClosing && LoginInfo.savedData.getSaveData(SaveDataEnum.AFK_SHOP_TIP) !== this.today,
    open: () => {
      const words = `挂机兑换时间不足${this.warningDays}天注意及时兑换心仪奖励`;
      return MessageBox.showMsg(words, () => SysRef.welfareManager.openTag('afkshop'), null, '提示', '前往', true);
    },
    told: () => LoginInfo.savedData.changeData([{ type: SaveDataEnum.AFK_SHOP_TIP, data: this.today }]),
  });

  constructor() {
    super(huodongzi2UI, FunID.AFKSHOP);
  }

  override initManager(): void {
    // The tag has to match the one in the welfare table, or the page gets no tab.
    SysRef.welfareManager.addPage('afkshop', this);
    SysRef.shopManager.addView(this);
    // Other currencies don't affect the dot, so their changes are passed over.
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => this.open && type === this.coin && this.refreshTip());
    this.listen([UINotice.MAP_CHANGE, UINotice.UPDATE_OTHER_DATA], () => this.warning.check());
  }

  private get shopId(): number {
    return Number.parseInt(this.actControlTpl.orther, 10);
  }

  private get coin(): number {
    // Falls back to 0 when the shop has no type row.
    return ShopTypeTpl.get(this.shopId)?.wealthType ?? 0;
  }

  override get rdType(): readonly number[] {
    return [RDType.TAB_WELFARE_AFKSHOP];
  }

  /** Whoever has bought all that he can pay for isn't called again. */
  override checkTip(): boolean {
    const goods = SysRef.shopManager.getGoodsArr(this.shopId);
    const hasEnough = CoinType.getCoinNum(this.coin) >= this.getGpV(Parameter.DOT_FROM);
    // An empty list of goods doesn't hold the dot back; the coin alone decides then. With 500 held
    // and a threshold of 300 it is lit, but once goods are listed, at least one must still be
    // buyable.
    return hasEnough && (!goods.length || goods.some((one) => buyableOf(one, heldOf) > 0));
  }

  override infoUpdate(): void {
    // New times may have brought the end within the days of warning.
    this.warning.check();
  }

  private get today(): number {
    return MyLogicData.data!.openSrvDay;
  }

  private get warningDays(): number {
    return this.getGpV(Parameter.WARNING_DAYS);
  }

  /** For who is in the city, and has something to spend. */
  private get isClosing(): boolean {
    if (!this.open || !MapSwitchTool.isInAct(MapActType.MAIN_TOWN) || !CoinType.getCoinNum(this.coin)) return false;
    // The setting is text, so it is compared with 'true'; any other value keeps the warning away.
    const maySpend = LaunchConfig.text('recharge') === 'true' && PfApi.getMe().canPay();
    // With 3 days of warning, 2.5 days left is close enough and 3.5 is not; exactly 3 counts as
    // close.
    return maySpend && this.info.closeTime - serverTime() <= this.warningDays * DAY;
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP, [CoinType.getCoinName(this.coin)]));
  }

  override afterOpen(): void {
    super.afterOpen();
    bindBalance(this.view.icon, this.view.labResCnt, this.coin);
  }

  override askServer(): void {
    SysRef.shopManager.reqShopLog(this.shopId);
  }

  checkUpdateInfo({ tpl, goodsArr }: ShopEntry): void {
    // Entries of other shops are passed over, since the dot and the list are about this one.
    if (!this.open || tpl.id !== this.shopId) return;
    this.refreshTip();
    // Sorted as a copy, so the entry keeps its own order for whoever else reads it.
    if (this.isOpen) this.view.listItem.array = goodsArr.toSorted((a, b) => a.tpl.sort - b.tpl.sort);
  }

  checkUpdateGoods(goods: ShopGoods): void {
    // A purchase may have used up the last thing within reach, so the dot is worked out again even
    // when the list isn't on show.
    this.refreshTip();
    if (this.isOpen) redrawGoods(this.view.listItem, goods);
  }
}
