import { type Sprite, stopTweens, tween } from '#engine';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { GoddessItemBoxUI } from '#ui/cells/GoddessItemBoxUI';

/** The `rwdType` of a day on which the player chooses one of its rewards. */
export const CHOICE = 1;
const PULSE = { scale: 1.2, ms: 500 };

/** A day of a calendar, as it stands for the player. */
export interface CalendarDay<Row extends DayRow = DayRow> {
  tpl: Row;
  /** Its place in the calendar, from 0. */
  index: number;
  /** It has come, whether or not it was claimed or bought. */
  canGet: boolean;
  hasGet: boolean;
  /** What its pack holds, if it sells one. */
  giftRwd?: readonly TableItem[];
  isSelected?: boolean;
  /** Who hears of a tap. */
  man: { refreshDayData(day: CalendarDay<Row>): void };
}

interface DayRow {
  desc: string;
  rwd: readonly TableItem[];
  rwdType?: number;
}

/** A day of a calendar, with the first of its rewards. */
export class GoddessItemBox extends GoddessItemBoxUI<CalendarDay | undefined> {
  override onAwake(): void {
    this.mouseEnabled = true;
    this.on('tap', this, () => this.dataSource?.man.refreshDayData(this.dataSource));
    this.on('undisplay', this, () => stopTweens(this.tip));
  }

  protected override showData(day?: CalendarDay): void {
    this.visible = day !== undefined;
    if (!day) return;
    const { tpl, giftRwd, canGet, hasGet, isSelected = false } = day;
    const [first] = giftRwd ?? tpl.rwd;
    // where all rewards are listed beside the calendar, the picture only stands for them
    this.ctn.dataSource = first && (tpl.rwdType ? first : { ...first, dwCount: 1 });
    this.day.text = tpl.desc;
    this.boxHas.visible = hasGet;
    this.option.visible = tpl.rwdType === CHOICE;
    this.refreshSelect(isSelected);
    this.tip.visible = !giftRwd && canGet && !hasGet;
    stopTweens(this.tip);
    this.tip.scale = 1;
    if (this.tip.visible) this.pulse(PULSE.scale);
  }

  refreshSelect(on: boolean): void {
    this.can.visible = on;
  }

  private pulse(scale: number): void {
    const onDone = () => this.pulse(scale === 1 ? PULSE.scale : 1);
    tween<Sprite>(this.tip, { scaleX: scale, scaleY: scale }, PULSE.ms, { onDone });
  }
}
