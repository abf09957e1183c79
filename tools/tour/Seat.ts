import type { Sprite } from '#engine';
import type { RequestId } from '#game/kyr/netconnection/command';
import { Game } from '../../tests/harness/Game.ts';
import { Newcomer } from '../../tests/harness/Newcomer.ts';
import type { TestWorld } from '../../tests/harness/World.ts';
import { Absence } from './Absence.ts';
import { BOOKS, differences } from './books.ts';
import { Deed } from './Deed.ts';
import { type Finding, Findings } from './Findings.ts';
import { flawsOf, isBroken, lasts } from './flaws.ts';
import { CITY, type Hints, launchArgumentsOf, PUPIL } from './hints.ts';
import { Look } from './Look.ts';
import { Promises } from './Promises.ts';
import { Returns } from './Returns.ts';
import { Sight } from './Sight.ts';
import { Silences } from './Silences.ts';
import { canPerform, hoursOf, type Leg, type Playing, parse, perform, type Step, type Walker } from './steps.ts';
import { Ticks } from './Ticks.ts';
import { Trail } from './Trail.ts';
import { Ways } from './Ways.ts';

export interface SeatOptions {
  username: string;
  seed: number;
  /** Of his screen. */
  height: number;
  hints: Hints;
}

/** What has come of a step. */
export interface Outcome {
  deed: Deed;
  floated: string[];
  /** In how many ways the game has answered. */
  answers: number;
  /** He has let hours pass. */
  passesTime: boolean;
}

/** A slow device's frame, in ms. */
const FRAME = 100;
/** What is still in the same place after so many ms wasn't on its way somewhere. */
const SECOND_LOOK = 1500;
/** Floating texts and the marks of taps are gone by then. */
const CALM = 3000;
const HOUR = 3_600_000;
const CLICK = /onclick/;
const NO_ANSWER = /没有应答/;
/** To the city, to the hunt that goes on in its place, and to wherever a link leads. */
const HOMEWARD = /(^|\.)btn(Home|AutoHuting|Goto)\b|^listGetWay\b/;

/** A player's seat before the game: it takes his steps, looks at what comes of each, and notes what is wrong. */
export class Seat implements Walker {
  game!: Game;
  sight!: Sight;
  steps = 0;
  /** Nothing is wrong with the line, so that what a step leads to is worth remembering. */
  fair = true;
  /** Nothing ever was: what a storm has swallowed is missed long after. */
  steady = true;
  /** Why the books may be wrong just now. */
  occasion = 'at rest';
  /** After so many frames in which nothing was on its way, a step has had its effect; after the most, he goes on anyway. */
  protected readonly patience = { quiet: 4, most: 40 };
  readonly ways = new Ways();
  /** What has first led to each screen, though it may lead elsewhere by now: a role is made only once. */
  readonly firstWays = new Ways();
  readonly trail = new Trail();
  readonly findings = new Findings();
  readonly silences = new Silences();
  readonly promises = new Promises();
  readonly ticks = new Ticks();
  private readonly absence = new Absence();
  private readonly returns = new Returns();
  readonly reached = new Set<string>();
  readonly sent = new Set<string>();
  protected readonly world: TestWorld;
  private readonly options: SeatOptions;
  private readonly been = new Set<string>();
  private readonly typed: string[] = [];
  /** The sounds since his last step. */
  private echoes = 0;
  /** What the server has refused since then. */
  private refused: RequestId[] = [];
  /** The panels that have stood open for hours: what they offered may be over. */
  private stale: readonly Sprite[] = [];

