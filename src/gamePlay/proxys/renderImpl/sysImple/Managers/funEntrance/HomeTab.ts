import type { Image, Label } from '#engine';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';

const LOOKS = { on: { color: '#ffe7a8', stroke: 4 }, off: { color: '#bebebe', stroke: 0 } };

/** A tab of the bottom bar. It shines while the player is at the place that it leads to. */
export class HomeTab extends ScaleButton {
  private _lit = false;

  get lit(): boolean {
    return this._lit;
  }
  set lit(lit: boolean) {
    if (lit === this._lit) return;
    this._lit = lit;
    const icon = this.getChild<Image>('icon')!;
    icon.skin = lit ? icon.skin.replace('.png', '-on.png') : icon.skin.replace('-on.png', '.png');
    this.getChild('light')!.visible = lit;
    Object.assign(this.getChild<Label>('caption')!, lit ? LOOKS.on : LOOKS.off);
  }
}
