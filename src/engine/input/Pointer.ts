import type { Sprite } from '../display/Sprite.ts';
import { clock } from '../time/clocks.ts';
import { Drag, type DragOptions } from './Drag.ts';
import { BESIDE, type Finger, Glance, type Weight } from './Glance.ts';
import { hitTest, isMarked, isReachable } from './hitTest.ts';
import { SLACK, Swipe } from './Swipe.ts';
import { Touch } from './Touch.ts';

const HOLD = 600;
const WEIGHTS: readonly Weight[] = ['light', 'chosen', 'heavy'];

/**
 * The mouse or the finger. The browser's events drive it, and tests do:
 *
 *     pointer.press(100, 200);
 *     pointer.release(100, 200);
 *
 * A tap is heard if what it hits was on the screen when the finger came down. Whether the player also means what that costs is
 * asked by whoever spends: see `Glance`.
 */
export class Pointer {
  /** Where it was last, on the stage. */
  x = 0;
  y = 0;
  /** What the player has tapped, while that is being heard. */
  tapped?: Sprite;
  /** How much he means it, while a tap or a hold is being heard. */
  weight: Weight = 'heavy';
  /** The tap that is being heard would have cost something that he didn't mean: nothing comes of it, and no window closes for it. */
  inVain = false;
  /** When a finger last came down, on the frame clock. */
  pressedAt = Number.NEGATIVE_INFINITY;
  /** Since the finger has gone further than a thumb rolls, and until the next one comes down. */
  swipe?: Swipe;
  /** The root of all that it can hit. */
  root!: Sprite;

  /** The node under it, and those above that one. */
  private under: Sprite[] = [];
  private finger?: Finger;
  private mayTap = false;
  private drag?: Drag;
  private readonly glance = new Glance();

  /** A finger lies on the screen. */
  get isDown(): boolean {
    return this.finger !== undefined;
  }

  /** The finger does something. One that has long lain there without a move doesn't, such as the hand that holds the phone. */
  get isBusy(): boolean {
    return this.finger !== undefined && (this.swipe !== undefined || clock.now - this.finger.time < HOLD);
  }

  /** `time` is when the finger came down, on the frame clock: on a weak phone we hear of it late. */
  press(x: number, y: number, time = clock.now): void {
    this.goTo(x, y);
    const target = this.under[0]!;
    const finger = { x, y, time, target };
    this.glance.press(finger);
    this.pressedAt = time;
    this.swipe = undefined;
    if (this.root.mouseEnabled === false) return;
    this.finger = finger;
    this.mayTap = true;
    const touch = this.touch(target);
    touch.late = Math.max(0, time - clock.now);
    clock.once(HOLD + touch.late, this, this.hold);
    rise('press', touch);
  }

  move(x: number, y: number, time = clock.now): void {
    this.goTo(x, y);
    if (this.finger) this.follow(this.finger, time);
    if (this.root.mouseEnabled !== false) this.send('move', this.under[0]!);
  }

  release(x: number, y: number, time = clock.now): void {
    this.goTo(x, y);
    const { finger } = this;
    this.swipe?.end(time);
    clock.cancel(this, this.hold);
    this.finger = undefined;
    // who heard the press hears the release, even when all input was switched off meanwhile
    if (finger || this.root.mouseEnabled !== false) this.send('release', this.under[0]!);
    this.endDrag();
    if (finger && this.mayTap && this.isOn(finger) && isReachable(finger.target)) this.tap(finger);
  }

  /**
   * Whether the finger still means what it has pressed: also where that has given way to something else of its window meanwhile,
   * but not where it has swiped over a card, to scroll or just so.
   */
  private isOn({ target, x, y }: Finger): boolean {
    const under = this.under[0]!;
    const distance = Math.hypot(this.x - x, this.y - y);
    if (target === under) return distance <= BESIDE;
    return distance <= SLACK && this.windowOf(target) === this.windowOf(under);
  }

  /** What stands on a layer, which stands on the root. */
  private windowOf(node: Sprite): Sprite | undefined {
    let one: Sprite | null = node;
    while (one && one.parent?.parent !== this.root) one = one.parent;
    return one ?? node;
  }

  private tap({ target }: Finger): void {
    const weight = this.glance.look();
    if (!weight) return;
    const before = this.glance.count();
    this.tapped = target;
    this.weigh(weight, () => {
      if (!before || !isMarked(target, 'alternates')) this.send('tap', target);
      if (before % 2) this.send('doubletap', target);
    });
    this.tapped = undefined;
  }

  /** Whether he means as much by what is being heard. */
  means(weight: Weight): boolean {
    return WEIGHTS.indexOf(weight) <= WEIGHTS.indexOf(this.weight);
  }

