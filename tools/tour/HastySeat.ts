import type { Point, Sprite } from '#engine';
import type { TestWorld } from '../../tests/harness/World.ts';
import { Chance } from '../../world/server/game/kit/index.ts';
import type { Deed } from './Deed.ts';
import { Gaze } from './Gaze.ts';
import { Ledger, ORDER, ORDERS } from './Ledger.ts';
import { changesBetween, Look } from './Look.ts';
import { News } from './News.ts';
import { READ, type Tap, type Told, unmeantIn } from './Row.ts';
import { pointOf } from './rects.ts';
import { type Outcome, Seat, type SeatOptions } from './Seat.ts';
import { Sight, type Target } from './Sight.ts';
import { parse, type Step } from './steps.ts';

/** How long a weak phone's frames are, and how soon he taps again, in ms. */
const FRAME = [16, 150] as const;
const AGAIN = [100, 2500] as const;
/** How long it works between two looks at its stopwatch: a frame has time for a few managers to hear of an answer. */
const WORK = 8;
/** How long a finger stays down. */
const TOUCH = [30, 120] as const;
/** How likely he taps on in a rhythm instead, which one, by how much he misses it, and how often he taps. */
const ROWS = 0.4;
const RHYTHM = [150, 450] as const;
const JITTER = 20;
const LENGTH = [3, 8] as const;
/** How late the server's answers are at most, and files. */
const LATE = 2000;
const FILE_LATE = 1200;
/** How likely the line breaks while an answer is on its way. */
const BREAKS = 0.04;
/** What he has won he has to have before him for so long. */
const SEEN = 150;
/** After the next frame, something has to tell him within so many ms that his tap was heard. */
const HEARD = 100;

/**
 * The seat of somebody impatient before a weak phone, at the end of a slow line that breaks now and then: he taps once more
 * wherever nothing seems to happen.
 */
export class HastySeat extends Seat {
  protected override readonly patience = { quiet: 4, most: 600 };
  private readonly chance: Chance;
  private readonly ledger: Ledger;
  /** How long the coming frame is. */
  private next: number = FRAME[0];
  /** He is tapping: what comes meanwhile is heard bit by bit. */
  private isTapping = false;
  /** The taps of his latest step, all at one place. */
  private taps: Tap[] = [];
  private gaze?: Gaze;
  /** What he has won, while he taps in a rhythm. */
  private news?: News;
  /** When the line breaks. */
  private breaksAt = Number.POSITIVE_INFINITY;
  private hasBroken = false;
  /** Looks for an answer to his tap, after each frame until there has to be one. */
  private hears?: () => void;
  /** There was none, though his tap has led on. */
  private isUnheard = false;
  /** The line has broken while it was to bring the news of something that he was given. */
  private isUntold = false;
  /** When all files and services that were asked have answered. */
  private served = 0;
  /** He was in the game before his latest step. */
  private wasIn = false;

  constructor(world: TestWorld, options: SeatOptions) {
    super(world, options);
    this.chance = new Chance(options.username, options.seed, 'haste');
    this.ledger = new Ledger(world);
  }

  override async load(): Promise<void> {
    const { network, game } = this.world;
    network.asked = () => 0;
    game.faults.delay = 0;
    await super.load();
    let worked = 0;
    const stopwatch = () => (worked += this.isTapping ? WORK : 0.01);
    this.game.engine.setDevice({ stopwatch, date: () => this.world.time.now() });
    network.asked = (address, body) => {
      const order = ORDERS.test(address) && `${JSON.parse(body!).goodsid}`;
      if (order) this.taps.at(-1)?.wishes.push({ cmd: ORDER, body: order, at: this.now });
      const late = this.chance.between(0, FILE_LATE);
      this.served = Math.max(this.served, this.now + late);
      return late;
    };
  }

  override take(step: Step): Promise<boolean> {
    this.wasIn = this.game.player?.entered ?? false;
    return super.take(step);
  }