  constructor(world: TestWorld, options: SeatOptions) {
    this.world = world;
    this.options = options;
    world.mishaps.listener = ({ side, text }) => {
      const [first = '', where = ''] = text.split('\n');
      this.find('error', `in the ${side}: ${first.replace(/\d+/g, '…')}${where}`, `in the ${side}: ${text}`);
    };
    world.game.onRefusal = (cmd, body, { lacks }) => {
      // the server alone knows whether a name is taken, and whoever can't pay a price may be told so after his tap
      const said = JSON.stringify(body);
      const isTyped = this.typed.some((text) => [text, text.trim()].some((one) => said.includes(JSON.stringify(one))));
      if (!isTyped && lacks === undefined) this.refused.push(cmd);
    };
  }

  get place(): string {
    return this.sight.place;
  }

  get isHome(): boolean {
    return this.sight.bare && this.place === CITY;
  }

  /** Or he is being told how it went. */
  get isFighting(): boolean {
    const battles = this.game.client.SysRef.combatChlgManager;
    return battles !== undefined && (battles.curField !== undefined || battles.tellsResult);
  }

  /** What the tutorial asks of a pupil. */
  get asked(): Step | undefined {
    const point = this.options.username === PUPIL ? new Newcomer(this.game).asked : undefined;
    const hit = point && this.sight.hit(point);
    const target = this.sight.targets.find(({ node }) => node === hit);
    return target && `tap ${target.name}`;
  }

  /** Opens the page, or opens it again. */
  async load(): Promise<void> {
    const { username, seed, height } = this.options;
    if (this.game) {
      this.occasion = 'after a fresh login';
      this.ticks.reload(this.sight);
      this.game.close();
    }
    this.trail.clear();
    this.promises.forget();
    this.silences.reload();
    this.game = await Game.open(this.world, { username, seed, args: launchArgumentsOf(username) });
    this.game.needsAnswers = false;
    const { game } = this;
    this.listen();
    game.engine.stage.size(game.engine.stage.width, height);
    await game.hears('startLogin');
    await game.pass(CALM);
    await this.look();
  }

  /** Takes a step, unless it is out of reach. Beside those of his hands: "midnight", and those that let hours pass. */
  async take(step: Step): Promise<boolean> {
    const { game, sight, place, trail } = this;
    const { verb, name } = parse(step);
    const hours = hoursOf(step, game.player?.now);
    const passesTime = step === 'midnight' || hours !== undefined;
    if (!passesTime && !canPerform(sight, step)) return false;
    // who goes the way again has no hours to spare
    const leg = { via: trail.via(sight, step), step: passesTime ? 'wait 15000' : step };
    trail.begin(sight, step);
    const deed = new Deed(sight, step);
    this.echoes = 0;
    this.refused = [];
    this.ticks.watch(sight);
    if (passesTime) await this.leap(hours);
    else await this.ticks.during(() => this.act(step, deed));
    this.steps++;
    if (verb === 'type') this.typed.push(sight.textOf(sight.find(name)!.node));
    await this.rest();
    const floated = [...game.floated];
    const answers = floated.length + game.sent.length + this.echoes;
    if (floated.length && !game.sent.length) this.ticks.doubt(place);
    await this.look();
    this.judge({ deed, floated, answers, passesTime });
    if (this.fair) {
      if (!passesTime && (verb === 'tap' || verb === 'hold')) this.ways.note(place, leg, this.place);
      this.noteFirst(place, leg);
      this.checkBooks();
    }
    trail.end(sight, step, this.sight);
    // all ways begin in the city
    if (this.isHome && place !== CITY) trail.clear();
    return true;
  }

  /** So many hours pass in a single frame, or those until midnight: an answer on its way would seem to take as long. */
  private async leap(hours?: number): Promise<void> {
    const { faults } = this.world.game;
    const { delay } = faults;
    faults.delay = 0;
    await (hours === undefined ? this.game.nextDay() : this.game.skip(hours * HOUR));
    faults.delay = delay;
  }

  /** Notes among his steps what has happened without his doing. */
  async witness(what?: string): Promise<void> {
    const { place } = this;
    if (what) this.trail.befall(this.sight, what);
    await this.rest();
    await this.look();
    if (what) this.noteFirst(place, { via: [], step: what });
  }

