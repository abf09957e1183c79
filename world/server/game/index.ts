import type { WebSocket } from 'ws';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import { realTime, type Time } from '../Time.ts';
import { Clock } from './Clock.ts';
import { features } from './features.ts';
import { Line } from './Line.ts';
import { LineFaults } from './LineFaults.ts';
import { refusals, steps } from './login.ts';
import { Player, type Role } from './Player.ts';
import { readRequest } from './protocol.ts';

/** What the game server needs of the world around it. */
export interface Surroundings {
  store: Store;
  log(text: string): void;
  time?: Time;
  /** Hears of what a handler has thrown, and of what no client should have said. */
  onError?(error: unknown): void;
}

/** A client's sign of life; that it came is all there is to it. */
const PONG = '2.49';

type Handler = (player: Player, body: unknown) => void;

/** Plays the game with whoever connects. */
export class GameServer {
  readonly world: Surroundings;
  /** The platform that all players here come from. */
  readonly platform = 1;
  readonly time: Time;
  readonly clock: Clock;
  readonly faults = new LineFaults();
  /** Who is logged in, by role id. */
  readonly players = new Map<Id, Player>();
  private readonly lines = new Set<Line>();
  private readonly handlers = new Map<string, Handler>();

  constructor(world: Surroundings) {
    this.world = world;
    this.time = world.time ?? realTime;
    this.clock = new Clock(world.store, this.time, () => this.newDay());
    for (const { requests = {} } of features) {
      for (const [cmd, handler] of Object.entries(requests)) this.handlers.set(cmd, handler as Handler);
    }
  }

  connect(socket: WebSocket): Line {
    const line = new Line(this, socket);
    this.lines.add(line);
    return line;
  }

  /** Breaks every line, as a lost network does. */
  cut(): void {
    for (const line of this.lines) line.cut();
  }

  close(): void {
    this.clock.stop();
    this.cut();
  }

  /** One thing that a client says. Nothing that it can say harms anyone but itself. */
  receive(line: Line, message: Uint8Array): void {
    const { cmd, body } = readRequest(message);
    if (cmd === PONG) return;
    const code = this.faults.refuse[cmd];
    const step = steps[cmd] as ((line: Line, body: unknown) => number) | undefined;
    if (step) {
      const result = code ?? step(line, body);
      if (result) refusals[cmd]?.(line, result);
    } else if (line.player) {
      if (code === undefined) this.play(line.player, cmd, body);
      else line.player.result(cmd, code);
    }
  }

  /** A role's login is through: its client learns everything, and then has the word. */
  welcome(line: Line, role: Role): void {
    this.players.get(role.id)?.line.close('1.16');
    const player = new Player(role, line);
    line.player = player;
    this.players.set(role.id, player);
    player.send('2.47');
    if (this.isNewDay(player)) this.tell(player, 'newDay');
    this.tell(player, 'enter');
  }

  left(line: Line): void {
    this.lines.delete(line);
    const id = line.player?.role.id;
    if (id !== undefined && this.players.get(id) === line.player) this.players.delete(id);
  }

  complain(error: unknown): void {
    this.world.log(`game: ${error instanceof Error ? error.message : error}`);
    this.world.onError?.(error);
  }

  private play(player: Player, cmd: RequestId, body: unknown): void {
    if (cmd === '2.5') player.entered = true;
    else if (player.entered) {
      const handler = this.handlers.get(cmd);
      if (!handler) throw new Error(`nobody answers "${cmd}"`);
      handler(player, body);
    }
  }

  /** One feature that fails doesn't keep the others from speaking. */
  private tell(player: Player, what: 'enter' | 'newDay'): void {
    for (const feature of features) {
      try {
        feature[what]?.(player);
      } catch (error) {
        this.complain(error);
      }
    }
  }

  /** Whether midnight has passed since this was last asked for the player. */
  private isNewDay(player: Player): boolean {
    const { today } = this.clock;
    const seen = player.state('seen', () => ({ day: today }));
    const isNew = seen.day !== today;
    seen.day = today;
    return isNew;
  }

  private newDay(): void {
    for (const player of this.players.values()) {
      if (!this.isNewDay(player)) continue;
      this.tell(player, 'newDay');
      player.send('28.29');
    }
  }
}