  protected override async act(step: Step, deed: Deed): Promise<unknown> {
    const { CheckBox } = this.game.engine;
    const { target } = deed;
    this.taps = [];
    this.isUnheard = this.isUntold = false;
    this.hasBroken = false;
    const { faults } = this.world.game;
    faults.delay = this.chance.between(0, LATE);
    if (parse(step).verb !== 'tap' || !target) return super.act(step, deed);
    const isRow = this.chance.happens(ROWS);
    if (isRow) target.at = this.anywhereOn(target);
    this.gaze = new Gaze(this.playing, target.at);
    // the developers' tree, and whatever else floats above it, says nothing of it
    const window = this.sight.seen(target.node)?.window?.node;
    const look = () => new Look(new Sight(this.playing), window);
    const first = look();
    for (let frames = 3; frames > 0; frames--) await this.frame();
    const before = look();
    const { chance } = this;
    const start = this.now + chance.between(0, this.next - 1);
    // it may have gone by itself while his finger was on its way
    const isThere = this.gaze.node === target.node;
    const { floated } = this.game;
    const [said, shades] = [floated.length, target.node.filters.length];
    // what moves by itself is seen to get darker all the same
    const isTold = () => floated.length > said || target.node.filters.length > shades;
    this.isTapping = true;
    if (chance.happens(BREAKS)) this.breaksAt = start + chance.between(1, 1 + faults.delay);
    await this.tap(target, start);
    if (isThere) this.listenFor(look, before, new Set(changesBetween(first, before)), isTold);
    // what he has ticked he sees
    if (target.node instanceof CheckBox) return;
    if (isRow) await this.tapOn(target, start);
    else await this.tap(target, await this.nextTap(start));
  }

  /** Nobody aims at the middle. */
  private anywhereOn({ node, at, bounds }: Target): Point {
    const share = () => this.chance.between(10, 90) / 100;
    const point = pointOf(bounds, share(), share());
    return this.sight.hit(point) === node ? point : at;
  }

  /** Taps the same place in a steady rhythm, whatever comes there. */
  private async tapOn(target: Target, first: number): Promise<void> {
    const { chance } = this;
    const rhythm = chance.between(...RHYTHM);
    this.news = new News(this.playing);
    for (let i = 1, count = chance.between(...LENGTH); i < count; i++)
      await this.tap(target, Math.max(this.now, first + i * rhythm + chance.between(-JITTER, JITTER)));
  }

  /** When he taps again: mostly as an answer comes, with his finger on its way before he has read it, or just before that. */
  private async nextTap(first: number): Promise<number> {
    const { chance, gaze, ledger } = this;
    const [least, most] = AGAIN;
    const mood = chance.pick(['startled', 'startled', 'weary', 'restless'] as const);
    // soon rather than late
    const end =
      first + (mood === 'restless' ? Math.round(least * (most / least) ** (chance.between(0, 1000) / 1000)) : most);
    while (this.now + this.next <= end) {
      await this.frame();
      const { sameRecord } = gaze!;
      if (mood === 'startled' && sameRecord > first)
        return Math.max(this.now, first + least, sameRecord + chance.between(READ / 2, READ - 1));
      if (mood === 'weary' && ledger.answered > first)
        return Math.max(this.now, first + least, Math.min(end, ledger.answered - chance.between(1, READ)));
    }
    return Math.max(this.now, end);
  }

  protected override settle(): Promise<void> {
    this.isTapping = false;
    this.gaze = this.news = undefined;
    return super.settle();
  }

  protected override judge({ deed, answers }: Outcome): void {
    const { place, step } = deed;
    this.promises.hear(place, step, this.sight, answers > 0);
    this.match();
    const taps = this.taps.splice(0);
    const [first] = taps;
    if (!first) return;
    this.judgeRow(taps, place);
    // what he taps away as a whole goes by itself, too, and the news of a broken line comes by itself
    const { node, bounds } = deed.target!;
    const isSheet = deed.before.panels.includes(node) || bounds.height > this.game.engine.stage.height / 2;
    if (this.isUnheard && !isSheet && !this.hasBroken)
      this.find('unheard', first.target, 'nothing tells him that his tap was heard', place);
    if (this.isUntold && this.sight.panels.every(({ node }) => deed.before.panels.includes(node)))
      this.find('untold', first.target, 'the line breaks, and nobody ever tells him what he was given', place);
  }

