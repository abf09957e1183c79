/*
 * Keeps the last server state of the gifts and derives from it the list, the red dot and what can
 * be claimed. Each info message is stored and redraws the page; the same message and a level
 * change also refresh the entrance button and the dot. Nothing is marked as taken locally: a claim
 * only sends a request, and the gift changes when the next info arrives.
 */
import type { pbAccDayHaoLiInfo } from '#game/kyr/netconnection/command';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { jitianhaoliUI } from '#ui/jitianhaoliUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ReChargeData } from '../../recharge/ReChargeData.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { WelfareCmd } from '../WelfareCmd.ts';
import { WELFARE_BUTTON } from '../WelfareManager.ts';
import type { LeapGift } from './WealLeapBox.ts';
import { WealLeapTpl } from './WealLeapTpl.ts';

const Text = { RULE: 1039, YUAN: 1055, HELP: 1234 };
const FROM_LEVEL = 239;

/** Gifts for the days on which the player has paid something. */
export class WealLeapManager extends ManagerBase<jitianhaoliUI> {
  private info?: pbAccDayHaoLiInfo;

  constructor() {
    super(jitianhaoliUI, { free: true, forToday: true });
  }

  override initManager(): void {
    SysRef.welfareManager.addPage('leap', this);
    this.listen(WelfareCmd.LEAP_INFO, (info) => {
      this.info = info;
      this.redraw();
    });
    this.listen([WelfareCmd.LEAP_INFO, UINotice.PLAYER_LEVEL_CHANGE], () => {
      SysRef.actEntranceManager.setBtnState(WELFARE_BUTTON, this.isAvailable, this);
      RDBinder.recheck(this);
    });
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => type === Coin.TODAY_YB && this.redraw());
    RDBinder.watch(this, RDType.WEAL_LEAP, () => this.isAvailable && this.gifts.some(({ canGet }) => canGet));
  }

  private get isAvailable(): boolean {
    // The level comes from a parameter and gates both the entrance button and the dot, though not
    // the list itself.
    return MyLogicData.getLevel() >= this.getGpV(FROM_LEVEL);
  }

  /** Of the round that runs. */
  private get gifts(): LeapGift[] {
    if (!this.info) return [];
    const { round, rechargedaycount, getprizedaycount } = this.info;
    return WealLeapTpl.where({ round }).map((tpl) => {
      // Both counts are compared as marks, not as lists of days: with 3 taken and 5 paid, the row
      // for 3 is taken, the row for 5 can be claimed and one for 7 is neither.
      const hasGet = getprizedaycount >= tpl.days;
      return { tpl, hasGet, canGet: !hasGet && rechargedaycount >= tpl.days };
    });
  }

  override initPanel(): void {
    const { htmlDesc, btnIntro } = this.view;
    htmlDesc.html = StrTools.formatHTML(StrTools.toStr(Text.RULE), HTMLColor.NORMAL_LIGHT_WHITE);
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override draw(): void {
    const { view, gifts } = this;
    view.labYB.text = String(ReChargeData.Today / ReChargeData.YB_RATE);
    // Reads the round's first row before the sort below reorders the same array in place; without
    // info the price is 0.
    view.labPrice.text = `${(gifts[0]?.tpl.yb ?? 0) / ReChargeData.YB_RATE}${StrTools.toStr(Text.YUAN)}`;
    view.listRwds.array = gifts.sort((a, b) => Number(a.hasGet) - Number(b.hasGet) || a.tpl.id - b.tpl.id);
  }

  claim(count: number): void {
    this.request(WelfareCmd.LEAP_CLAIM, { count }, WelfareCmd.LEAP_INFO);
  }
}
