/*
 * Fills one row of the list with a name, a countdown and the word for what comes when it ends.
 * Data given to the row starts the timer, whose listener then writes the two other labels. The
 * countdown stops when the row leaves the display.
 */
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { LimitFunItemUI } from '#ui/cells/LimitFunItemUI';
import { SysRef } from '../../SysRef.ts';
import { GameAction } from '../Others/GameAction.ts';
import type { LimitFun } from './LimitFunPanel.ts';

/** The way to the guild's chieftain, who knows by himself whether he has begun. */
const CHIEFTAIN = 23;

export class LimitFunItem extends LimitFunItemUI<LimitFun> {
  private readonly timer = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[hour]:[mm]:[ss]');

  override onAwake(): void {
    this.timer.timerListener = (left, text) => this.showTime(Number(left), text);
    this.on('undisplay', this, () => this.timer.stopCount());
    // Starts again from the absolute end time, so the seconds spent hidden are not added to the
    // countdown.
    this.on('display', this, () => this.dataSource && this.showData(this.dataSource));
    this.on('tap', this, () => {
      const { id, action } = this.dataSource!;
      if (SysRef.funcopenManager.sysAvailable(id)) GameAction.doAction(action);
    });
  }

  protected override showData({ name, time }: LimitFun): void {
    this.labName.text = `【${name}】 `;
    // With `time` 90 s ahead this counts 90000 ms; a time already past counts 0, never less.
    this.timer.startCount(Math.max(0, time - serverTime()) * 1000);
  }

  private showTime(left: number, text: string): void {
    const { action, open } = this.dataSource!;
    // Without leader info this is undefined, which reads as not yet begun.
    const hasBegun = action === CHIEFTAIN ? SysRef.clanLeaderMan.getClanLeaderInfo()?.isOpen : open;
    this.labOpen.text = left > 0 ? text : '进行中';
    this.labState.text = left > 0 ? (hasBegun ? '后结束' : '后开启') : '';
  }
}
