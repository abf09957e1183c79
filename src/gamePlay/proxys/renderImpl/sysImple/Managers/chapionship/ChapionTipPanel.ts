/*
 * Opens a small window that tells the player of a championship event and offers to take him there.
 * `showMe` notes the event and opens it, `draw` picks the sentence, and a countdown that runs
 * while the window is open writes the seconds left on the cancel button. The prizes, the texts and
 * the way to the main window are protected members, so a subclass can replace them.
 */
import { seenClock } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guanjunsai8UI } from '#ui/guanjunsai8UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ChapionRwdTpl } from './ChapionRwdTpl.ts';
import { ChapionEvent } from './ChapionShipCmd.ts';

/** It closes by itself when he has had it before him for so long, in ms. */
const STAYS = 10_000;

/** Calls the player to a championship, with what its champion gets. */
export class ChapionTipPanel extends ManagerBase<guanjunsai8UI> {
  protected readonly prizes = ChapionRwdTpl;
  protected readonly texts = { opened: 1399, goesOn: 1400 };
  private event = 0;
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[ss]秒', seenClock);

  constructor() {
    super(guanjunsai8UI, { atlas: 'pk.json', free: true, single: false });
  }

  /** For a `ChapionEvent`. */
  showMe(event: number): void {
    // Set before opening, because `draw` chooses the text by it.
    this.event = event;
    this.openMe();
  }

  protected openMan(): void {
    SysRef.chapionshipManager.openMe();
  }

  override initPanel(): void {
    const { listItems, btnCancel, btnGo } = this.view;
    // The first row holds the champion's prize; an empty table leaves the list empty.
    listItems.array = this.prizes.all[0]?.rwd ?? [];
    btnCancel.on('tap', this, this.closeMe);
    this.countdown.timerListener = (left, text) => {
      btnCancel.title.text = text;
      if (!left) this.closeMe();
    };
    btnGo.on('tap', this, () => {
      this.closeMe();
      this.openMan();
    });
  }

  override draw(): void {
    const { opened, goesOn } = this.texts;
    // `ET_OPEN` gives text 1399; any other event, such as `ET_GUESS`, gives 1400.
    this.view.labTip.text = StrTools.toStr(this.event === ChapionEvent.ET_OPEN ? opened : goesOn);
  }

  override afterOpen(): void {
    this.countdown.startCount(STAYS);
  }

  override afterClose(): void {
    // Without this the countdown would run on after a tap has closed the window.
    this.countdown.stopCount();
  }
}
