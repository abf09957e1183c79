import { type Box, clock, createView, RichText, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { EmojiOverlay, withEmojiOf } from './cells/EmojiOverlay.ts';

/** How long the banner takes to unroll, and to roll up, in ms. */
const UNROLL = 500;
/** In pixels a ms: on a weak phone it is as quick as on any other. */
const SPEED = 0.18;
/** Between one text and the next. */
const GAP = 40;
const EMOJI = 30;

interface Entry {
  html: string;
  sort: number;
  /** What the text was made from, if that may hold moving emoji. */
  words: string;
}

/** The banner at the top of the screen. It is there for as long as texts run through it. */
export class Marquee {
  private readonly banner = createView<Box>('NoticeBanner');
  private readonly lane = this.banner.getChild<Box>('pMSg')!;
  private readonly waiting: Entry[] = [];
  /** The oldest first. */
  private readonly running: RichText[] = [];
  private open = false;

  constructor() {
    this.lane.clip = { x: 0, y: 0, width: this.lane.width, height: this.lane.height };
  }

  add(entry: Entry): void {
    this.waiting.push(entry);
    this.waiting.sort((a, b) => a.sort - b.sort);
    if (this.open) return;
    this.open = true;
    KYRRender.myTips.addChildAt(this.banner, 0);
    tween(this.banner, { scaleX: 1 }, UNROLL, { replace: true, onDone: () => clock.frameLoop(1, this, this.step) });
  }

  private step(): void {
    const { running, waiting, banner } = this;
    for (const text of running) text.x -= SPEED * clock.delta;
    if (running[0] && running[0].x + running[0].textWidth < 0) running.shift()!.destroy();
    const last = running.at(-1);
    if (waiting.length && (!last || banner.width - last.x > last.textWidth + GAP)) this.start(waiting.shift()!);
    if (!running.length) this.close();
  }

  private start({ html, words }: Entry): void {
    const text = Object.assign(new RichText(), { fontSize: 22, color: HTMLColor.NORMAL_WHITE, wrap: false });
    text.html = withEmojiOf(EMOJI, html);
    new EmojiOverlay(text).show(words);
    text.pos(this.banner.width, (this.lane.height - text.textHeight) / 2);
    this.running.push(this.lane.addChild(text));
  }

  private close(): void {
    this.open = false;
    clock.cancel(this, this.step);
    tween(this.banner, { scaleX: 0 }, UNROLL, { replace: true, onDone: () => this.banner.removeSelf() });
  }
}
