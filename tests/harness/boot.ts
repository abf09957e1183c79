import { WebSocket } from 'ws';
import type { World } from '../../world/server/index.ts';

/** Lets the network have its turn, so that what the server in this process has to say can arrive. */
const turn = () => new Promise((next) => setImmediate(next));

/** Frames are short while the network is busy: its answers take turns, not game time. */
const BUSY = 1;
const IDLE = 16;

/**
 * A whole client in this process, as it runs in a browser, only that nothing is drawn and that its time is in our hands.
 */
export class Client {
  readonly engine: typeof import('#engine');
  /** What it wrote to its log, from "warn" on. */
  readonly complaints: string[] = [];
  private requests = 0;

  private constructor(engine: typeof import('#engine')) {
    this.engine = engine;
  }

  /** Starts a client against a world. Its program is loaded anew by whoever calls this with fresh modules. */
  static async start(world: World, args: Record<string, unknown> = {}, username = 'anna'): Promise<Client> {
    const engine = await import('#engine');
    const { Corvane } = await import('#start/Corvane');
    const { Logger } = await import('#vesk/tools/log/Logger');
    const client = new Client(engine);
    Logger.getMe().write = (level, text) => {
      if (level !== 'debug' && level !== 'info') client.complaints.push(text);
    };
    client.countRequests();
    engine.startHeadless();
    engine.useWebSocket(WebSocket);
    new Corvane({ gameArgs: { ...world.launchArguments(username), ...args } });
    return client;
  }

  /** Lets frames pass until something is so. What the player sees meanwhile tells why it never came. */
  async until<Result>(what: () => Result, expected = String(what)): Promise<NonNullable<Result>> {
    for (let frames = 0; frames < 20_000; frames++) {
      const result = what();
      if (result) return result;
      await turn();
      this.engine.advance(this.requests ? BUSY : IDLE);
    }
    throw new Error(`waited in vain for ${expected}\n${this.describe()}`);
  }

  /** Lets time pass, in frames as a slow device has them. */
  async pass(ms: number): Promise<void> {
    for (let left = ms; left > 0; left -= 100) {
      this.engine.advance(Math.min(100, left));
      await turn();
    }
  }

  /** All texts on the stage, from the lowest to the highest. */
  get texts(): string[] {
    const { Label, RichText, stage } = this.engine;
    const found: string[] = [];
    const look = (node: InstanceType<typeof this.engine.Sprite>) => {
      if (!node.visible) return;
      if (node instanceof Label && node.text) found.push(node.text);
      if (node instanceof RichText && node.plainText) found.push(node.plainText);
      node.children.forEach(look);
    };
    look(stage);
    return found;
  }

  private describe(): string {
    return [`on the screen: ${this.texts.join(' | ')}`, ...this.complaints.slice(-5)].join('\n');
  }

  private countRequests(): void {
    const { fetch } = globalThis;
    globalThis.fetch = async (...question) => {
      this.requests++;
      try {
        return await fetch(...question);
      } finally {
        this.requests--;
      }
    };
  }
}
