import type { Sprite, Touch } from '#engine';
import { OthersCmd } from '#features/Others/OthersCmd';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { RequestId, Requests, stGetNewItemsRet } from '#game/kyr/netconnection/command';
import { FrameReader } from '#game/kyr/netconnection/FrameReader';
import { isProbe } from '#game/kyr/netconnection/frame';
import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import { forgetUntold } from '../../world/server/game/kit/gains.ts';
import { Chance, countOf, give, pay } from '../../world/server/game/kit/index.ts';
import type { Line } from '../../world/server/game/Line.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { readRequest, schemas } from '../../world/server/game/protocol.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { Claim } from './Claim.ts';
import { contradictionsIn } from './contradictions.ts';
import { shareLayouts } from './files.ts';
import { type Deed, Place } from './Place.ts';
import { loadProgram, type Modules, type Program } from './program.ts';
import { type Engine, Screen } from './Screen.ts';
import type { TestWorld } from './World.ts';

type Client = typeof import('./client.ts');

export interface PageOptions {
  username?: string;
  /** Launch arguments beside those of the world. The tutorial runs only with `guide: 'true'`. */
  args?: Record<string, unknown>;
  /** What the page offers, if it isn't just the launch arguments. */
  page?: (world: TestWorld) => HostPage;
  /** Whether offers pop up by themselves, as they do for players. Otherwise they wait to be opened. */
  offers?: boolean;
  /** Whether the line brings what he will see next, as it does for players. Otherwise whatever comes was asked for. */
  ahead?: boolean;
  /** Of the client's chance. */
  seed?: number;
}

export interface PlayerOptions extends PageOptions {
  level?: number;
  /** Of these items and currencies he has just so many: `{ [TICKET]: 3, [Coin.GOLD]: 0 }`. */
  items?: Record<number, number>;
  /** Whatever else has happened to him on the server before he comes. */
  before?: (player: Player) => void;
}

interface Panel {
  isOpen: boolean;
  openMe(): boolean;
}

const FRAME = 16;
/** A frame of a slow device, for when much time has to pass. */
const LONG_FRAME = 100;
/** How long a player waits for something to come, in ms of the game. */
const PATIENCE = 30_000;
/** So many frames without a message, and what it set going has been shown: a panel takes three to open. */
const QUIET_FRAMES = 5;
/** The city takes taps a second after it has come. */
const ARRIVAL = 1200;
const FLOATING = 'boxMsgText';
const SCHEMAS = 'src/game/kyr/netconnection/Schemas.ts';

/**
 * A whole client in this process, as it runs in a browser, only that nothing is drawn and that time is in our hands. The
 * same steps give the same game.
 *
 *     await game.tap('邮件');
 *     await game.row('listMail', '欢迎').tap('领取');
 *     expect(game.bag[TICKET]).toBe(10);
 */
export class Game extends Place {
  readonly world: TestWorld;
  readonly engine: Engine;
  readonly client: Client;
  /** Any module of this client, by its path: `game.module('src/pf/PfApi.ts')`. */
  readonly module: Modules;
  readonly screen: Screen;
  /** All notices that were delivered, the latest last. */
  readonly notices: string[] = [];
  /** The warnings and errors in its log. */
  readonly complaints: string[] = [];
  /** All requests to the game server, the latest last. */
  readonly sent: { cmd: RequestId; body: unknown }[] = [];
  /** What has floated since the player last did something, and hasn't been waited for. */
  readonly floated: string[] = [];
  protected readonly game = this;
  /** Its connection, as the server has it. */
  line?: Line;
  /** Whether a request that is never answered ends the game. The tour goes on, and tells of it. */
  needsAnswers = true;
  /** The one on which the server has been silent for a while: what it was asked then stays without an answer. */
  private deaf?: Line;
  /** The row that he has tapped, until it has been answered. */
  private claim?: Claim;
  /** The player has done something, and no time has passed since. */
  private unanswered = false;

  private constructor(world: TestWorld, program: Program, chance: Chance) {
    super();
    this.world = world;
    this.module = program.evaluate({ fetch: world.network.fetch, chance: () => chance.next() });
    this.engine = this.module('src/engine/index.ts');
    this.screen = new Screen(this.engine);
    this.plugIn();
    shareLayouts(this.module<typeof import('../../src/engine/load/readers.ts')>('src/engine/load/readers.ts').readers);
    this.client = this.module('tests/harness/client.ts');
    this.watch(program);
  }

