import type { Sprite } from '../display/Sprite.ts';
import { stage } from '../display/Stage.ts';
import { pointer } from '../input/Pointer.ts';
import type { Touch } from '../input/Touch.ts';
import { ease } from '../time/ease.ts';
import { stopTweens, tween } from '../time/tween.ts';
import { Slider } from './Slider.ts';

const GLIDE = 1500;
const RETURN = 300;
/** So far beyond its ends a finger never quite pulls it. */
const BEYOND = 160;
/** A finger catches what has further to glide than this, and doesn't tap it. */
const CAUGHT = 20;

/** The one that follows the finger: of nested ones, the inner one if it can go that way. */
let pulled: ScrollBar | undefined;

/**
 * Says which part of a list or panel is seen, and moves it: by its thumb, by the wheel, and by a finger anywhere on what
 * it scrolls. Without a skin it does all that unseen. Event: "change".
 */
export class ScrollBar extends Slider {
  /** Whether a finger on the content scrolls. */
  touch = true;
  /** What lies beside it is what it scrolls. */
  protected override readonly reach = 0;

  private _share = 1;
  private readonly content: Sprite;
  /** How much of a glide is done. */
  private readonly way = { share: 0 };
  /** How far it still glides. */
  private remaining = 0;
  /** Where it stood when the finger came down, and where that has left it. */
  private from = 0;
  private held = 0;

  constructor(content: Sprite) {
    super();
    this.content = content;
    this.setRange(0, 0);
    this.vertical = true;
    this.visible = false;
  }

  /** How much of the whole is seen at once: the length of the thumb. */
  get share(): number {
    return this._share;
  }
  set share(share: number) {
    this._share = share;
    this.placeThumb();
  }

  /** What can be seen at all, and what is. */
  setScroll(min: number, max: number, value: number): void {
    const could = this.max > this.min;
    this.setRange(min, max, value);
    const can = max > min;
    this.visible = can;
    if (can === could) return;
    // only what scrolls keeps taps from what lies behind it
    if (can) this.content.on('press', this, this.take).on('wheel', this, this.turn);
    else this.content.off('press', this).off('wheel', this);
  }

  /** Ends all movement where it is. */
  stop(): void {
    stopTweens(this);
    stopTweens(this.way);
    this.remaining = 0;
  }

  protected override fit(value: number): number {
    return Math.max(this.min, Math.min(this.max, value));
  }

  protected override placeThumb(): void {
    const { thumb, vertical } = this;
    if (vertical) thumb.height = Math.max(thumb.width * 2, this.height * this._share);
    else thumb.width = Math.max(thumb.height * 2, this.width * this._share);
    super.placeThumb();
  }

  private turn(touch: Touch): void {
    const before = this.value;
    this.stop();
    this.value += touch.wheel;
    if (this.value !== before) touch.stop();
  }

  private take(): void {
    if (!this.touch) return;
    if (Math.abs(this.remaining) > CAUGHT) pointer.cancelTap();
    this.stop();
    this.from = this.held = this.value;
    stage.on('move', this, this.pull);
    stage.once('release', this, this.release);
  }

  private pull(): void {
    const { swipe } = pointer;
    if (!swipe) return;
    const { x, y } = swipe.wayIn(this.content);
    const [along, across] = this.vertical ? [y, x] : [x, y];
    if (pulled !== this) {
      if (pulled || Math.abs(across) > Math.abs(along)) {
        stage.off('move', this, this.pull);
        return;
      }
      pulled = this;
      pointer.cancelTap();
    }
    // whoever has moved it meanwhile, as when rows above are gone, has moved what the finger holds
    this.from += this.value - this.held;
    this.change(this.yielding(this.from - along));
    this.held = this.value;
  }

  private release(): void {
    stage.off('move', this, this.pull);
    const { swipe } = pointer;
    if (pulled !== this || !swipe) {
      // a mere tap may have caught it beyond its end
      this.comeBack();
      return;
    }
    pulled = undefined;
    const { x, y } = swipe.glideIn(this.content, GLIDE);
    const way = this.vertical ? -y : -x;
    if (Math.abs(way) < 1 || this.fit(this.value) !== this.value) {
      this.comeBack();
      return;
    }
    const end = this.yielding(this.value + way);
    this.glide(end, GLIDE * ((end - this.value) / way), () => this.comeBack());
  }

  private comeBack(): void {
    const home = this.fit(this.value);
    if (home !== this.value) this.glide(home, RETURN);
  }

  private glide(to: number, ms: number, onDone?: () => void): void {
    const from = this.value;
    this.way.share = 0;
    tween(this.way, { share: 1 }, ms, {
      ease: ease.expoOut,
      onStep: (share) => {
        this.remaining = (to - from) * (1 - share);
        this.change(from + (to - from) * share);
      },
      onDone,
    });
  }

  /** The further beyond its ends, the harder it pulls back. */
  private yielding(value: number): number {
    const inside = this.fit(value);
    const beyond = value - inside;
    return inside + (beyond * BEYOND) / (Math.abs(beyond) + BEYOND);
  }
}
