import { type Box, clock, createView, type Label, Sprite, stopTweens, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';

/** How long a text stands, fades, and how soon the next one may follow, in ms. */
const STAY = 1600;
const FADE = 350;
const PACE = 200;
/** More at once would cover the screen. */
const MOST = 6;
/** How far apart they are, and how high above the foot of the screen the lowest begins. */
const ROW = 52;
const FOOT = 625;

interface Message {
  text: string;
  colour: string;
}

/** Short texts that appear above everything, one after the other, rise and fade. */
export class FloatingTexts {
  private readonly box = new Sprite();
  private readonly waiting: Message[] = [];
  /** The latest last. */
  private bars: Box[] = [];

  constructor() {
    Object.assign(this.box, { name: 'boxMsgText', mouseEnabled: false, centerX: 0, bottom: FOOT });
    this.box.size(0, 1);
    KYRRender.myAlert.addChild(this.box);
  }

  add(message: Message): void {
    this.waiting.push(message);
    if (!clock.has(this, this.next)) this.next();
  }

  private next(): void {
    const message = this.waiting.shift();
    if (!message) return;
    if (this.bars.length >= MOST) this.fadeOut(this.bars[0]!);
    for (const [i, bar] of this.bars.entries())
      tween(bar, { y: (i - this.bars.length) * ROW }, PACE, { replace: true });
    this.show(message);
    clock.once(PACE, this, this.next);
  }

  private show({ text, colour }: Message): void {
    const bar = createView<Box>('sysMsgText');
    const label = bar.getChild<Label>('text')!;
    label.text = text;
    label.color = colour;
    this.box.addChild(bar);
    this.bars.push(bar);
    clock.once(STAY, bar, () => this.fadeOut(bar));
  }

  private fadeOut(bar: Box): void {
    this.bars = this.bars.filter((one) => one !== bar);
    clock.cancelAll(bar);
    stopTweens(bar);
    tween(bar, { alpha: 0, y: bar.y - ROW / 2 }, FADE, { onDone: () => bar.destroy() });
  }
}
