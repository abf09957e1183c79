import { clock, pointer, stopTweens, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { dailyTask1UI } from '#ui/dailyTask1UI';
import { SysRef } from '../../SysRef.ts';
import { UpStarSucPanel } from '../card/UpStarSucPanel.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { TaskType } from './DailyTaskCmd.ts';
import type { Task } from './taskRules.ts';

const TOP = 320;
/** In ms. */
const SLIDE = 250;
const STAY = 2000;
/** Whoever taps sooner than this was on his way to what it has covered. */
const NOTICED = 400;
/** After so long it has been read. */
const READ = 1000;
/** Whoever has paused for so long isn't about to tap what it will cover, and what he has asked for has come. */
const REST = 2000;
const HESITATION = 500;
const HEADINGS: Record<number, number> = {
  [TaskType.DAILY_TASK]: 1370,
  [TaskType.WEEK]: 1371,
  [TaskType.ACHIEVEMENT]: 1372,
};

/** Says from the left edge that a task has been completed, one after the other. */
export class TaskNotices {
  private readonly waiting: Task[] = [];
  private view?: dailyTask1UI;
  /** When it came, on the frame clock. */
  private since = 0;
  private readonly tapped: (task: Task) => void;

  constructor(tapped: (task: Task) => void) {
    this.tapped = tapped;
  }

  add(tasks: readonly Task[]): void {
    this.waiting.push(...tasks);
    if (tasks.length && !this.view?.parent) this.hesitate();
  }

  private hesitate(): void {
    clock.once(HESITATION, this, this.showNext);
  }

  clear(): void {
    this.waiting.length = 0;
    this.takeAway();
  }

  private takeAway(): void {
    clock.cancelAll(this);
    if (!this.view) return;
    stopTweens(this.view);
    this.view.removeSelf();
  }

  private showNext(): void {
    this.takeAway();
    // a new star has its headline here
    if (clock.now - pointer.pressedAt < REST || UpStarSucPanel.getMe().isOpenOrComing) {
      this.hesitate();
      return;
    }
    // nobody should know before the end how his battle ends
    if (!this.waiting.length || SysRef.combatChlgManager.keepsWaiting(this, this.showNext)) return;
    // what completes a task often gives something too, and a notice would lie on the headline of that
    if (ItemGetPanel.getMe().keepsWaiting(this, this.hesitate)) return;
    const task = this.waiting[0]!;
    this.view ??= new dailyTask1UI();
    const { view } = this;
    view.offAll(this);
    view.on('tap', this, () => this.tapped(task));
    view.labType.text = StrTools.toStr(HEADINGS[task.type]!);
    view.labDesc.text = task.tpl.name;
    view.pos(-view.width, TOP);
    KYRRender.myTips.addChild(view);
    this.since = clock.now;
    tween(view, { x: 0 }, SLIDE);
    clock.once(SLIDE + READ, this, this.forget);
    clock.once(SLIDE + STAY, this, this.slideOut);
    this.watch();
    clock.frameLoop(1, this, this.watch);
  }

  private watch(): void {
    this.checkInput();
    // a draw ends only now: the notice would lie on its gains, and comes after them if it hasn't been read
    if (ItemGetPanel.getMe().isUnread) this.showNext();
  }

  /**
   * While it slides, and until he has noticed it, a tap was meant for what lies beneath. So it is in the tutorial, above whose
   * shield it stands: the window would cover what a step points at.
   */
  private checkInput(): void {
    const isNoticed = clock.now - this.since >= SLIDE + NOTICED;
    this.view!.mouseEnabled = isNoticed && this.view!.x === 0 && !SysRef.guideManager.running;
  }

  private forget(): void {
    this.waiting.shift();
  }

  private slideOut(): void {
    tween(this.view!, { x: -this.view!.width }, SLIDE, { onDone: () => this.showNext() });
  }
}
