import { createRequire } from 'node:module';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import type { Player } from '../../world/server/game/Player.ts';
import type { World } from '../../world/server/index.ts';

type Engine = typeof import('#engine');
type Node = InstanceType<Engine['Sprite']>;

interface Panel {
  isOpen: boolean;
  openMe(): boolean;
}

const FRAME = 16;
/** After so many frames without a request on its way nothing will come any more, nor after so many ms of a test. */
const IDLE_FRAMES = 3_000;
const PATIENCE = 90_000;

/** Node 20 has none of its own. The package comes with the first line: a boot doesn't wait for it. */
class NodeSocket {
  constructor(url: string) {
    const { WebSocket } = createRequire(import.meta.url)('ws');
    // biome-ignore lint/correctness/noConstructorReturn: it only stands for the other
    return new WebSocket(url);
  }
}

/**
 * A whole client in this process, as it runs in a browser, only that nothing is drawn and that its time is in our hands:
 *
 *     await game.sees('协议加载失败');
 *     game.tap('重 试');
 *     await game.hears('startLogin');
 */
export class Game {
  readonly engine: Engine;
  /** Where it is played, as far as that is in this process. */
  world!: World;
  /** All notices that were delivered, the latest last. */
  readonly notices: string[] = [];
  /** What it complained about in its log. */
  readonly complaints: string[] = [];
  private requests = 0;

  private constructor(engine: Engine) {
    this.engine = engine;
  }

  /** Opens the page. The program is the one that is loaded now: see `openGame` for a new one each time. */
  static async open(page: HostPage): Promise<Game> {
    const engine = await import('#engine');
    engine.startHeadless();
    engine.useWebSocket(NodeSocket);
    const { Corvane } = await import('#start/Corvane');
    // here it is translated first, and no clock waits for that
    await import('#gamePlay/gamePlay');
    const { Logger } = await import('#vesk/tools/log/Logger');
    const { TotemManager } = await import('#vesk/framework/TotemManager');
    const game = new Game(engine);
    Logger.getMe().write = (level, text) => {
      if (level !== 'debug' && level !== 'info') game.complaints.push(text);
    };
    const { executeNotice } = TotemManager.prototype;
    TotemManager.prototype.executeNotice = function (notice) {
      game.notices.push(notice.name);
      executeNotice.call(this, notice);
    };
    game.countRequests();
    new Corvane(page);
    return game;
  }

  /** Lets frames pass until something is so. If it never is, the screen tells why. */
  async until<Result>(what: () => Result, expected: string): Promise<NonNullable<Result>> {
    const end = performance.now() + PATIENCE;
    for (let idle = 0; idle < IDLE_FRAMES && performance.now() < end; ) {
      const result = what();
      if (result) return result;
      if (await this.frame(FRAME)) idle++;
    }
    throw new Error(
      [`${expected} never came; on the screen:`, ...this.texts, ...this.complaints.slice(-5)].join('\n  '),
    );
  }

  /** Time stands while an answer is on its way, so that a busy machine changes nothing. Tells whether it passed. */
  private async frame(ms: number): Promise<boolean> {
    await new Promise((next) => setImmediate(next));
    const busy = this.requests > (this.world?.faults.holding ?? 0);
    this.engine.advance(busy ? 0 : ms);
    return !busy;
  }

  /** Waits until the player can read a text, also as a part of a longer one. */
  async sees(text: string): Promise<void> {
    await this.until(() => this.texts.some((one) => one.includes(text)), `"${text}"`);
  }

  async hears(notice: string): Promise<void> {
    await this.until(() => this.notices.includes(notice), `the notice "${notice}"`);
  }

  /** Taps what has this name, or shows this text. */
  tap(target: string): void {
    const node = this.visible().findLast((one) => one.name === target || this.textOf(one) === target);
    if (!node) throw new Error([`there is no "${target}" to tap; on the screen:`, ...this.texts].join('\n  '));
    this.engine.tap(node);
  }

  /** Writes into an input as a player does, in place of what is there. */
  write(input: string, text: string): void {
    const field = this.visible().find((one) => one.name === input);
    if (!(field instanceof this.engine.TextInput)) throw new Error(`there is no "${input}" to write in`);
    field.text = '';
    field.type(text);
  }

  press(key: string): void {
    this.engine.stage.emit('keydown', { key });
  }

  /** Opens a panel as another feature would, and waits until the player sees it. */
  async open(panel: Panel): Promise<void> {
    panel.openMe();
    await this.until(() => panel.isOpen, panel.constructor.name);
  }

  /** The player as the server knows him. */
  get player(): Player | undefined {
    return [...this.world.game.players.values()].at(-1);
  }

  /** Lets time pass, in frames as a slow device has them. */
  async pass(ms: number): Promise<void> {
    for (let left = ms; left > 0; ) if (await this.frame(Math.min(100, left))) left -= 100;
  }

  /** All texts on the stage, from the lowest to the highest. */
  get texts(): string[] {
    return this.visible().flatMap((node) => this.textOf(node) || []);
  }

  private textOf(node: Node): string {
    const { Label, RichText } = this.engine;
    return node instanceof RichText ? node.plainText : node instanceof Label ? node.text : '';
  }

  private visible(node: Node = this.engine.stage): Node[] {
    return node.visible ? [node, ...node.children.flatMap((child) => this.visible(child))] : [];
  }

  private countRequests(): void {
    const { fetch } = globalThis;
    globalThis.fetch = async (...question) => {
      this.requests++;
      try {
        const response = await fetch(...question);
        const body = await response.arrayBuffer();
        return new Response(body.byteLength ? body : null, response);
      } finally {
        this.requests--;
      }
    };
  }
}