  /** Opens the page in a browser that knows nothing yet. */
  static async open(
    world: TestWorld,
    { username = 'anna', args, page, offers, ahead, seed = 1 }: PageOptions = {},
  ): Promise<Game> {
    const game = new Game(world, await loadProgram(), new Chance(username, seed));
    world.pages.add(game.engine);
    if (!offers) game.client.holdBackOffers();
    if (!ahead) game.engine.loader.expect = () => {};
    new game.client.Corvane(page?.(world) ?? { gameArgs: { ...world.launchArguments(username), guide: '', ...args } });
    return game;
  }

  /** Comes into the city without being asked anything. */
  static async enter(world: TestWorld, options: PlayerOptions = {}): Promise<Game> {
    world.game.beforeWelcome = (player) => {
      world.game.beforeWelcome = undefined;
      shape(player, options);
    };
    const args = { skipIS: 'true', autoCreate: 'true', hideNotice: 'true', ...options.args };
    const game = await Game.open(world, { ...options, args });
    game.shareSchemas();
    await game.until(() => game.player?.entered || game.texts.includes('开始游戏'), 'the login');
    // who has played before is asked where he wants to play
    if (!game.player && game.texts.includes('开始游戏')) game.tap('开始游戏');
    // the city comes as a whole, when all of its pictures are there
    await game.until(() => game.player?.entered && game.node.getChild('main')?.visible, 'the city');
    await game.arrive();
    game.sent.length = game.floated.length = 0;
    return game;
  }

  /** Closes the page. */
  close(): void {
    this.world.pages.delete(this.engine);
    this.line?.cut();
  }

  // ---- what there is ----

  get node(): Sprite {
    return this.engine.stage;
  }

  /** The features' managers by their names. */
  get managers(): Client['SysRef'] {
    return this.client.SysRef;
  }

  /** The player as the server knows him, as long as he is there. */
  get player(): Player | undefined {
    return this.line?.open ? this.line.player : undefined;
  }

  /** What the client has in the bag: how many, by the item's id. */
  get bag(): Record<number, number> {
    const counts: Record<number, number> = {};
    for (const { dwBaseId, dwCount = 0 } of this.client.MyLogicData.data?.bag.items.values() ?? []) {
      counts[dwBaseId] = (counts[dwBaseId] ?? 0) + dwCount;
    }
    return counts;
  }

  /** How much the client has of a currency, by its type. */
  wealth(type: number): number {
    return this.client.MyLogicData.data?.wealth.getNumByType(type) ?? 0;
  }

  /** What was sent with one command, each time. */
  sentOf<Cmd extends RequestId>(cmd: Cmd): Requests[Cmd][] {
    return this.sent.filter((one) => one.cmd === cmd).map(({ body }) => body as Requests[Cmd]);
  }

  // ---- what the player does ----

  press(key: string): Deed {
    return this.does(() => this.engine.stage.emit('keydown', { key }));
  }

  /** The line breaks, and the client finds its way back by itself. */
  async loseLine(): Promise<void> {
    this.line?.cut();
    await this.until(() => this.player?.entered, 'the way back into the game');
    await this.arrive();
  }

  /** Waits for the popup of what was obtained, closes it, and gives what it showed: "金币×500", or only a name for one. */
  async obtained(): Promise<string[]> {
    await this.sees('确 定');
    let shown: number;
    do {
      shown = this.rows('listRwd').length;
      await this.pass(150);
    } while (this.rows('listRwd').length > shown);
    const things = this.rows('listRwd').map((texts) => (texts.length > 1 ? `${texts.at(-1)}×${texts[0]}` : texts[0]!));
    await this.tap('btnConfirm');
    return things;
  }

  /** Opens a panel as a button of another feature would, and waits until the player sees it. */
  async open(panel: Panel): Promise<void> {
    const { pointer, Sprite } = this.engine;
    this.does(() => {
      pointer.tapped = new Sprite();
      panel.openMe();
      pointer.tapped = undefined;
    });
    await this.until(() => panel.isOpen, panel.constructor.name);
    await this.settle();
  }