  /** Hears something that the player has done, and means so much. */
  weigh<Heard>(weight: Weight, hear: () => Heard): Heard {
    const { weight: outer } = this;
    this.weight = weight;
    try {
      return hear();
    } finally {
      this.weight = outer;
      this.inVain = false;
    }
  }

  /** The player has looked at all that is on the screen, and at what his last tap has brought. */
  rest(): void {
    this.glance.rest();
  }

  /** Whether the player can mean this by what he does without a finger on it, as by a key. */
  hasSeen(node: Sprite): boolean {
    return this.glance.hasSeen(node);
  }

  /** A window goes, and lays bare what is beneath it. */
  bare(window: Sprite): void {
    this.glance.bare(window);
  }

  /** Something comes that this tap has asked for: until it is there, one more on the same does nothing. */
  expect(isComing: () => boolean): void {
    if (this.tapped) this.glance.expect(isComing);
  }

  /** Taps a node, or that child of it which lies in its middle, whatever lies over it: a guide does so for the player. */
  click(node: Sprite): void {
    const { x, y } = node.toGlobal({ x: node.width / 2, y: node.height / 2 });
    const within = node.toParent({ x: node.width / 2, y: node.height / 2 });
    const target = hitTest(node, within.x, within.y) ?? node;
    for (const type of ['press', 'release', 'tap']) rise(type, new Touch(target, x, y));
  }

  /** It left the window, or the finger was lifted. */
  leave(): void {
    this.enter([]);
  }

  /** `distance` is how far it was turned, downwards. */
  wheel(x: number, y: number, distance: number): void {
    this.goTo(x, y);
    if (this.root.mouseEnabled === false) return;
    const touch = this.touch(this.under[0]!);
    touch.wheel = distance;
    rise('wheel', touch);
  }

  /** The press that goes on will be no tap and no hold: it turned out to be a swipe. */
  cancelTap(): void {
    this.mayTap = false;
    clock.cancel(this, this.hold);
  }

  /** @internal */
  startDrag(node: Sprite, options: DragOptions): void {
    if (!this.finger) return;
    this.endDrag();
    this.drag = new Drag(node, options);
  }

  /** @internal */
  stopDrag(node: Sprite): void {
    if (this.drag?.node === node) this.endDrag();
  }

  /** @internal Once a frame: what is no longer there or was switched off has lost the pointer. */
  update(): void {
    this.glance.update();
    if (this.under.some((one) => !isReachable(one))) this.goTo(this.x, this.y);
    if (this.finger && !isReachable(this.finger.target)) this.cancelTap();
  }

  private follow(finger: Finger, time: number): void {
    const { x, y, drag } = this;
    if (this.swipe) this.swipe.goTo({ x, y, time });
    else if (Math.hypot(x - finger.x, y - finger.y) > SLACK) this.swipe = new Swipe(finger, { x, y, time });
    else return;
    clock.cancel(this, this.hold);
    if (!drag) return;
    this.cancelTap();
    drag.follow(this.touch(drag.node), this.swipe);
  }

  private endDrag(): void {
    const { drag } = this;
    this.drag = undefined;
    drag?.end(this.touch(drag.node));
  }

  private hold(): void {
    const { finger } = this;
    if (!finger || !isReachable(finger.target)) return;
    const weight = this.glance.look();
    // whoever acts on a hold doesn't want the tap as well
    if (weight && this.weigh(weight, () => this.send('hold', finger.target))) this.mayTap = false;
  }

  private goTo(x: number, y: number): void {
    this.x = x;
    this.y = y;
    const path: Sprite[] = [];
    let node: Sprite | null = hitTest(this.root, x, y) ?? this.root;
    for (; node; node = node.parent) path.push(node);
    this.enter(path);
  }

  private enter(path: Sprite[]): void {
    const before = this.under;
    this.under = path;
    for (const one of before) if (!path.includes(one)) one.emit('out', this.touch(one));
    for (const one of path) if (!before.includes(one)) one.emit('over', this.touch(one));
  }

  private touch(target: Sprite): Touch {
    return new Touch(target, this.x, this.y);
  }

  private send(type: string, target: Sprite): boolean {
    return rise(type, this.touch(target));
  }
}

/** Calls the target's listeners and those of all above it, until one stops it. Tells whether anyone listened. */
function rise(type: string, touch: Touch): boolean {
  // the way up as it is now: a listener may move or remove the node
  const path: Sprite[] = [];
  for (let node: Sprite | null = touch.target; node; node = node.parent) path.push(node);
  let heard = false;
  for (const node of path) {
    touch.current = node;
    if (node.emit(type, touch)) heard = true;
    if (touch.stopped) break;
  }
  return heard;
}

export const pointer = new Pointer();
