import { HomeTabUI } from '#ui/cells/HomeTabUI';

const LOOKS = { on: { color: '#ffe7a8', stroke: 4 }, off: { color: '#bebebe', stroke: 0 } };

/** A tab of the bottom bar. It shines while the player is at the place that it leads to. */
export class HomeTab extends HomeTabUI {
  private _lit = false;

  get lit(): boolean {
    return this._lit;
  }
  set lit(lit: boolean) {
    if (lit === this._lit) return;
    this._lit = lit;
    const { icon } = this;
    icon.skin = lit ? icon.skin.replace('.png', '-on.png') : icon.skin.replace('-on.png', '.png');
    this.light.visible = lit;
    Object.assign(this.caption, lit ? LOOKS.on : LOOKS.off);
  }
}
