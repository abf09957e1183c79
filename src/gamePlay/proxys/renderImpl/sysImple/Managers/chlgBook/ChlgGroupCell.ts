/*
 * Draws one group with its number and head, and a countdown while its deadline lies ahead.
 * `showData` starts or stops the countdown for each entry, and so does leaving the display stop
 * it.
 */
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { ChlgGroupCellUI } from '#ui/cells/ChlgGroupCellUI';
import { Countdown } from '../activity/base/Countdown.ts';

interface GroupEntry {
  group: number;
  head: string;
  /** Until when it brings more; 0 if it is done. */
  time: number;
  isChosen: boolean;
  choose(): void;
}

/** A group in the strip of the book. */
export class ChlgGroupCell extends ChlgGroupCellUI<GroupEntry> {
  private readonly countdown = new Countdown((ms) => {
    this.lab0.text = ms ? TimerServer.getDownStrBySec2(ms) : '';
  });

  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.choose());
    this.on('undisplay', this, () => this.countdown.stop());
  }

  protected override showData({ group, head, time, isChosen }: GroupEntry): void {
    this.lab1.text = `第${group}组`;
    this.imgHead.resID = head;
    this.imgChosen.visible = isChosen;
    // Cleared first, so that a cell reused for a group without time left doesn't keep the former
    // text.
    this.lab0.text = '';
    if (time > serverTime()) this.countdown.start(time);
    else this.countdown.stop();
  }
}
