import type { ButtonState } from '#engine';
import { HomeTabUI } from '#ui/cells/HomeTabUI';

const LOOKS = { on: { color: '#ffe7a8', stroke: 4 }, off: { color: '#bebebe', stroke: 0 } };

/** A tab of the bottom bar. It shines while the player is at the place that it leads to, and from the tap that leads there. */
export class HomeTab extends HomeTabUI {
  private _lit = false;
  private shines = false;

  get lit(): boolean {
    return this._lit;
  }
  set lit(lit: boolean) {
    this._lit = lit;
    this.shine();
  }

  override get state(): ButtonState {
    return super.state;
  }
  override set state(state: ButtonState) {
    super.state = state;
    this.shine();
  }

  private shine(): void {
    const shines = this._lit || (this.state === 2 && !this.gray);
    if (shines === this.shines) return;
    this.shines = shines;
    const { icon } = this;
    icon.skin = shines ? icon.skin.replace('.png', '-on.png') : icon.skin.replace('-on.png', '.png');
    this.light.visible = shines;
    Object.assign(this.caption, shines ? LOOKS.on : LOOKS.off);
  }
}
