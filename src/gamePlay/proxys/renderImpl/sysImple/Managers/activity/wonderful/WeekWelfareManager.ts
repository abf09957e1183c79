/*
 * Keeps the state of the weekend presents and shows a box for each of the three days.
 * `updateMsgInfo` is where that state changes: it stores today's day, the claimed bits and the end
 * time, then sets `open` and refreshes the tip and the window, which are worked out from these
 * fields. The boxes send the claims themselves.
 */
import type { pbWeekendBenefitsSync } from '#game/kyr/netconnection/command';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { zhoumofuliUI } from '#ui/zhoumofuliUI';
import { RDType } from '../../redDot/RDType.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { WeekendDay, WeekWelfareCmd } from './WeekWelfareCmd.ts';
import { WeekWelfareTpl } from './WeekWelfareTpl.ts';

/**
 * The factor 1000 takes the start of the day from seconds to milliseconds.
 */
const dateOf = (day: number): string => formatByMiniSec('[yy]年[momo]月[dd]日', startOf(day) * 1000);

/** A present on Saturday, on Sunday and on Monday. It has no record: a message of its own opens and closes it. */
export class WeekWelfareManager extends ActivityImpl<zhoumofuliUI> {
  /** Today, as a `WeekendDay`. */
  private _status: number = WeekendDay.NONE;
  /** A bit for each day that was claimed. */
  private _rewards = 0;
  private _endtime = 0;

  constructor(id: number, frame: ActFrameManager) {
    super(zhoumofuliUI, id, frame);
  }

  override initManager(): void {
    this.listen(WeekWelfareCmd.RET_WEEKWELFARE_INFO, this.updateMsgInfo);
  }

  private updateMsgInfo({ endtime, status, rewards }: pbWeekendBenefitsSync): void {
    // An end time of 0 means no event, whatever status came with it, so `open` turns false below.
    this._status = endtime ? status : WeekendDay.NONE;
    this._rewards = rewards;
    this._endtime = endtime;
    this.tellEnd(() => {
      this.open = this._status !== WeekendDay.NONE;
    });
    this.refreshTip();
    this.redraw();
  }

  private isClaimed(day: number): boolean {
    return BitTools.getBit(this._rewards, day) === 1;
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.open && !this.isClaimed(this._status);
  }

  override renderPanel(): void {
    const { view, _status: today, _endtime: end } = this;
    const rows = WeekWelfareTpl.all;
    this.renderBanner(view);
    // The day of the end itself isn't part of the range: an end on day 103 gives day 100 to day
    // 102.
    view.labTime.text = `${dateOf(dayOf(end) - WeekendDay.MAX)}至${dateOf(dayOf(end) - 1)}`;
    for (const [i, box] of [view.box1, view.box2, view.box3].entries()) {
      const type = i + 1;
      // Boxes, rows and days are matched by position, so i = 0 is day 1. With today at 2, the
      // first box is `prev`, the second `can` and the third neither.
      box.dataSource = { type, can: today === type, has: this.isClaimed(type), prev: today > type, tpl: rows[i] };
    }
  }
}
