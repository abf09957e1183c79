/*
 * Names the camp that comes next and counts down to the change. Each draw, also after
 * RET_CAMP_FIGHT, starts the countdown anew from the server's time, and its listener writes the
 * label.
 */
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { fubenshilian8UI } from '#ui/fubenshilian8UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CampPracticeCmd } from './CampPracticeCmd.ts';

/** By camp. */
const TRIAL_NAMES = ['水之试炼', '火之试炼', '风之试炼', '雷之试炼', '光之试炼', '暗之试炼'];
const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/**
 * Both limits are strict: exactly one day is still told in hours, and exactly one hour in minutes.
 */
function formatFor(left: number): string {
  if (left > DAY) return '[day]天[hh]小时';
  return left > HOUR ? '[hh]小时[mm]分钟' : '[mm]分钟[ss]秒';
}

/** Which camp's trial opens next, and when. */
export class NextCampTipPanel extends ManagerBase<fubenshilian8UI> {
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '');

  constructor() {
    super(fubenshilian8UI, { atlas: 'fuben.json', free: true });
  }

  override initManager(): void {
    this.listen(CampPracticeCmd.RET_CAMP_FIGHT, this.redraw);
    this.countdown.timerListener = (left) => {
      this.view.labTime.text = TimerServer.formatByDate(formatFor(left as number), new Date(left), true);
    };
  }

  override beforeOpen(): boolean {
    // draw reads the data without a check, so the panel doesn't open before they are there.
    return SysRef.campPrac.data !== undefined;
  }

  override draw(): void {
    const { nextcamp, changetime } = SysRef.campPrac.data!;
    this.view.labCamp.text = TRIAL_NAMES[nextcamp] ?? '';
    this.view.imgCamp.skin = getFullResUrl('uiAtlasClip', 'fuben', `img_zy_${nextcamp}.png`);
    // Seconds become milliseconds: a change at 5000 with the server at 1400 gives 3,600,000. A
    // change that has passed gives 0.
    this.countdown.startCount(Math.max(0, changetime - serverTime()) * 1000);
  }

  override afterClose(): void {
    this.countdown.stopCount();
  }
}
