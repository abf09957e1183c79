import { clock, ease, Image, type Point, Sprite, stage, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';

/** In ms: the flight to a target, and each half of a tap. */
const FLIGHT = 500;
const STROKE = 500;
const RING = { from: 0.3, to: 1.25, grow: 300, fade: 200 };
/** The hand is so much larger while it is lifted. */
const LIFTED = 1.1;
/** Where the tip of the finger is in its picture. */
const TIP = { x: 33, y: 10 };
/** The middle of the hand, from there. */
const PALM = { x: 50, y: 70 };
/** What it needs below its finger: there are often bars at the bottom, which would hide it. Without that room it lies down. */
const ROOM_BELOW = 220;
/** Then it needs more beside the finger. Without that it comes from the left. */
const ROOM_BESIDE = { upright: 60, lying: 115 };
const LYING = -60;
const IN_FRONT = 1000;

/** The hand that flies to a control, and taps on it again and again. */
export class LittleFairy extends Sprite {
  private static me?: LittleFairy;

  /** Only these move: a view that is as large as what it holds would grow with the flight. */
  private readonly goal = this.addChild(new Sprite());
  private readonly tip = this.addChild(new Sprite());
  private readonly ring = this.tip.addChild(new Image());
  private readonly hand = this.tip.addChild(new Image());

  static getMe(): LittleFairy {
    // it goes with a view that is given back while it stands there
    if (!LittleFairy.me || LittleFairy.me.destroyed) LittleFairy.me = new LittleFairy();
    return LittleFairy.me;
  }

  private constructor() {
    super();
    Object.assign(this, { mouseEnabled: false, zOrder: IN_FRONT }).size(0, 0);
    this.tip.name = 'guideHand';
    Object.assign(this.ring, { skin: getFullResUrl('uiACBase', 'img_guangquan.png'), anchorX: 0.5, anchorY: 0.5 });
    Object.assign(this.hand, { skin: getFullResUrl('uiACBase', 'img_finger.png'), pivotX: TIP.x, pivotY: TIP.y });
  }

  /** The offsets count from the middle of the target. */
  hilightTarget(layer: Sprite, target: Sprite, offX = 0, offY = 0): void {
    if (!target.displayed) return;
    this.stopMoving();
    const start = layer.toLocal(this.displayed ? this.toGlobal(this.tip) : { x: stage.width / 2, y: stage.height / 2 });
    layer.addChild(this);
    this.tip.pos(start.x, start.y);
    this.ring.alpha = 0;
    Object.assign(this.hand, this.lifted);

    // a map may be scrolling to the target meanwhile, so the flight is a share of the way to wherever that is
    const since = clock.now;
    const follow = () => {
      const share = ease.circOut(Math.min(1, (clock.now - since) / FLIGHT));
      const { x, y } = this.aimAt(target, offX, offY, layer);
      this.tip.pos(start.x + (x - start.x) * share, start.y + (y - start.y) * share);
    };
    follow();
    clock.frameLoop(1, this, follow);
    clock.once(FLIGHT, this, this.press);
  }

  /** The middle of where the hand will lie, however far it is yet. */
  restsAt(layer: Sprite): Point {
    return this.goal.toNode(PALM, layer);
  }

  stopHilightTarget(): void {
    this.stopMoving();
    this.removeSelf();
  }

  hide(): void {
    this.stopHilightTarget();
  }

  /** Gives where the finger shall tap. */
  private aimAt(target: Sprite, offX: number, offY: number, layer: Sprite): Point {
    const spot = (side: number) => ({ x: target.width / 2 + side * offX, y: target.height / 2 + offY });
    const { x, y } = target.toGlobal(spot(1));
    const lies = y + ROOM_BELOW > stage.height;
    const side = x + (lies ? ROOM_BESIDE.lying : ROOM_BESIDE.upright) > stage.width ? -1 : 1;
    const point = target.toNode(spot(side), layer);
    this.goal.pos(point.x, point.y);
    for (const one of [this.goal, this.tip]) Object.assign(one, { scaleX: side, rotation: lies ? LYING * side : 0 });
    return point;
  }

  private get lifted() {
    return { x: this.hand.width / 2, y: this.hand.height / 2, scaleX: LIFTED, scaleY: LIFTED };
  }

  private press(): void {
    tween<Sprite>(this.hand, { x: 0, y: 0, scaleX: 1, scaleY: 1 }, STROKE, { onDone: () => this.lift() });
  }

  private lift(): void {
    const { ring, hand } = this;
    Object.assign(ring, { alpha: 1, scale: RING.from });
    tween<Sprite>(ring, { scaleX: RING.to, scaleY: RING.to }, RING.grow, { ease: ease.circInOut });
    tween<Sprite>(ring, { alpha: 0 }, RING.fade, { delay: RING.grow });
    tween<Sprite>(hand, this.lifted, STROKE, { onDone: () => this.press() });
  }

  private stopMoving(): void {
    clock.cancelAll(this);
    for (const part of [this.ring, this.hand]) stopTweens(part);
  }
}