  /** His wealth, level and bag, by his client: the same text for as long as none of them changes. */
  get belongings(): string {
    return JSON.stringify(Object.values(BOOKS).map(({ client }) => client(this.game)));
  }

  /** Holds what his client says he owns against the server. */
  checkBooks(): void {
    const { game } = this;
    for (const [name, book] of Object.entries({ ...BOOKS, ...this.options.hints.books })) {
      const wrong = game.player?.entered ? differences(book, game, game.player) : [];
      if (wrong.length) this.find('books', name, `${this.occasion}, ${wrong.slice(0, 3).join('; ')}`);
    }
  }

  /** Has every feature look again whether it has something for the player: who missed a change shows another dot then. */
  async checkDots(): Promise<void> {
    const { engine, managers } = this.game;
    const { RDBinder } = this.game.client;
    const { cardBagManager } = managers;
    await this.game.frame(0);
    const before = RDBinder.litTypes;
    RDBinder.recheckAll();
    // those of the heroes come a moment later than the rest
    if (!engine.clock.has(cardBagManager, cardBagManager.checkTipCard)) cardBagManager.checkTipCard();
    await this.game.frame(0);
    const after = RDBinder.litTypes;
    for (const type of before)
      if (!after.includes(type)) this.find('dots', `${type}`, 'is lit for what is no longer there');
    for (const type of after)
      if (!before.includes(type)) this.find('dots', `${type}`, 'is dark, though there is something');
  }

  /**
   * How much there is of all that can be left behind, after a pause of so many ms: everywhere, or only outside the open
   * windows. Timers aren't counted then, as they don't tell where they belong.
   */
  async weigh(pause: number, outside = false): Promise<Record<string, number>> {
    if (pause) await this.game.skip(pause);
    await this.calm();
    const left = new Set(outside ? this.sight.screens.map(({ node }) => node) : []);
    const { engine, client } = this.game;
    let nodes = 0;
    let listeners = client.RenderProxy.getInstance().listening + client.UIStage.getInstance().listening;
    const count = (node: InstanceType<typeof engine.Sprite>, inList = false, inSpare = false) => {
      if (left.has(node)) return;
      // cells change places, and each keeps what any of its entries has needed
      const isSpare = inSpare || (inList && !node.visible);
      if (!isSpare) nodes++;
      listeners += node.listening;
      for (const child of node.children) count(child, inList || node instanceof engine.List, isSpare);
    };
    count(engine.stage);
    if (outside) return { nodes, listeners };
    return { nodes, listeners, timers: engine.clock.pending + engine.battleClock.pending };
  }

  find(kind: Finding['kind'], about: string, says: string, screen = this.sight?.place ?? 'the start'): void {
    this.findings.add(this.findingOf(kind, about, says, screen));
  }

  private findingOf(kind: Finding['kind'], about: string, says: string, screen: string): Finding {
    return { kind, screen, about, says, steps: this.trail.steps, after: this.steps };
  }

  /** Notes what is wrong with what has come of a step. */
  protected judge({ deed, floated, answers, passesTime }: Outcome): void {
    const { place, step } = deed;
    if (this.fair && !passesTime) this.judgeTap(deed, floated, answers);
    this.stale = (passesTime ? deed.before.panels : this.stale).filter((one) => this.sight.isOpen(one));
    // a season may end with the day, and closes its window for good
    const mayLose = passesTime || HOMEWARD.test(parse(step).name);
    const lost = this.absence.hear(deed.before.panels, this.sight, this.isFighting, mayLose);
    if (lost && this.fair) this.find('lost place', lost, 'it is gone after a battle', place);
    if (!passesTime && this.fair && !this.isFighting) {
      const loss = this.returns.hear(deed, this.sight);
      if (loss) this.find('lost place', loss.about, loss.says, place);
    }
    if (passesTime) this.promises.forget();
    const broken = this.promises.hear(place, step, this.sight, answers > 0);
    if (broken) this.find('broken promise', 'the tick', `it comes back: ${JSON.stringify(broken)}`);
  }

