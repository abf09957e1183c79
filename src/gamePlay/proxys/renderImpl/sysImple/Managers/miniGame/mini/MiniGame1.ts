import { clock, loader, type Point, Shape, type Touch } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { mini1UI } from '#ui/mini1UI';
import type { MiniGameTpl } from '../tpl/MiniGameTpl.ts';
import { MiniGamePar, pictureOf } from './MiniGamePar.ts';

/** How far above the picture the stroke begins, and how far beside its middle it may end. */
const OFFVALUE = 50;
const OFFX = 30;
const LINE = { length: 500, width: 4, color: '#000000' };
/** The finger begins and ends so far beyond the picture. */
const SWING = 100;
/** From the middle of a button to its edge. */
const BUTTON = { x: 39, y: 38 };
const SHOWN_FRAMES = 30;
/** A finger that moves less has only tapped. */
const SLACK = 10;

/** Cutting: one stroke down through the middle of the picture. */
export class MiniGame1 extends MiniGamePar<mini1UI> {
  private readonly line = new Shape();
  /** Where the finger has begun to cut. */
  private start?: Point;

  constructor() {
    super(mini1UI);
  }

  override initPanel(): void {
    super.initPanel();
    const { view } = this;
    view.boxLine.addChild(this.line);
    view.on('press', this, this.startStroke);
    view.on('move', this, this.stroke);
    view.on('release', this, this.stroke);
  }

  protected override initData({ bgRes, res }: MiniGameTpl): void {
    const { imgRes, imgFinger } = this.view;
    const { x, y, width } = imgRes;
    this.start = undefined;
    imgRes.skin = pictureOf(bgRes);
    // the halves are shown for only half a second
    loader.load(pictureOf(res), { kind: 'image' });
    this.begin(imgRes.skin, () => {
      this.drawDashed({ x, y });
      imgFinger.pos(x, y - width / 2 - SWING);
      UITools.tipFinger(imgFinger, { x, y: y + width / 2 + SWING }, imgFinger);
    });
  }

  protected override hint(): void {
    SendMsgTools.message(this.row.tip);
  }

  private startStroke(touch: Touch): void {
    const { boxContent, btnRefresh, btnTip } = this.view;
    const point = boxContent.toLocal(touch);
    const { x, y } = point;
    const onButtons = x >= btnRefresh.x - BUTTON.x && x <= btnTip.x + BUTTON.x && Math.abs(y - btnTip.y) <= BUTTON.y;
    if (this._flag && !onButtons) this.start ??= point;
  }

  private stroke(touch: Touch): void {
    const { start } = this;
    const { boxContent, imgRes, btnRefresh, btnTip } = this.view;
    if (!this._flag || !start || touch.target === btnRefresh || touch.target === btnTip) return;
    const point = boxContent.toLocal(touch);
    if (Math.hypot(point.x - start.x, point.y - start.y) < SLACK) return;
    this.drawDashed(point);
    if (Math.abs(point.x - imgRes.x) > OFFX || point.y < imgRes.y + imgRes.height / 2) return;
    this._flag = false;
    this.stopTime();
    this.hideFinger();
    this.line.clear();
    imgRes.skin = pictureOf(this.row.res);
    clock.frameOnce(SHOWN_FRAMES, this, this.chaSuc);
  }

  /** From above the picture in the direction of a point, always equally long. */
  private drawDashed(towards: Point): void {
    const { x, y, width } = this.view.imgRes;
    const top = { x, y: y - width / 2 - OFFVALUE };
    const angle = Math.atan2(towards.y - top.y, towards.x - top.x);
    const end = { x: top.x + Math.cos(angle) * LINE.length, y: top.y + Math.sin(angle) * LINE.length };
    this.line.clear().dashes(top, end, LINE.color, LINE.width);
  }
}
