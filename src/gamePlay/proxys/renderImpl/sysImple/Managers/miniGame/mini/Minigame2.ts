/*
 * Lets a tool be dragged over a layer and wins the stage when almost none of it is left. Two
 * records of the layer change together: Cover counts the pixels that remain, while the holes shape
 * shows what is gone. Both start afresh with each stage, the count only after the layer's picture
 * has loaded.
 */
import { loader, readPixels, Shape } from '#engine';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { mini2UI } from '#ui/mini2UI';
import type { MiniGameTpl } from '../tpl/MiniGameTpl.ts';
import { Cover } from './Cover.ts';
import { MiniGamePar, pictureOf } from './MiniGamePar.ts';

/** What the tool takes away, from its upper left corner. */
const BLADE = { width: 100, height: 50 };
/** Fewer pixels than these count as clean. */
const CRUMBS = 15;

/** Erasing: a tool is dragged over a layer until nothing is left of it. */
export class Minigame2 extends MiniGamePar<mini2UI> {
  private readonly holes = new Shape();
  private cover?: Cover;

  constructor() {
    super(mini2UI);
  }

  override initPanel(): void {
    super.initPanel();
    const { imgHuzi, imgRazor, boxContent } = this.view;
    this.holes.blend = 'erase';
    imgHuzi.addChild(this.holes);
    imgRazor.on('drag', this, this.erase);
    imgRazor.on('press', this, () => {
      this.hideFinger();
      const [width, height] = [boxContent.width - imgRazor.width, boxContent.height - imgRazor.height];
      imgRazor.startDrag({ bounds: { x: 0, y: 0, width, height } });
    });
  }

  protected override initData({ res, bgRes, pos }: MiniGameTpl): void {
    const { imgRole, imgHuzi, imgRazor } = this.view;
    const [layer = '', tool = ''] = res.split('|').map(pictureOf);
    imgRole.skin = pictureOf(bgRes);
    imgRazor.stopDrag();
    imgRazor.skin = tool;
    imgRazor.pos(pos[1]!.type, pos[1]!.value);
    imgHuzi.pos(pos[0]!.type, pos[0]!.value);
    this.holes.clear();
    // Caching stays off while the picture changes, and comes back once the new one is loaded.
    imgHuzi.cached = false;
    imgHuzi.skin = layer;
    this.begin(layer, () => {
      // The texture has to be set before the size and the pixels are read from it for the count.
      imgHuzi.texture = loader.get(layer) ?? null;
      this.cover = new Cover(imgHuzi.width, imgHuzi.height, readPixels(imgHuzi));
      // the holes go through this picture alone, not through what lies behind it
      imgHuzi.cached = true;
      this.hint();
    });
  }

  protected override hint(): void {
    const { imgFinger, imgHuzi } = this.view;
    const { type: x, value: y } = this.row.pos[1]!;
    this.hideFinger();
    imgFinger.pos(x + BLADE.width / 2, y + BLADE.height);
    const middle = { x: imgHuzi.x + imgHuzi.width / 2, y: imgHuzi.y + imgHuzi.height / 2 };
    UITools.tipFinger(imgFinger, middle, imgFinger);
  }

  private erase(): void {
    const { imgHuzi, imgRazor } = this.view;
    // In the layer's own coordinates: a tool at 130, 80 over a layer at 100, 60 cuts at 30, 20.
    // Cover uses these as array indexes, so fractions would turn its count into NaN.
    const hole = [
      Math.round(imgRazor.x - imgHuzi.x),
      Math.round(imgRazor.y - imgHuzi.y),
      BLADE.width,
      BLADE.height,
    ] as const;
    // The flag is set only after loading, so a drag before that never reaches a missing cover.
    // Where nothing was left to erase, no hole is drawn.
    if (!this._flag || !this.cover!.erase(...hole)) return;
    this.holes.rect(...hole, '#000000');
    imgHuzi.redraw();
    if (this.cover!.left >= CRUMBS) return;
    imgRazor.stopDrag();
    this.chaSuc();
  }
}