  /** What his hands do. */
  protected act(step: Step, _deed: Deed): Promise<unknown> {
    return perform(this.playing, step, this.sight);
  }

  private judgeTap(deed: Deed, floated: string[], answers: number): void {
    const { place, target } = deed;
    for (const { kind, about, says } of deed.complaints(this.sight, floated, this.refused))
      if (kind !== 'refusal' || !this.stale.length) this.find(kind, about, says, place);
    if (!deed.isTap) return;
    this.game.examine();
    const { name, node } = target!;
    const now = new Look(this.sight);
    const silence = this.findingOf('silence', name, 'nothing ever comes of a tap', place);
    this.silences.hear(silence, deed.before, answers > 0 || !deed.before.isLike(now));
    const broken = this.findingOf('broken promise', name, 'nobody ever asks whether it is ticked', place);
    this.ticks.hear(node, broken, answers > 0 || !deed.before.isLike(now, node));
  }

  /** Every tap clicks: that tells him nothing. */
  private listen(): void {
    const { sound } = this.game.engine;
    const { play } = sound;
    sound.play = (url, ...how) => {
      if (!CLICK.test(url)) this.echoes++;
      return play.call(sound, url, ...how);
    };
  }

  protected get playing(): Playing {
    const { engine, client } = this.game;
    const panels = client.KYRRender.myFloat && client.UIStage.getInstance();
    return { engine, panels, pass: (ms) => this.game.pass(ms) };
  }

  private noteFirst(from: string, leg: Leg): void {
    this.been.add(from);
    if (!this.been.has(this.place)) this.firstWays.note(from, leg, this.place);
    this.been.add(this.place);
  }

  private rest(): Promise<void> {
    return this.ticks.during(() => this.settle());
  }

  /** Lets time pass until a step has had its effect. */
  protected async settle(): Promise<void> {
    const { quiet, most } = this.patience;
    for (let still = 0, frames = 0; still < quiet && frames < most; frames++)
      still = (await this.frame()) ? 0 : still + 1;
  }

  /** Tells whether anything was said or is being loaded. */
  protected async frame(ms = FRAME): Promise<boolean> {
    return (await this.game.frame(ms)) || this.game.engine.loader.pending > 0;
  }

  /** An answer is still to come over a slow line. */
  protected get isAwaited(): boolean {
    return (this.game.line?.arrival ?? 0) > this.world.time.now();
  }

  protected async calm(): Promise<void> {
    for (let left = CALM; left > 0; left -= 3 * FRAME) await this.game.frame(3 * FRAME);
    this.sight = new Sight(this.playing);
  }

  protected async look(): Promise<void> {
    const { game, typed, findings } = this;
    const glance = () => {
      this.sight = new Sight(this.playing);
      for (const { node } of this.sight.screens) this.reached.add(node.name);
      return flawsOf(this.sight, typed).filter((flaw) => !findings.has(flaw));
    };
    let flaws = glance();
    if (flaws.some(({ kind }) => kind !== 'broken text')) {
      await game.pass(SECOND_LOOK);
      const later = glance();
      flaws = flaws.filter((flaw) => flaw.kind === 'broken text' || lasts(flaw, later));
    }
    for (const { kind, about, says, screen } of flaws) this.find(kind, about, says, screen);
    for (const text of game.floated.splice(0)) {
      if (isBroken(text, typed)) this.find('broken text', 'a floating text', JSON.stringify(text));
      if (this.steady && NO_ANSWER.test(text)) this.find('error', 'a request', `he is told ${JSON.stringify(text)}`);
    }
    for (const { cmd } of game.sent.splice(0)) this.sent.add(cmd);
    game.notices.length = 0;
  }
}
