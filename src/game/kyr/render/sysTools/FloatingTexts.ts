import { clock, type Label, Sprite, stopTweens, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';

/** How long a text stands at least, and for each of its signs, fades, and how soon the next one may follow, in ms. */
const STAY = 1600;
const STAY_A_SIGN = 130;
const FADE = 350;
const PACE = 200;
/** More at once would cover the screen. */
const MOST = 6;
/** With more behind it a text doesn't wait for its turn: none comes long after what it tells of. */
const MOST_WAITING = 10;
/** Between two of them, and how far one rises while it fades. */
const GAP = 4;
const RISE = 26;

/** Its name, and where the latest text stands. */
type Place = Partial<Pick<Sprite, 'name' | 'centerX' | 'left' | 'bottom'>>;

const wordsOf = (bar: Sprite) => bar.getChild<Label>('text')?.text;

/** Short texts that appear above everything, one after the other, rise and fade. */
export class FloatingTexts {
  private readonly box = new Sprite();
  private readonly waiting: Sprite[] = [];
  /** The latest last. */
  private bars: Sprite[] = [];
  constructor(place: Place) {
    Object.assign(this.box, { mouseEnabled: false, ...place });
    this.box.size(0, 1);
    KYRRender.myAlert.addChild(this.box);
  }

  /** Takes a bar for good: it is destroyed when it has faded. */
  add(bar: Sprite): void {
    const latest = this.waiting.at(-1) ?? this.bars.at(-1);
    if (latest && wordsOf(bar) && wordsOf(bar) === wordsOf(latest)) {
      // what is said again stays longer instead
      if (this.bars.includes(latest)) this.stay(latest);
      bar.destroy();
      return;
    }
    this.waiting.push(bar);
    if (this.waiting.length > MOST_WAITING || !clock.has(this, this.next)) this.next();
  }

  private next(): void {
    const bar = this.waiting.shift();
    if (!bar) return;
    if (this.bars.length >= MOST) this.fadeOut(this.bars[0]!);
    let top = bar.topEdge;
    for (const one of this.bars.toReversed()) {
      top -= one.height + GAP;
      tween(one, { y: one.y + top - one.topEdge }, PACE, { replace: true });
    }
    this.bars.push(this.box.addChild(bar));
    this.stay(bar);
    clock.once(PACE, this, this.next);
  }

  private stay(bar: Sprite): void {
    clock.cancelAll(bar);
    const ms = Math.max(STAY, (wordsOf(bar)?.length ?? 0) * STAY_A_SIGN);
    clock.once(ms, bar, () => this.fadeOut(bar));
  }

  private fadeOut(bar: Sprite): void {
    this.bars = this.bars.filter((one) => one !== bar);
    clock.cancelAll(bar);
    stopTweens(bar);
    tween(bar, { alpha: 0, y: bar.y - RISE }, FADE, { onDone: () => bar.destroy() });
  }
}
