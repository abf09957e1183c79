import { EventEmitter } from 'node:events';
import type { ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import type { WebSocket } from 'ws';
import type { Line } from '../../world/server/game/Line.ts';
import type { World } from '../../world/server/index.ts';

const [CONNECTING, OPEN, CLOSED] = [0, 1, 3];
/** More deliveries without a pause are two sides that answer each other for ever. */
const MOST = 200_000;

/** Lets everything run that only waits for a promise. */
const breathe = () => new Promise((next) => setImmediate(next));

/** Whoever wants to know what goes over a client's lines. */
interface Listener {
  connected(line: Line): void;
  sent(bytes: Uint8Array): void;
}

/** What the world needs of a `ServerResponse`. */
class Answer extends EventEmitter {
  headersSent = false;
  status = 200;
  headers: Record<string, string> = {};
  /** It has one from the start: no other answer goes out before it. */
  readonly socket = {};
  private finish!: (body?: string | Uint8Array<ArrayBuffer>) => void;
  readonly body = new Promise<string | Uint8Array<ArrayBuffer> | undefined>((finish) => {
    this.finish = finish;
  });

  writeHead(status: number, headers: Record<string, string> = {}): this {
    return Object.assign(this, { status, headers, headersSent: true });
  }

  end(body?: string | Uint8Array<ArrayBuffer>): this {
    this.finish(body);
    return this;
  }
}

/** As much of a `Response` as a client reads. A real one takes longer to pass its content on than the client to use it. */
class Reply {
  readonly ok: boolean;
  readonly status: number;
  readonly headers: Headers;
  private readonly bytes: Uint8Array<ArrayBuffer>;

  constructor({ status, headers }: Answer, content: string | Uint8Array<ArrayBuffer> = '') {
    this.ok = status >= 200 && status < 300;
    this.status = status;
    this.headers = new Headers(headers);
    const bytes = typeof content === 'string' ? new TextEncoder().encode(content) : content;
    // a file fills its buffer, and is only read: it needs no copy for each client
    this.bytes = bytes.length === bytes.buffer.byteLength ? bytes : new Uint8Array(bytes);
  }

  /** It comes in one piece. */
  get body() {
    const pieces = this.bytes.length ? [this.bytes] : [];
    return { getReader: () => ({ read: async () => ({ value: pieces[0], done: !pieces.shift() }) }) };
  }

  async arrayBuffer(): Promise<ArrayBuffer> {
    return this.bytes.buffer;
  }

  async text(): Promise<string> {
    return new TextDecoder().decode(this.bytes);
  }

  async json(): Promise<unknown> {
    return JSON.parse(await this.text());
  }
}

interface Question {
  answer: Answer;
  deliver(): Promise<void>;
}

/**
 * Carries bytes between a world and its clients, in memory. Nothing arrives by itself, and `deliver` brings everything in
 * the order in which it was sent: so the same steps give the same game, however busy the machine is.
 */
export class Network {
  /** Hears of each file and service that a client asks for, and says how late its answer is, in ms. */
  asked: (address: string, body?: string) => number = () => 0;
  private readonly world: World;
  private readonly onItsWay: (() => unknown)[] = [];
  /** Requests that the world has heard and not yet answered. */
  private readonly questions = new Set<Question>();

  constructor(world: World) {
    this.world = world;
  }

  /** Ends when nothing is on its way any more, but for what the world holds back on purpose. Tells whether anything was. */
  async deliver(): Promise<boolean> {
    for (let count = 0; count < MOST; count++) {
      // the server says nothing before it is on the disk
      await this.world.store.saved();
      await breathe();
      const question = [...this.questions].find(({ answer }) => !this.isHeld(answer));
      if (question) {
        this.questions.delete(question);
        await question.deliver();
      } else if (this.onItsWay.length) this.onItsWay.shift()!();
      else if (!this.world.game.turns.busy) return count > 0;
    }
    throw new Error('client and server never stop talking');
  }

  /** A client's `fetch`. */
  readonly fetch = (address: string, { method = 'GET', body, signal }: RequestInit = {}): Promise<Response> =>
    new Promise((answered, failed) => {
      const url = new URL(address);
      const answer = new Answer();
      const late = this.asked(address, body ? String(body) : undefined);
      const deliver = async () => {
        const reply = new Reply(answer, await answer.body) as unknown as Response;
        if (late) this.world.game.time.after(late, () => this.onItsWay.push(() => answered(reply)));
        else answered(reply);
      };
      signal?.throwIfAborted();
      signal?.addEventListener('abort', () => {
        failed(signal.reason);
        answer.emit('close');
        answer.end();
      });
      this.onItsWay.push(() => {
        if (signal?.aborted) return;
        if (!address.startsWith(this.world.url)) return failed(new TypeError(`nobody is at ${url.host}`));
        const request = Readable.from(body ? [Buffer.from(String(body))] : []);
        // a test's players sit at the world's machine
        const { host, port } = this.world.sideDoor!;
        const from = { headers: { host }, socket: { remoteAddress: '127.0.0.1', localPort: port } };
        Object.assign(request, { method, url: url.pathname + url.search, ...from });
        this.questions.add({ answer, deliver });
        this.world.http.emit('request', request, answer);
      });
    });

  /** A client's `WebSocket`. */
  socketFor(listener: Listener): unknown {
    const { world } = this;
    const carry = (arrive: () => unknown) => this.onItsWay.push(arrive);

    return class ClientEnd {
      readyState = CONNECTING;
      onopen?: () => void;
      onmessage?: (event: { data: ArrayBuffer }) => void;
      onclose?: (event: object) => void;
      onerror?: (event: object) => void;
      private readonly other = Object.assign(new EventEmitter(), {
        OPEN,
        readyState: OPEN,
        send: (bytes: Uint8Array) => {
          const data = new Uint8Array(bytes).buffer;
          carry(() => this.readyState === OPEN && this.onmessage?.({ data }));
        },
        close: () => this.hangUp(),
        terminate: () => this.hangUp(),
      });

      constructor(url: string) {
        carry(() => {
          if (this.readyState === CLOSED) return;
          if (new URL(url).host !== new URL(world.url).host) return this.onerror?.({});
          listener.connected(world.game.connect(this.other as unknown as WebSocket));
          this.readyState = OPEN;
          this.onopen?.();
        });
      }

      send(bytes: Uint8Array): void {
        const { buffer } = new Uint8Array(bytes);
        listener.sent(bytes);
        carry(() => this.other.readyState === OPEN && this.other.emit('message', buffer, true));
      }

      close(): void {
        this.readyState = CLOSED;
        // what was said before still arrives
        carry(() => this.hangUp());
      }

      private hangUp(): void {
        if (this.other.readyState === CLOSED) return;
        this.other.readyState = CLOSED;
        carry(() => {
          this.other.emit('close');
          this.readyState = CLOSED;
          this.onclose?.({});
        });
      }
    };
  }

  private isHeld(answer: Answer): boolean {
    return this.world.faults.holds(answer as unknown as ServerResponse);
  }
}
