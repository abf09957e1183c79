import { Image, List, type Point, type Rect, Shape, Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { ScaleButton } from '#game/kyr/render/sysTools/comp/ScaleButton';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../SysRef.ts';
import { SpeakBubble } from '../campaign/SpeakBubble.ts';
import { LittleFairy } from './LittleFairy.ts';

const DARK = { color: '#18171b', alpha: 0.7 };
/** The light reaches so far beyond its target, and is never smaller than its picture. */
const FLARE = { reach: 1.7, least: 200 };
/** What the hand gets of it. */
const HAND_LIGHT = 260;
const BUBBLE = { width: 655, height: 132, grid: '48,47,30,249', color: '#bebebe', padding: [10, 40, 10, 170] } as const;
const FACE = { skin: 'icon/2504.png', x: 36, y: 15, size: 102, ring: 4 };
/** Between the bubble and its target; below that the hand needs room. */
const GAP = { above: 16, below: 110 };
/** What a button costs, or what a list is headed, is a row no higher than this, and no farther above it. */
const CAPTION = { height: 60, gap: 24 };
const SKIP = { width: 132, height: 68 };
/** At the right edge, or else at the left one: there it keeps clear of a bubble that hangs below its target. */
const SKIP_TOP = { right: 128, left: 104 };
/** Between it and a bubble. */
const SKIP_GAP = 8;
/** The speech panel may be opened after the button has come. */
const IN_FRONT = 1;

const picture = (name: string) => getFullResUrl('uiACBase', name);

/** What the steps of the tutorial lay on the tips layer: the shield with its hole, the bubble, the button that skips. */
export class GuideOverlay {
  private static me?: GuideOverlay;

  private readonly dark = new Sprite();
  private readonly night = this.dark.addChild(new Shape());
  private readonly flare = this.dark.addChild(new Image());
  private readonly handFlare = this.dark.addChild(new Image());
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
    const { dark, skipBtn, face } = this;
    Object.assign(dark, { alpha: DARK.alpha, mouseEnabled: false, cached: true });
    for (const flare of [this.flare, this.handFlare]) {
      Object.assign(flare, { skin: picture('img_guideFlare.png'), blend: 'erase', anchorX: 0.5, anchorY: 0.5 });
    }
    this.handFlare.size(HAND_LIGHT, HAND_LIGHT);
    for (const part of this.parts) Object.assign(part, { name: 'guideShield', mouseEnabled: true, meant: 'overlap' });
    Object.assign(skipBtn, { name: 'btnSkipGuide', meant: 'overlap', top: SKIP_TOP.right, right: 0 });
    skipBtn.zOrder = IN_FRONT;
    skipBtn.on('tap', this, () => SysRef.guideManager.checkQuit());
    Object.assign(face, { skin: FACE.skin, round: true }).size(FACE.size, FACE.size).pos(FACE.x, FACE.y);
    const ring = face.addChild(Object.assign(new Image(), { skin: picture('head-plain.png') }));
    ring.size(FACE.size + 2 * FACE.ring, FACE.size + 2 * FACE.ring).pos(-FACE.ring, -FACE.ring);
  }

  get isShielding(): boolean {
    return this.parts.some(({ parent }) => parent);
  }

  showSkipBtn(): void {
    // the first lesson is made ready before the atlas with this picture has come
    this.skipBtn.skin = picture('sbtn_tiaoguo.png');
    KYRRender.myTips.addChild(this.skipBtn).visible = true;
  }

  showBubble(words: string, y = 0): void {
    this.removeBubble();
    this.bb = SpeakBubble.getBubble('img_jqqipao.png', BUBBLE.width, 0, 0, BUBBLE.grid, BUBBLE.height, BUBBLE.color);
    this.bb.autoClose = false;
    this.bb.padding = BUBBLE.padding;
    this.bb.addChild(this.face);
    this.bb.showBubble(words, KYRRender.myTips, (KYRRender.myTips.width - BUBBLE.width) / 2, y);
  }

  /**
   * Keeps the bubble beside what is marked, and the shield around it; the dark spares the hand, too. What a button in a window
   * is about stands above it, and stays in sight.
   */
  update2TargetPos(targets: readonly Sprite[], shielded: boolean, inWindow = false): void {
    const area = areaOf(targets);
    const { bb } = this;
    if (bb) {
      // it hangs from its lower edge
      const above = Math.min(...targets.map(topWithCaption)) - GAP.above;
      const below = area.y + area.height + GAP.below + bb.height;
      const hangsBelow = above <= bb.height || (inWindow && below <= KYRRender.myTips.height);
      bb.y = hangsBelow ? below : above;
      bb.visible = true;
    }
    this.placeSkipBtn(area);
    this.skipBtn.visible = true;
    if (shielded) this.layShield(area, LittleFairy.getMe().restsAt(KYRRender.myTips));
  }

  /** Until the next `update2TargetPos`. */
  stepAside(): void {
    if (this.bb) this.bb.visible = false;
    this.skipBtn.visible = false;
    for (const piece of [this.dark, ...this.parts]) piece.removeSelf();
  }

  /** Takes all taps, without being seen. */
  forceShieldBlock(): void {
    const layer = KYRRender.myTips;
    layer.addChild(this.parts[3]).pos(0, 0).size(layer.width, layer.height);
  }

  checkRemoveShield(): void {
    this.placeSkipBtn();
    for (const piece of [this.dark, ...this.parts, this.skipBtn]) piece.removeSelf();
  }

  clear(): void {
    this.checkRemoveShield();
    this.removeBubble();
  }

  /** Whoever taps where the hand points mustn't skip, and whoever reads must see all words: it goes where neither is. */
  private placeSkipBtn(target?: Rect): void {
    const right = KYRRender.myTips.width - SKIP.width;
    const taken = target ? [{ ...target, height: target.height + GAP.below }] : [];
    const places = [
      { x: right, y: SKIP_TOP.right },
      { x: 0, y: SKIP_TOP.left },
    ];
    if (target && this.bb) {
      const { x, y, width, height } = this.bb;
      const [above, below] = [y - height - SKIP_GAP - SKIP.height, y + SKIP_GAP];
      taken.push({ x, y: y - height, width, height });
      const beyond = target.y + target.height + GAP.below;
      for (const top of [below, above, beyond]) places.push({ x: right, y: top }, { x: 0, y: top });
    }
    const isFree = (place: Point) => place.y >= 0 && !taken.some((one) => meet(one, { ...place, ...SKIP }));
    const { x, y } = places.find(isFree) ?? places[0]!;
    const place = x ? { left: undefined, right: 0, top: y } : { left: 0, right: undefined, top: y };
    if (this.skipBtn.left !== place.left || this.skipBtn.top !== y) Object.assign(this.skipBtn, place);
  }

  private removeBubble(): void {
    this.face.removeSelf();
    if (this.bb) this.bb.visible = true;
    this.bb?.terminate();
    this.bb = undefined;
  }

  private layShield({ x, y, width, height }: Rect, hand: Point): void {
    const layer = KYRRender.myTips;
    const { dark, night, flare, handFlare, parts } = this;
    const [top, bottom, left, right] = parts;
    if (!dark.parent) for (const piece of [...parts, dark]) layer.addChildAt(piece, 0);
    top.pos(0, 0).size(layer.width, Math.max(0, y));
    bottom.pos(0, y + height).size(layer.width, Math.max(0, layer.height - y - height));
    left.pos(0, y).size(Math.max(0, x), height);
    right.pos(x + width, y).size(Math.max(0, layer.width - x - width), height);

    const drawnFor = [x, y, width, height, layer.height, Math.round(hand.x), Math.round(hand.y)].join();
    if (drawnFor === this.drawnFor) return;
    this.drawnFor = drawnFor;
    night.clear();
    night.rect(0, 0, layer.width, layer.height, DARK.color);
    flare.size(Math.max(FLARE.least, width * FLARE.reach), Math.max(FLARE.least, height * FLARE.reach));
    flare.pos(x + width / 2, y + height / 2);
    handFlare.pos(hand.x, hand.y);
    dark.redraw();
  }
}

/** Where a control begins together with the price or the heading above it, which a bubble leaves in sight. */
function topWithCaption(control: Sprite): number {
  const { y } = areaOf([control]);
  const beside = [control, listAround(control)].flatMap((one) => one?.parent?.children ?? []);
  const captions = beside.filter(({ visible, height }) => visible && height > 0 && height <= CAPTION.height);
  const tops = captions.map((one) => areaOf([one])).filter((one) => isJustAbove(one, y));
  return Math.min(y, ...tops.map((one) => one.y));
}

const listAround = ({ parent }: Sprite): Sprite | null =>
  parent instanceof List || !parent ? parent : listAround(parent);

const isJustAbove = ({ y, height }: Rect, edge: number): boolean =>
  y + height <= edge && y + height >= edge - CAPTION.gap;

const meet = (a: Rect, b: Rect): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

/** What controls cover of the tips layer. */
function areaOf(controls: readonly Sprite[]): Rect {
  const corners = controls.flatMap((one) =>
    [0, 1].map((far) => one.toNode({ x: far * one.width, y: far * one.height }, KYRRender.myTips)),
  );
  const [xs, ys] = [corners.map(({ x }) => Math.floor(x)), corners.map(({ y }) => Math.floor(y))];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
}
