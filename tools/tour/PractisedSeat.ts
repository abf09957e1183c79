import type { Point, Sprite } from '#engine';
import { weightOf } from '#game/kyr/netconnection/weightOf';
import { isMarked } from '../../src/engine/input/hitTest.ts';
import type { Game } from '../../tests/harness/Game.ts';
import type { TestWorld } from '../../tests/harness/World.ts';
import type { Deed } from './Deed.ts';
import { changesBetween, Look } from './Look.ts';
import { type Outcome, Seat, type SeatOptions } from './Seat.ts';
import { Sight } from './Sight.ts';
import { parse, type Step } from './steps.ts';

/** How soon he taps what he sees, and how long his finger stays, in ms. */
const [KNOWN, TOUCH, FRAME] = [200, 60, 16];
/** A finger on a list that still glides only stops it. */
const GLIDE = 1500;
/** After so many frames in which nothing was said or loaded, nothing more will come; after the most, he goes on anyway. */
const [QUIET, MOST] = [15, 600];

/** How far from its last place a finger comes down that stays there. */
const BESIDE = 40;
/** Asks whether he agrees to something, which he has to read first. */
const QUESTION = 'tongyongquerenkuang1';
/** Stands on a line-up that isn't only saved. */
const FIGHT = '开始战斗';

/** How long an answer takes for even seeds, and for odd ones, in ms. */
const LINES = [400, 30];

/** The seat of somebody who knows each place by heart: he taps as soon as he sees a thing, and each tap has to count. */
export class PractisedSeat extends Seat {
  /** How long an answer takes, in ms. */
  private readonly line: number;
  /** Whether the game has heard his tap, and what that has asked the server for. */
  private isHeard = false;
  private requests: Game['sent'] = [];
  /** Where his finger was last, and on what. */
  private last: Point & { node?: Sprite } = { x: 0, y: 0 };
  /** What was wrong with his latest tap. */
  private fault?: string;
  private wasFighting = false;

  constructor(world: TestWorld, options: SeatOptions) {
    super(world, options);
    this.line = LINES[options.seed % 2]!;
  }

  override async load(): Promise<void> {
    this.world.game.faults.delay = 0;
    await super.load();
    const hear = () => (this.isHeard = true);
    const { prototype } = this.game.engine.Sprite;
    const { emit } = prototype;
    prototype.emit = function (type, ...rest) {
      const isHeard = emit.call(this, type, ...rest);
      if (isHeard && type === 'tap') hear();
      return isHeard;
    };
  }

  override take(step: Step): Promise<boolean> {
    this.fault = undefined;
    this.wasFighting = this.isFighting;
    return super.take(step);
  }

  protected override async act(step: Step, deed: Deed): Promise<unknown> {
    this.world.game.faults.delay = this.line;
    if (parse(step).verb !== 'tap' || !deed.target) {
      await super.act(step, deed);
      return this.game.pass(GLIDE);
    }
    const { node } = deed.target;
    const first = new Look(this.sight);
    for (let left = KNOWN; left > 0; left -= FRAME) await this.frame();
    const at = this.placeOf(node);
    if (!at) return undefined;
    const before = new Look(this.sight);
    const restless = new Set(changesBetween(first, before));
    const stays = Math.hypot(at.x - this.last.x, at.y - this.last.y) <= BESIDE;
    const repeats = node === this.last.node;
    this.last = { ...at, node };
    if (await this.achieves(at, before, restless)) return undefined;
    const { isHeard, game } = this;
    const again = this.placeOf(node);
    // a tap that isn't heard has changed nothing: that goes on by itself
    for (const one of changesBetween(before, new Look(this.sight))) restless.add(one);
    game.engine.pointer.rest();
    const sent = game.sent.length;
    if (!again || !(await this.achieves(again, before, restless))) return undefined;
    // what costs something may let him wait, and so may a question or a battle
    const beginsBattle = node instanceof game.engine.Button && node.label === FIGHT;
    const isHeavy = game.sent.slice(sent).some(({ cmd, body }) => weightOf(cmd, body) === 'heavy');
    if (isHeavy || deed.place === QUESTION || beginsBattle) return undefined;
    // who taps on isn't led on by what has come there, and undoes nothing
    if (!isHeard && stays && (!repeats || isMarked(node, 'alternates'))) return undefined;
    const asked = this.requests.map(({ cmd }) => cmd).join(', ');
    if (!isHeard) this.fault = "it isn't heard";
    // what changes without a request may have changed by itself, and a finger that stays there may only tap on
    else if (asked && !stays) this.fault = `it is heard, and nothing comes of it, as does later: ${asked}`;
    return undefined;
  }

  /** He goes on with the first thing that is new to him. */
  protected override async settle(): Promise<void> {
    await this.untilNew(new Set(this.sight.all.map(({ node }) => node)));
  }

  protected override async look(): Promise<void> {
    this.sight = new Sight(this.playing);
    for (const { node } of this.sight.screens) this.reached.add(node.name);
    for (const { cmd } of this.game.sent.splice(0)) this.sent.add(cmd);
    this.game.floated.length = this.game.notices.length = 0;
  }

  /** Others do so, when everything has arrived. */
  override checkBooks(): void {}
  override async checkDots(): Promise<void> {}

  protected override judge({ deed, answers }: Outcome): void {
    const { fault, line } = this;
    this.promises.hear(deed.place, deed.step, this.sight, answers > 0);
    // a battle comes and goes by itself, and can't be taken back
    if (fault && !this.wasFighting && !this.isFighting)
      this.find('lost', deed.target!.name, `${fault}, on a line of ${line} ms`, deed.place);
  }

  /** Taps, and tells whether anything comes of it. What has moved by itself is nothing. */
  private async achieves({ x, y }: Point, before: Look, restless: ReadonlySet<Sprite>): Promise<boolean> {
    const { game } = this;
    const { pointer } = game.engine;
    const known = new Set(this.sight.all.map(({ node }) => node));
    const floated = game.floated.length;
    this.isHeard = false;
    pointer.press(x, y);
    for (let left = TOUCH; left > 0; left -= FRAME) await this.frame();
    const sent = game.sent.length;
    pointer.release(x, y);
    pointer.leave();
    this.requests = game.sent.slice(sent);
    if (this.requests.length || (await this.untilNew(known, floated))) return this.isHeard;
    return (
      this.isHeard && changesBetween(before, new Look(new Sight(this.playing))).some((node) => !restless.has(node))
    );
  }

  /** Lets time pass until something can be tapped that he didn't know, or more has floated than this. False if nothing comes. */
  private async untilNew(known: ReadonlySet<Sprite>, floated = Number.POSITIVE_INFINITY): Promise<boolean> {
    const { game } = this;
    for (let quiet = 0, frames = 0; quiet < QUIET && frames < MOST; frames++) {
      quiet = (await this.frame()) ? 0 : quiet + 1;
      if (game.floated.length > floated) return true;
      const { all } = new Sight(this.playing);
      if (all.some(({ node, live }) => live && node.takesPointer && !known.has(node))) return true;
    }
    return false;
  }

  /** Where it is by now, if a finger still reaches it. */
  private placeOf(node: Sprite): Point | undefined {
    this.sight = new Sight(this.playing);
    return this.sight.targets.find((one) => one.node === node)?.at;
  }

  protected override async frame(): Promise<boolean> {
    return (await super.frame(FRAME)) || this.isAwaited;
  }
}
