import { clock, createView, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { dianbingzi3UI } from '#ui/dianbingzi3UI';
import { TipsBase } from '../../Others/TipsBase.ts';
import type { Segment } from './GuysEvent.ts';

const BARS = ['img_ys1.png', 'img_ys2.png', 'img_ys3.png'];
/** The arrow rests so long at first, takes as long for each way, and shows the choice for twice that. */
const SWEEP_T = 500;

/** The roulette: an arrow sweeps over a bar of prizes until a tap stops it. */
export class GuyRotteTip extends TipsBase<dianbingzi3UI, { rottes: Segment[]; chosen(choice: Segment): void }> {
  private sweeping = false;

  constructor() {
    super(dianbingzi3UI, { atlas: 'dianbing.json', layer: 'myTips', fixUI: true });
  }

  override renderInfo(): void {
    const { imgBg, imgArrow } = this.view;
    const { rottes } = this._info;
    const sum = rottes.reduce((all, { val2 }) => all + val2, 0);
    for (const former of [...imgBg.children]) former.destroy();
    let x = 0;
    for (const [i, { val2, desc }] of rottes.entries()) {
      const box = imgBg.addChild(createView('GuysRotteBox'));
      box.pos(x, 0);
      box.width = (val2 / sum) * imgBg.width;
      box.dataSource = { desc, bar: getFullResUrl('uiAtlasClip', 'dianbing', BARS[i % BARS.length]) };
      x += box.width;
    }
    imgArrow.x = imgBg.x;
    clock.once(SWEEP_T, this, this.sweep, true);
  }

  override mouse_click(): void {
    if (!this.sweeping) return;
    const { imgBg, imgArrow } = this.view;
    const { rottes, chosen } = this._info;
    this.halt();
    // -1 where rounding has left the last edge a hair short
    const index = imgBg.children.findIndex(({ x, width }) => imgBg.x + x + width >= imgArrow.x);
    clock.once(2 * SWEEP_T, this, () => {
      this.closeMe();
      chosen(rottes.at(index)!);
    });
  }

  override afterClose(): void {
    this.halt();
  }

  private sweep(rightwards: boolean): void {
    const { imgBg, imgArrow } = this.view;
    this.sweeping = true;
    tween(imgArrow, { x: imgBg.x + (rightwards ? imgBg.width : 0) }, SWEEP_T, {
      onDone: () => this.sweep(!rightwards),
    });
  }

  private halt(): void {
    this.sweeping = false;
    clock.cancelAll(this);
    stopTweens(this.view.imgArrow);
  }
}
