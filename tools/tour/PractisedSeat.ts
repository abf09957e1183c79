import type { Point, Sprite } from '#engine';
import type { TestWorld } from '../../tests/harness/World.ts';
import type { Deed } from './Deed.ts';
import { Ledger, ORDERS } from './Ledger.ts';
import { changesBetween, Look } from './Look.ts';
import { type Outcome, Seat, type SeatOptions } from './Seat.ts';
import { Sight } from './Sight.ts';
import { PASSES_TIME, parse, type Step } from './steps.ts';

/** How soon he taps what he sees, and how long his finger stays, in ms. */
const [KNOWN, TOUCH, FRAME] = [200, 60, 16];
/** A finger on a list that still glides only stops it. */
const GLIDE = 1500;
/** After so many frames in which nothing was said or loaded, nothing more will come; after the most, he goes on anyway. */
const [QUIET, MOST] = [15, 600];

/** Asks whether he agrees to something, which he has to read first. */
const QUESTION = 'tongyongquerenkuang1';

/** How long an answer takes for even seeds, and for odd ones, in ms. */
const LINES = [400, 30];

/** What has become of his taps. */
export interface Practice {
  line: number;
  /** How many cost nothing. */
  harmless: number;
  /** Those of them that did nothing, though the same tap did something when he tried it again in peace. */
  lost: string[];
  /** The same of those that cost something. */
  held: string[];
}

/** The seat of somebody who knows each place by heart: he taps as soon as he sees a thing, and each tap has to count. */
export class PractisedSeat extends Seat {
  readonly practice: Practice;
  private readonly ledger: Ledger;
  /** Whether the game has heard his tap. */
  private isHeard = false;
  /** What was wrong with his latest tap. Nothing if that was none, or one that does nothing to anybody. */
  private fault?: string;
  /** The game says so of what he has asked for. */
  private costs = false;
  /** When all that is on its way has arrived. */
  private arrived = 0;

  constructor(world: TestWorld, options: SeatOptions) {
    super(world, options);
    this.practice = { line: LINES[options.seed % 2]!, harmless: 0, lost: [], held: [] };
    this.ledger = new Ledger(world);
  }

  override async load(): Promise<void> {
    this.world.game.faults.delay = 0;
    await super.load();
    this.world.network.asked = (address) => {
      if (ORDERS.test(address)) this.costs = true;
      return 0;
    };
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
    // hours pass in a single frame: an answer that is on its way would seem to take as long
    this.fault = undefined;
    this.world.game.faults.delay = PASSES_TIME.test(step) ? 0 : this.practice.line;
    return super.take(step);
  }

  protected override async act(step: Step, deed: Deed): Promise<unknown> {
    this.ledger.wishes.length = 0;
    this.costs = false;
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
    if (await this.achieves(at, before, restless)) {
      this.fault = '';
      return undefined;
    }
    const { isHeard, game } = this;
    const again = this.placeOf(node);
    game.engine.pointer.rest();
    const [sent, floated] = [game.sent.length, game.floated.length];
    if (!again || !(await this.achieves(again, before, restless))) return undefined;
    // what has been heard, and has changed nothing, may change by itself when he tries again
    const asked = game.sent.slice(sent);
    if (isHeard && !asked.length && game.floated.length === floated) return undefined;
    const missing = asked.map(({ cmd }) => cmd).join(', ') || game.floated.at(-1);
    this.fault = isHeard ? `it is heard, and nothing comes of it, as does later: ${missing}` : "it isn't heard";
    // a free battle uses up a try
    this.costs ||= deed.place === QUESTION || asked.some(({ cmd, body }) => this.weightOf(cmd, body) === 'heavy');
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

  /** Others do so, and take their time for it. */
  override async checkBooks(): Promise<void> {}
  override async checkDots(): Promise<void> {}

  protected override judge({ step, deed, answers }: Outcome): void {
    const { practice, fault, ledger } = this;
    this.promises.hear(deed.place, step, this.sight, answers > 0);
    if (fault === undefined) return;
    const weighs = this.costs || ledger.wishes.some((wish) => wish.weighs);
    const about = deed.target!.name;
    if (!weighs) practice.harmless++;
    if (fault) (weighs ? practice.held : practice.lost).push(`${about} on ${deed.place}: ${fault}`);
    if (fault && !weighs) this.find('lost', about, `${fault}, on a line of ${practice.line} ms`, deed.place);
  }

  /** Taps, and tells whether anything comes of it. What has moved by itself is nothing. */
  private async achieves({ x, y }: Point, before: Look, restless: ReadonlySet<Sprite>): Promise<boolean> {
    const { game } = this;
    const { pointer } = game.engine;
    const known = new Set(this.sight.all.map(({ node }) => node));
    const told = game.sent.length + game.floated.length;
    this.isHeard = false;
    pointer.press(x, y);
    for (let left = TOUCH; left > 0; left -= FRAME) await this.frame();
    pointer.release(x, y);
    pointer.leave();
    if (await this.untilNew(known, told)) return this.isHeard;
    return (
      this.isHeard && changesBetween(before, new Look(new Sight(this.playing))).some((node) => !restless.has(node))
    );
  }

  /** Lets time pass until something can be tapped that he didn't know, or more was said than this. False if nothing comes. */
  private async untilNew(known: ReadonlySet<Sprite>, told = Number.POSITIVE_INFINITY): Promise<boolean> {
    const { game } = this;
    for (let quiet = 0, frames = 0; quiet < QUIET && frames < MOST; frames++) {
      const isBusy = (await this.frame()) || game.engine.loader.pending || this.arrived > this.world.time.now();
      quiet = isBusy ? 0 : quiet + 1;
      if (game.sent.length + game.floated.length > told) return true;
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

  private get weightOf() {
    const path = 'src/game/kyr/netconnection/weightOf.ts';
    return this.game.module<typeof import('#game/kyr/netconnection/weightOf')>(path).weightOf;
  }

  private async frame(): Promise<boolean> {
    const wasBusy = await this.game.frame(FRAME);
    if (wasBusy) this.arrived = this.world.time.now() + this.world.game.faults.delay;
    return wasBusy;
  }
}
