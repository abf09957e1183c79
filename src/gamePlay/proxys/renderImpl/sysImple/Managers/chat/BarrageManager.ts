import { clock, RichText, Sprite, stage } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { EmojiOverlay, withEmojiOf } from './cells/EmojiOverlay.ts';

const COLOURS = ['#fdf5c4', '#bee9ff', '#50bc83', '#ffffff'];
const SIZE = 42;
/** Thick enough for green letters to be read over the city. */
const EDGE = { stroke: 5, strokeColor: '#000000' };
const LANE = SIZE * 1.5;
const MAX_FLYING = 15;
/** A text sets off every so many ms. */
const LAUNCH_EVERY = 1500;
/** How many speeds there are, and how far the slowest moves in a ms. */
const TOP_SPEED = 5;
const SLOWEST = 0.03;

interface Flyer {
  label: RichText;
  lane: number;
  speed: number;
}

const below = (count: number) => Math.floor(Math.random() * count);

/** Texts that fly across the middle third of the screen, from right to left. */
export class BarrageManager {
  private static me?: BarrageManager;

  private readonly root = Object.assign(new Sprite(), { zOrder: 999, visible: false, mouseEnabled: false });
  private readonly requesters = new Set<object>();
  private readonly waiting: string[] = [];
  private flying: Flyer[] = [];

  static getMe(): BarrageManager {
    BarrageManager.me ??= new BarrageManager();
    return BarrageManager.me;
  }

  private constructor() {
    stage.addChild(this.root);
  }

  /** The texts can be seen for as long as anybody wants that. */
  showByCmder(requester: object, show: boolean): void {
    if (show) this.requesters.add(requester);
    else this.requesters.delete(requester);
    this.root.visible = this.requesters.size > 0;
  }

  pushOne({ desc }: { desc: string }): void {
    if (this.isIdle) {
      clock.loop(LAUNCH_EVERY, this, this.launch);
      clock.frameLoop(1, this, this.move);
    }
    this.waiting.push(desc.replaceAll('&nbsp;', ' '));
  }

  private get isIdle(): boolean {
    return !this.waiting.length && !this.flying.length;
  }

  /** A lane is free once its last text is wholly on the screen. While none is, the next text waits. */
  private launch(): void {
    const entering = this.flying.filter(({ label }) => label.x + label.textWidth >= stage.width);
    const lanes = Array.from({ length: Math.floor(stage.height / 3 / LANE) }, (_, lane) => lane);
    const free = lanes.filter((lane) => !entering.some((flyer) => flyer.lane === lane));
    if (!this.waiting.length || !free.length || this.flying.length >= MAX_FLYING) return;
    const lane = free[below(free.length)]!;
    const words = this.waiting.shift()!;
    const color = COLOURS[below(COLOURS.length)]!;
    const label = Object.assign(new RichText(), { fontSize: SIZE, color, anchorY: 0.5, wrap: false, ...EDGE });
    label.html = withEmojiOf(SIZE, StrTools.playerText(words));
    new EmojiOverlay(label).show(words);
    this.root.addChild(label).pos(stage.width, stage.height / 3 + lane * LANE);
    this.flying.push({ label, lane, speed: 1 + below(TOP_SPEED) });
  }

  private move(): void {
    for (const { label, speed } of this.flying) {
      label.x -= speed * SLOWEST * clock.delta;
      if (label.x + label.textWidth < 0) label.destroy();
    }
    this.flying = this.flying.filter(({ label }) => label.parent);
    if (this.isIdle) clock.cancelAll(this);
  }
}
