/*
 * Draws one day of the sign-in calendar from its SignDay, whose two reward states decide which
 * marks are seen. A tap hands that same record to the sign manager, which alone decides what
 * follows.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SignInBoxUI } from '#ui/cells/SignInBoxUI';
import { SysRef } from '../../SysRef.ts';
import { SignState } from './SignCmd.ts';
import type { SignDay } from './signRules.ts';

const Text = { CLAIMED: 20, DAY: 1221, ONCE_MORE: 1226 };

/** A day of the calendar. */
export class SignInBox extends SignInBoxUI<SignDay> {
  override onAwake(): void {
    this.on('tap', this, () => SysRef.signManager.checkSign(this.dataSource!));
  }

  protected override showData({ tpl, free, paid, isToday }: SignDay): void {
    const isClaimed = free === SignState.CLAIMED;
    // Once the free reward is claimed, the second is offered while it is due, or today even before
    // it is paid for. Any other day counts as done.
    const again = isClaimed && paid !== SignState.CLAIMED && (isToday || paid === SignState.DUE);
    this.imgToday.visible = isToday;
    this.day.text = StrTools.toStr(Text.DAY, [tpl.day]);
    this.day.state = isToday;
    this.ctn.dataSource = tpl.rwd;
    this.tip.visible = free === SignState.DUE;
    this.again.visible = again;
    this.labAgain.text = StrTools.toStr(Text.ONCE_MORE);
    this.imgAgainTip.visible = paid === SignState.DUE;
    this.state.visible = isClaimed && !again;
    this.labState.text = StrTools.toStr(Text.CLAIMED);
  }
}
