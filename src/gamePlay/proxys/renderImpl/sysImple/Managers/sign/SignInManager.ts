/*
 * Keeps the server's last sign-in info and derives the calendar, the red dot and the answer to a
 * tap from it. The days are worked out anew from that info and the rows of its round whenever they
 * are read, so no second copy has to be kept in step. A tap sends a claim, offers a recharge or
 * only shows the reward.
 */
import type { pbSignInInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { fuli1UI } from '#ui/fuli1UI';
import { SysRef } from '../../SysRef.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import { WELFARE_BUTTON } from '../welfare/WelfareManager.ts';
import { SignCmd, SignPrize, SignState } from './SignCmd.ts';
import { daysOf, firstOfInterest, isDue, isLeft, rowsOfRound, type SignDay } from './signRules.ts';

const Text = { CLAIMED: 20, PAY_FOR_MORE: 1235 };

/** A reward for each day on which the player comes, and the same again if he pays on that day. */
export class SignInManager extends ManagerBase<fuli1UI> {
  private info?: pbSignInInfo;

  constructor() {
    super(fuli1UI, { funcId: FunID.SIGN, free: true });
  }

  override initManager(): void {
    SysRef.welfareManager.addPage('sign', this);
    this.listen(SignCmd.INFO, (info) => {
      this.info = info;
      this.redraw();
    });
    this.listen([SignCmd.INFO, UINotice.FUNC_CONDITION_INITED, UINotice.MASTER_LEVEL_CHANGE], () => {
      SysRef.actEntranceManager.setBtnState(WELFARE_BUTTON, this.isAvailable, this);
      RDBinder.recheck(this);
    });
    // Before the info has come there is no first day, and the condition holds as it does for an
    // unclaimed one.
    FuncOpenManager.bindGuideOtherCond(FunID.SIGN, () => this.days[0]?.free !== SignState.CLAIMED);
    RDBinder.watch(this, RDType.SIGN_IN, () => this.isAvailable && this.days.some(isDue));
  }

  private get isAvailable(): boolean {
    return SysRef.funcopenManager.sysAvailable(FunID.SIGN);
  }

  private get days(): SignDay[] {
    // Empty until the first info, which the readers of this getter have to bear.
    return this.info ? daysOf(this.info, rowsOfRound(this.info.round)) : [];
  }

  /** Each round has other rewards. */
  brings(itemId: number): boolean {
    const { days } = this;
    // While no days are known it says yes to any item.
    return !days.length || days.some((day) => isLeft(day) && day.tpl.rwd.dwBaseId === itemId);
  }

  override draw(): void {
    const { days, view } = this;
    view.listRwd.array = days;
    view.labSigned.text = `${days.filter(({ free }) => free === SignState.CLAIMED).length}/${days.length}`;
  }

  override afterOpen(): void {
    this.view.listRwd.scrollTo(firstOfInterest(this.days));
  }

  /** A day was tapped. */
  checkSign({ tpl, free, paid, isToday }: SignDay): void {
    // The server counts days from 0 and the table from 1, so day 1 is sent as 0.
    const claim = (type: number) => this.request(SignCmd.CLAIM, { type, days: tpl.day - 1 }, SignCmd.INFO);
    const isClaimed = free === SignState.CLAIMED;
    // The free reward goes first: with both due, the first tap claims it and a later one the paid
    // reward.
    if (free === SignState.DUE) claim(SignPrize.FREE);
    else if (isClaimed && paid === SignState.DUE) claim(SignPrize.PAID);
    else if (isClaimed && paid === SignState.SHUT && isToday) {
      // The table has hundredths of a yuan: an rmb of 600 is shown as 6.
      MessageBox.showMsg(StrTools.formatHTMLById(Text.PAY_FOR_MORE, [tpl.rmb / 100]), () =>
        SysRef.openMe('rechargeManager'),
      );
    } else {
      // A day still shut gets no message, only the tip of its reward.
      if (isClaimed) SendMsgTools.msgByID(Text.CLAIMED);
      SItemTips.showTips(tpl.rwd, false);
    }
  }
}
