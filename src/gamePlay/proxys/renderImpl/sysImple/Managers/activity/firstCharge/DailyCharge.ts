/*
 * Shows the day's payment gifts on two tabs and claims them. Each state message goes to takeState,
 * which rebuilds the tiers, then sets the red dots and the entrance button and redraws. The tabs
 * only choose a grade; draw and claim both look up that grade's tier, so the button's label and
 * its action follow the same state.
 */
import type { stDailyFirstRechargeData } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { meirishouchongUI } from '#ui/meirishouchongUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { GameAction } from '../../Others/GameAction.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { DailyChargeTpl } from './DailyChargeTpl.ts';
import { FirstChargeCmd } from './FirstChargeCmd.ts';
import { DailyStat } from './firstChargeRules.ts';

const BUTTON = 4;
const Text = { CLAIMED: 20, GO: 21, CLAIM: 457, YUAN: 1055 };

/** The gifts for the first payments of a day. Its button goes when both are claimed. */
export class DailyCharge extends ManagerBase<meirishouchongUI> {
  /** By their grades, each with its `DailyStat`. */
  private tiers = new Map<number, { tpl: DailyChargeTpl; stat: number }>();
  /** Today's, in hundredths of a yuan. */
  private charged = 0;
  /**
   * Counted from 1, while the buttons count from 0: btn0 shows grade 1 and btn1 grade 2.
   */
  private grade = 1;

  constructor() {
    super(meirishouchongUI, { free: true });
  }

  override initManager(): void {
    this.listen(FirstChargeCmd.DAILY_INFO, this.takeState);
  }

  private takeState({ chargevalue, datas }: stDailyFirstRechargeData): void {
    this.charged = chargevalue;
    // Starts afresh, so a tier that the new message leaves out disappears.
    this.tiers = new Map();
    for (const { index, stat } of datas) {
      const tpl = DailyChargeTpl.get(index);
      // An index without a table row is skipped. Should two rows share a grade, the later one
      // stands.
      if (tpl) this.tiers.set(tpl.grade, { tpl, stat });
    }
    const tiers = [...this.tiers.values()];
    const reached = tiers.filter(({ stat }) => stat === DailyStat.CAN).map(({ tpl }) => tpl.grade);
    RDBinder.sendTip(this, RDType.DAILY_CHARGE_TAB1, reached.includes(1));
    // The second tab's dot answers for every grade other than 1.
    RDBinder.sendTip(
      this,
      RDType.DAILY_CHARGE_TAB2,
      reached.some((grade) => grade !== 1),
    );
    RDBinder.sendTip(this, RDType.DAILY_CHARGE, reached.length > 0);
    // The entrance stays while some tier is not yet claimed. With no tiers at all, some gives
    // false and it goes.
    SysRef.actEntranceManager.setBtnState(
      BUTTON,
      tiers.some(({ stat }) => stat !== DailyStat.GOT),
      this,
    );
    SysRef.huntHeadManager.renderIcon();
    this.redraw();
  }

  override initPanel(): void {
    const { btn0, btn1, imgTip0, imgTip1, btnGet } = this.view;
    RDBinder.bindRD(imgTip0, RDType.DAILY_CHARGE_TAB1);
    RDBinder.bindRD(imgTip1, RDType.DAILY_CHARGE_TAB2);
    for (const [i, button] of [btn0, btn1].entries()) {
      button.on('tap', this, () => {
        this.grade = i + 1;
        this.redraw();
      });
    }
    btnGet.on('tap', this, this.claim);
  }

  override preOpen(): void {
    this.grade = 1;
  }

  override draw(): void {
    const { view } = this;
    for (const [i, button] of [view.btn0, view.btn1].entries()) {
      button.label = this.tiers.get(i + 1)?.tpl.desc ?? '';
      button.selected = this.grade === i + 1;
    }
    // Without a tier for this grade both are undefined, and the lines below draw an empty,
    // disabled page.
    const { tpl, stat } = this.tiers.get(this.grade) ?? {};
    // reqMoney is in yuan and charged in hundredths. Rounding removes the float error, as 0.29 *
    // 100 falls just short of 29. A tier of 6 yuan with 250 charged lacks 350, shown as 3.5.
    const lacking = Math.max(0, Math.round((tpl?.reqMoney ?? 0) * 100) - this.charged);
    view.imgBg.skin = tpl?.res ? getFullResUrl('icon', tpl.res) : '';
    view.labCount.text = `${lacking / 100}${StrTools.toStr(Text.YUAN)}`;
    view.listRwd.array = tpl?.rwd ?? [];
    // A stat of 0, or none, sends the player off to pay; any other stat except GOT offers the
    // claim.
    view.btnGet.label = StrTools.toStr(stat === DailyStat.GOT ? Text.CLAIMED : stat ? Text.CLAIM : Text.GO);
    view.btnGet.disabled = !tpl || stat === DailyStat.GOT;
    view.imgTip.visible = stat === DailyStat.CAN;
  }

  private claim(): void {
    // The assertion relies on draw, which disables the button when the grade has no tier.
    const { tpl, stat } = this.tiers.get(this.grade)!;
    if (stat === DailyStat.CAN) this.request(FirstChargeCmd.CLAIM_DAILY, { index: tpl.index });
    else GameAction.workFor(tpl.actionId);
  }
}