  /** Does something as the player: what has floated before is no answer to it. */
  does(deed: () => void): Deed {
    this.floated.length = 0;
    if (!this.unanswered) this.engine.pointer.rest();
    deed();
    this.unanswered = true;
    // biome-ignore lint/suspicious/noThenProperty: time may pass only if somebody waits, or two quick taps couldn't be played
    return { then: (done, failed) => this.settle().then(done, failed) };
  }

  // ---- what he waits for ----

  /** Waits until the player can read a text, also as a part of a longer one. */
  async sees(text: string): Promise<void> {
    // what stood there before the answer proves nothing
    if (this.unanswered) await this.settle();
    await this.until(() => this.standing(text) || this.takeFloating(text), `"${text}"`);
  }

  /** When the game has answered, the player can't read this text. */
  async seesNo(text: string): Promise<void> {
    await this.settle();
    const floats = this.floated.some((one) => one.includes(text));
    if (floats || this.standing(text)) throw this.failure(`"${text}" shouldn't be there`);
  }

  /** Waits until a text floats that hasn't before the player's last deed. Each counts once. */
  async floats(text: string): Promise<void> {
    await this.until(() => this.takeFloating(text), `a floating "${text}"`);
  }

  async hears(notice: string): Promise<void> {
    await this.until(() => this.notices.includes(notice), `the notice "${notice}"`);
  }

  /** Lets frames pass until something is so. If it never is, the screen tells why. */
  async until<Result>(what: () => Result, expected: string, patience = PATIENCE): Promise<NonNullable<Result>> {
    for (let waited = 0; waited <= patience; waited += FRAME) {
      const result = what();
      if (result) return result;
      await this.frame();
    }
    throw this.failure(`${expected} never came`);
  }

  // ---- time, which passes for the server and for all of its clients alike ----

  /** One frame; tells whether anything went over the network. */
  frame(ms = FRAME): Promise<boolean> {
    this.unanswered = false;
    return this.world.frame(ms);
  }

  /** Lets the few frames pass after which everything that was asked has been answered and shown. */
  async settle(): Promise<void> {
    for (let quiet = 0, waited = 0; quiet < QUIET_FRAMES; waited += FRAME) {
      if (waited > PATIENCE) throw this.failure('client and server never come to rest');
      quiet = (await this.frame()) || this.isOpening ? 0 : quiet + 1;
    }
    this.checkAnswers();
    const { claim } = this;
    this.examine();
    // what has been claimed may lie further down by now
    if (claim?.told.length && claim.list.displayed) this.browse(claim.list, () => {});
  }

  /** Fails where the screen doesn't say what is so, or the row that was tapped last hasn't; or just where a part of it doesn't. */
  examine(part?: Sprite): void {
    const flaw = (!part && this.claim?.surprise) || contradictionsIn(this.screen, this.engine, part)[0];
    if (!part) this.claim = undefined;
    if (!flaw) return;
    this.world.mishaps.add('client', this.failure(flaw));
    this.world.mishaps.check();
  }

  /** All that a window needs is there, and it takes another few frames to open, as does its page after it. */
  private get isOpening(): boolean {
    const { KYRRender, UIStage } = this.client;
    return Boolean(KYRRender.myFloat && UIStage.getInstance().coming) && !this.engine.loader.pending;
  }

  /** By now the server has said all that it has to say: a request that still waits would keep its button shut for good. */
  private checkAnswers(): void {
    const { delay, silent } = this.world.game.faults;
    if (silent) this.deaf = this.line;
    if (delay || !this.needsAnswers || !this.player || this.deaf === this.line) return;
    const waiting = this.client.RenderProxy.getInstance()?.requests.waiting ?? [];
    if (waiting.length) throw this.failure(`never answered: ${waiting.join(', ')}`);
  }

  /** Lets time pass, frame by frame. */
  async pass(ms: number): Promise<void> {
    for (let left = ms; left > 0; left -= LONG_FRAME) await this.frame(Math.min(LONG_FRAME, left));
  }

  /** Lets hours pass in a single frame. */
  async skip(ms: number): Promise<void> {
    await this.settle();
    await this.frame(ms);
    await this.settle();
  }

  /** Skips to just before the server's midnight, and lives through it. */
  async nextDay(): Promise<void> {
    const { seconds } = this.world.game.clock;
    await this.skip(Math.max(0, startOf(dayOf(seconds) + 1) - seconds - 2) * 1000);
    await this.pass(4000);
    await this.settle();
  }