  private judgeRow(taps: readonly Tap[], place: string): void {
    const { wish, why } = unmeantIn(taps) ?? {};
    const about = ({ cmd }: Told) => `${taps[0]!.target} (${cmd})`;
    if (wish) this.find('misled', about(wish), `he taps on and asks for ${wish.cmd} ${wish.body}, ${why}`, place);
    const wishes = taps.flatMap((tap) => tap.wishes).filter(({ done }) => done?.weighs || done?.gains);
    const isTwice = ({ cmd, body, at }: Told, i: number) =>
      wishes.slice(0, i).some((one) => one.cmd === cmd && one.body === body && one.done!.answered > at);
    const twice = wishes.find(isTwice);
    if (twice) this.find('twice', about(twice), `${twice.cmd} ${twice.body} is done twice`, place);
  }

  /** Finds what the server has done with each wish. */
  private match(): void {
    const wishes = this.ledger.wishes.splice(0);
    for (const told of this.taps.flatMap((tap) => tap.wishes)) {
      const index = wishes.findIndex(({ cmd, body }) => cmd === told.cmd && body === told.body);
      if (index >= 0) [told.done] = wishes.splice(index, 1);
    }
  }

  /** `at` is when his finger comes down. */
  private async tap(target: Target, at: number): Promise<void> {
    const { game, chance } = this;
    const { pointer, clock } = game.engine;
    const { x, y } = target.at;
    await this.until(at);
    this.hears = undefined;
    const { sameWords, sameRecord } = this.gaze!;
    // the event's own time, on the game's clock
    const time = clock.now + at - this.now;
    (pointer.press as (x: number, y: number, time?: number) => void).call(pointer, x, y, time);
    await this.until(at + chance.between(...TOUCH));
    const tap: Tap = { target: target.name, at, readWords: at - sameWords, readRecord: at - sameRecord, wishes: [] };
    this.taps.push(tap);
    const sent = game.sent.length;
    pointer.release(x, y);
    pointer.leave();
    for (const { cmd, body } of game.sent.slice(sent))
      tap.wishes.push({ cmd, body: JSON.stringify(body), at: this.now });
  }

  /** Whether anything tells him that his first tap was heard, but for what moves anyway. */
  private listenFor(look: () => Look, before: Look, restless: ReadonlySet<Sprite>, isTold: () => boolean) {
    const end = this.now + this.next + HEARD;
    this.hears = () => {
      if (this.now + this.next <= end) return;
      this.hears = undefined;
      const now = look();
      const isSame =
        now.panels.length === before.panels.length && now.panels.every((one) => before.panels.includes(one));
      const isOther = !isSame || changesBetween(before, now).some((node) => !restless.has(node));
      // a window that is asked for later, such as the end of a battle, comes by itself
      const leadsOn = this.taps[0]!.wishes.length > 0 || this.playing.panels?.coming !== undefined;
      this.isUnheard = leadsOn && !isOther && !isTold();
    };
  }

  protected override get isAwaited(): boolean {
    return super.isAwaited || this.served > this.now;
  }

  private get now(): number {
    return this.world.time.now();
  }

  /** Lets frames pass until a moment, which lies before the end of the coming one. */
  private async until(moment: number): Promise<void> {
    while (this.now + this.next <= moment) await this.frame();
  }

  protected override async frame(): Promise<boolean> {
    const ms = this.next;
    if (this.breaksAt < this.now + ms) this.break();
    const isBusy = await super.frame(ms);
    this.next = this.chance.between(...FRAME);
    this.gaze?.look(this.now);
    for (const { name, seenFor } of this.news?.look(this.now) ?? []) {
      if (seenFor >= SEEN) continue;
      this.find('unread', name, `he taps on, and what he has won is gone after ${seenFor} ms`);
    }
    this.hears?.();
    // without a line the client finds its way back by itself
    return isBusy || this.isAwaited || (this.wasIn && !this.game.player?.entered);
  }

  private break(): void {
    this.breaksAt = Number.POSITIVE_INFINITY;
    this.hasBroken = true;
    this.isUntold = this.ledger.wishes.some(({ gains, answered }) => gains && answered > this.now);
    this.world.game.cut();
  }
}
