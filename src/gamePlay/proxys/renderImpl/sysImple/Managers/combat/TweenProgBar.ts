import { Filter, ProgressBar, stopTweens, tween } from '#engine';
import { SysRef } from '../../SysRef.ts';

const TRAIL = { ms: 500, alpha: 0.6 };
/** In the bar's own colour it would look as if that were still there. */
const WHITE = new Filter([0, 0, 0, 0, 255, 0, 0, 0, 0, 255, 0, 0, 0, 0, 255, 0, 0, 0, 1, 0]);

/** A bar that leaves a white trail of what it has just lost in a battle. */
export class TweenProgBar extends ProgressBar {
  tween = true;
  private readonly trail = this.addChildAt(new ProgressBar(), 0);

  constructor() {
    super();
    this.trail.alpha = TRAIL.alpha;
    this.trail.filters = [WHITE];
    this.trail.visible = false;
    this.on('change', this, this.changeValue);
  }

  changeValue(): void {
    const { trail, value } = this;
    trail.bar = this.bar;
    trail.inset = this.inset;
    trail.size(this.width, this.height);
    stopTweens(trail);
    if (this.tween && value < trail.value && SysRef.combatChlgManager.curField?.curRound) {
      trail.visible = true;
      tween(trail, { value }, TRAIL.ms, { onDone: () => this.catchUp() });
    } else this.catchUp();
  }

  private catchUp(): void {
    this.trail.value = this.value;
    this.trail.visible = false;
  }
}