  /** An error that says what the player has before him. */
  failure(problem: string, place: Place = this): Error {
    const part = (title: string, lines: string[]) => (lines.length ? [title, ...lines.map((one) => `  ${one}`)] : []);
    const lines = [
      problem,
      ...part(place === this ? 'on the screen:' : 'in that place:', [place.texts.join(' | ') || 'no text']),
      ...part('floated:', this.floated),
      ...part(
        'last sent:',
        this.sent.slice(-3).map(({ cmd, body }) => `${cmd} ${body ? JSON.stringify(body) : ''}`),
      ),
      ...part(
        'in the log:',
        this.complaints.slice(-3).map((text) => text.split('\n')[0]!),
      ),
    ];
    return new Error(lines.join('\n'));
  }

  /** What reads and writes messages has been made for the server, from the same files: each client would make it anew. */
  private shareSchemas(): void {
    const { Schemas } = this.module<typeof import('#game/kyr/netconnection/Schemas')>(SCHEMAS);
    Schemas.prototype.find = (path) => schemas.find(path);
  }

  private async arrive(): Promise<void> {
    await this.pass(ARRIVAL);
    // at each login the developers' tree opens by itself, over the city that the veteran has come for
    if (this.player?.role.account === 'veteran') this.managers.gmManager.closeMe();
  }

  private standing(text: string): boolean {
    return this.showing(text).some((node) => this.screen.windowOf(node).name !== FLOATING);
  }

  private takeFloating(text: string): boolean {
    const index = this.floated.findIndex((one) => one.includes(text));
    if (index < 0 || !this.showing(text).length) return false;
    this.floated.splice(index, 1);
    return true;
  }

  private showing(text: string): Sprite[] {
    const { screen } = this;
    return screen.inSight(screen.nodes().filter((node) => screen.textOf(node).includes(text)));
  }

  /** Gives the engine its time and its line. */
  private plugIn(): void {
    const { engine, world } = this;
    engine.startHeadless();
    // budgets end after so many looks at the stopwatch, whatever the machine
    let looks = 0;
    engine.setDevice({ stopwatch: () => looks++ / 100, date: () => world.time.now() });
    // what can't be read is the server's to complain about
    const reader = new FrameReader(
      (message) => {
        const request = isProbe(message) ? undefined : readRequest(message);
        // signs of life are nobody's wish
        if (request && request.cmd !== LogicCmd.PONG) this.sent.push(request);
      },
      () => {},
    );
    const connected = (line: Line) => {
      this.line = line;
    };
    engine.useWebSocket(world.network.socketFor({ connected, sent: (bytes) => reader.push(bytes) }));
  }

  private watch({ locate }: Program): void {
    const { FloatingTexts, Logger, TotemManager } = this.client;
    const { notices, floated } = this;
    Logger.getMe().write = (level, text) => {
      if (level === 'debug' || level === 'info') return;
      this.complaints.push(text);
      if (level !== 'warn') this.world.mishaps.add('client', locate(text));
    };
    this.engine.stage.on('press', this, ({ target }: Touch) => {
      // what is still on its way will tell of what he has tapped before
      if (this.client.RenderProxy.getInstance()?.requests.isWaiting) return;
      const row = this.screen.rowOf(target);
      this.claim = row && new Claim(row, this);
    });
    const tell = ({ infos }: stGetNewItemsRet) => this.claim?.told.push(infos);
    const { executeNotice } = TotemManager.prototype;
    TotemManager.prototype.executeNotice = function (notice) {
      notices.push(notice.name);
      if (notice.name === OthersCmd.TIP_GOT_ITEM) tell(notice.body as stGetNewItemsRet);
      executeNotice.call(this, notice);
    };
    const { add } = FloatingTexts.prototype;
    const textOf = (bar: Sprite) => [bar, ...bar.children].map((node) => this.screen.textOf(node)).join('');
    FloatingTexts.prototype.add = function (bar) {
      floated.push(textOf(bar));
      add.call(this, bar);
    };
  }
}

function shape(player: Player, { level, items = {}, before }: PlayerOptions): void {
  if (level) setLevel(player, level);
  for (const [id, wanted] of Object.entries(items)) {
    const lacking = wanted - countOf(player, Number(id));
    if (lacking) (lacking > 0 ? give : pay)(player, [Number(id), Math.abs(lacking)]);
  }
  before?.(player);
  forgetUntold(player);
}
