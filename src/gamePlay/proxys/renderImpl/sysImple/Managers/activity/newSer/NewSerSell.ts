/*
 * Offers the packs of the current day's row and counts down to the next day while the page is
 * open. The timer is started after opening and stopped on closing, since its callback writes to
 * the view.
 */
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { kaifuhuodongzi1UI } from '#ui/kaifuhuodongzi1UI';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { Countdown } from '../base/Countdown.ts';
import { PacksActivity } from '../base/PacksActivity.ts';

/** A sale in which each day has the packs of its own row. */
export class NewSerSell extends PacksActivity<kaifuhuodongzi1UI> {
  private readonly _dayTimer = new Countdown((ms) => {
    // The countdown is in milliseconds, hence the factor; the state is true while more than an
    // hour is left.
    this.view.labLastTime.state = ms > HOUR * 1000;
    this.view.labLastTime.text = TimerServer.getDownStrBySec2(ms);
  });

  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, kaifuhuodongzi1UI);
  }

  protected override get gifts(): readonly number[] {
    // `nDay` is used as the index, so day 0 takes the first row; a day past the last row has no
    // packs.
    return this._tpls[this.info.nDay]?.rmbGift ?? [];
  }

  override afterOpen(): void {
    super.afterOpen();
    this._dayTimer.start(TimerServer.getNextDay());
  }

  override afterClose(): void {
    this._dayTimer.stop();
  }
}
