import { Image, type Rect, Shape, Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../SysRef.ts';
import { SpeakBubble } from '../campaign/SpeakBubble.ts';

const DARK = { color: '#18171b', alpha: 0.7 };
/** The light reaches so far beyond its target, and is never smaller than its picture. */
const FLARE = { reach: 1.7, least: 200 };
const BUBBLE = { width: 655, height: 132, grid: '48,47,30,249', color: '#bebebe', padding: [10, 40, 10, 170] } as const;
const FACE = { skin: 'icon/2504.png', x: 34, y: 12, size: 108 };
/** Between the bubble and its target; below that the hand needs room. */
const GAP = { above: 16, below: 110 };
const SKIP_TOP = 128;
/** The speech panel may be opened after the button has come. */
const IN_FRONT = 1;

const picture = (name: string) => getFullResUrl('uiACBase', name);

/** What the steps of the tutorial lay on the tips layer: the shield with its hole, the bubble, the button that skips. */
export class GuideOverlay {
  private static me?: GuideOverlay;

  private readonly dark = new Sprite();
  private readonly night = this.dark.addChild(new Shape());
  private readonly flare = this.dark.addChild(new Image());
  /** They take the taps above, below, left and right of the hole. */
  private readonly parts = [new Sprite(), new Sprite(), new Sprite(), new Sprite()] as const;
  /** What the dark was last drawn for. */
  private drawnFor = '';
  private readonly skipBtn = new ScaleButton();
  private readonly face = new Image();
  private bb?: SpeakBubble;

  static getMe(): GuideOverlay {
    GuideOverlay.me ??= new GuideOverlay();
    return GuideOverlay.me;
  }

  private constructor() {
    const { dark, flare, skipBtn, face } = this;
    Object.assign(dark, { alpha: DARK.alpha, mouseEnabled: false, cached: true });
    Object.assign(flare, { skin: picture('img_guideFlare.png'), blend: 'erase', anchorX: 0.5, anchorY: 0.5 });
    for (const part of this.parts) Object.assign(part, { name: 'guideShield', mouseEnabled: true });
    Object.assign(skipBtn, { name: 'btnSkipGuide', skin: picture('sbtn_tiaoguo.png'), top: SKIP_TOP, right: 0 });
    skipBtn.zOrder = IN_FRONT;
    skipBtn.on('tap', this, () => SysRef.guideManager.checkQuit());
    Object.assign(face, { skin: FACE.skin, round: true }).size(FACE.size, FACE.size).pos(FACE.x, FACE.y);
  }

  get isShielding(): boolean {
    return this.parts.some(({ parent }) => parent);
  }

  showSkipBtn(): void {
    KYRRender.myTips.addChild(this.skipBtn);
  }

  showBubble(words: string, y = 0): void {
    this.removeBubble();
    this.bb = SpeakBubble.getBubble('img_jqqipao.png', BUBBLE.width, 0, 0, BUBBLE.grid, BUBBLE.height, BUBBLE.color);
    this.bb.autoClose = false;
    this.bb.padding = BUBBLE.padding;
    this.bb.addChild(this.face);
    this.bb.showBubble(words, KYRRender.myTips, (KYRRender.myTips.width - BUBBLE.width) / 2, y);
  }

  /** Keeps the bubble beside what is marked, and the shield around it. */
  update2TargetPos(targets: readonly Sprite[], shielded: boolean): void {
    const area = areaOf(targets);
    const { bb } = this;
    if (bb) {
      // it hangs from its lower edge
      const above = area.y - GAP.above;
      bb.y = above > bb.height ? above : area.y + area.height + GAP.below + bb.height;
      bb.visible = true;
    }
    if (shielded) this.layShield(area);
  }

  /** Until the next `update2TargetPos`. */
  stepAside(): void {
    if (this.bb) this.bb.visible = false;
    for (const piece of [this.dark, ...this.parts]) piece.removeSelf();
  }

  /** Takes all taps, without being seen. */
  forceShieldBlock(): void {
    const layer = KYRRender.myTips;
    layer.addChild(this.parts[3]).pos(0, 0).size(layer.width, layer.height);
  }

  checkRemoveShield(): void {
    for (const piece of [this.dark, ...this.parts, this.skipBtn]) piece.removeSelf();
  }

  clear(): void {
    this.checkRemoveShield();
    this.removeBubble();
  }

  private removeBubble(): void {
    this.face.removeSelf();
    if (this.bb) this.bb.visible = true;
    this.bb?.terminate();
    this.bb = undefined;
  }

  private layShield({ x, y, width, height }: Rect): void {
    const layer = KYRRender.myTips;
    const { dark, night, flare, parts } = this;
    const [top, bottom, left, right] = parts;
    if (!dark.parent) for (const piece of [...parts, dark]) layer.addChildAt(piece, 0);
    top.pos(0, 0).size(layer.width, Math.max(0, y));
    bottom.pos(0, y + height).size(layer.width, Math.max(0, layer.height - y - height));
    left.pos(0, y).size(Math.max(0, x), height);
    right.pos(x + width, y).size(Math.max(0, layer.width - x - width), height);

    const drawnFor = [x, y, width, height, layer.height].join();
    if (drawnFor === this.drawnFor) return;
    this.drawnFor = drawnFor;
    night.clear();
    night.rect(0, 0, layer.width, layer.height, DARK.color);
    flare.size(Math.max(FLARE.least, width * FLARE.reach), Math.max(FLARE.least, height * FLARE.reach));
    flare.pos(x + width / 2, y + height / 2);
    dark.redraw();
  }
}

/** What controls cover of the tips layer. */
function areaOf(controls: readonly Sprite[]): Rect {
  const corners = controls.flatMap((one) =>
    [0, 1].map((far) => one.toNode({ x: far * one.width, y: far * one.height }, KYRRender.myTips)),
  );
  const [xs, ys] = [corners.map(({ x }) => Math.floor(x)), corners.map(({ y }) => Math.floor(y))];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
}
