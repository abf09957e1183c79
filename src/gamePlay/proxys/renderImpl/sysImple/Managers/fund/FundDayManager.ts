/*
 * Shows a login event as one of the fund pages. It gets its data from the activity base class
 * rather than from the fund records, but registers with the fund frame and uses its red dot. The
 * list and the dot are both built from the same steps, so they agree on what can be claimed.
 */
import { huodongzi3UI } from '#ui/huodongzi3UI';
import { SysRef } from '../../SysRef.ts';
import { goalOf } from '../activity/activityRules.ts';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { claimRow } from '../activity/sendActOperate.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { showPrice } from '../recharge/RechargeCoinIcon.ts';
import { DAY_FUND, dotOfFund } from './FundMainManager.ts';
import { type FundStep, inOrder } from './FundNormalBox.ts';

const HELP = 1220;

/** The fund that is an event: one pack, and then a reward for each day on which the player comes. */
export class FundDayManager extends ActivityImpl<huodongzi3UI> {
  constructor() {
    super(huodongzi3UI, FunID.FUNDDAY);
  }

  override initManager(): void {
    SysRef.fundMain.addPage(DAY_FUND, this);
  }

  override get rdType(): readonly number[] {
    return [dotOfFund(DAY_FUND)];
  }

  /** The tier of today's row; that of the last when the event has more days than rows. */
  private get gift(): number {
    // nDay serves as a zero-based index: with 7 rows, 0 to 6 pick their own row and 7 falls back
    // on the last. Without rows or a gift the tier is 0.
    return (this._tpls[this.info.nDay] ?? this._tpls.at(-1))?.rmbGift[0] ?? 0;
  }

  private isBought(tier = 0): boolean {
    return this.boughtOf(tier) > 0;
  }

  /**
   * Built anew on each read. A step gets its claim only if its goal is met and the tier of its own
   * row is bought, which need not be today's tier.
   */
  private get steps(): FundStep[] {
    return this._tpls.map((row) => {
      const { val, canGet, hasGet } = goalOf(row, this.taskInfo.get(row.subID));
      const claim = () => claimRow(row);
      return {
        desc: `第${row.key1}天登录`,
        value: val,
        condi: row.key1,
        rwd: row.rwd,
        hasGet,
        claim: canGet && this.isBought(row.rmbGift[0]) ? claim : undefined,
      };
    });
  }

  override checkTip(): boolean {
    return this.steps.some(({ claim }) => claim);
  }

  override initPanel(): void {
    // The tier is looked up at the tap, so it follows the day.
    this.view.btnBuy.on('tap', this, () => EconomySrv.rechargeGoods(this.gift));
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override renderPanel(): void {
    showPrice(this.view.btnBuy, this.gift, this.isBought(this.gift));
    this.view.listItem.array = inOrder(this.steps);
  }
}
