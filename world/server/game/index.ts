import type { Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import type { RequestId } from '#game/kyr/netconnection/command';
import { MAX_BODY } from '#game/kyr/netconnection/frame';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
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
}

/** Lets the game's clients connect to an HTTP server. */
export function attachGame(server: Server, world: Surroundings): GameServer {
  const game = new GameServer(world);
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_BODY * 2 });
  server.on('upgrade', (request, socket, head) => {
    // whoever names a protocol is not a client of ours, but for instance the dev server's
    if (request.headers['sec-websocket-protocol']) return;
    sockets.handleUpgrade(request, socket, head, (line: WebSocket) => game.connect(line));
  });
  server.on('close', () => game.close());
  return game;
}

type Handler = (player: Player, body: unknown) => void;

/** Plays the game with whoever connects. */
export class GameServer {
  readonly world: Surroundings;
  /** The platform that all players here come from. */
  readonly platform = 1;
  readonly clock: Clock;
  readonly faults = new LineFaults();
  /** Who is logged in, by role id. */
  readonly players = new Map<Id, Player>();
  private readonly lines = new Set<Line>();
  private readonly handlers = new Map<string, Handler>();

  constructor(world: Surroundings) {
    this.world = world;
    this.clock = new Clock(world.store, () => this.newDay());
    for (const { requests = {} } of features) {
      for (const [cmd, handler] of Object.entries(requests)) this.handlers.set(cmd, handler as Handler);
    }
  }

  connect(socket: WebSocket): void {
    this.lines.add(new Line(this, socket));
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
    const code = this.faults.refuse[cmd];
    const step = steps[cmd] as ((line: Line, body: unknown) => number) | undefined;
    if (step) {
      const result = code ?? step(line, body);
      if (result) refusals[cmd]?.(line, result);
    } else if (line.player) {
      if (code === undefined) this.play(line.player, cmd, body);
      else line.player.result(cmd, code);
    }
    this.world.store.changed();
  }

  /** A role's login is through: its client learns everything, and then has the word. */
  welcome(line: Line, role: Role): void {
    this.players.get(role.id)?.line.close('1.16');
    const player = new Player(role, line);
    line.player = player;
    this.players.set(role.id, player);
    player.send('2.47');
    for (const feature of features) feature.enter?.(player);
  }

  left(line: Line): void {
    this.lines.delete(line);
    const id = line.player?.role.id;
    if (id !== undefined && this.players.get(id) === line.player) this.players.delete(id);
  }

  complain(error: unknown): void {
    this.world.log(`game: ${error instanceof Error ? error.message : error}`);
  }

  private play(player: Player, cmd: RequestId, body: unknown): void {
    if (cmd === '2.5') player.entered = true;
    else if (cmd === '2.49' || !player.entered) return;
    else {
      const handler = this.handlers.get(cmd);
      if (!handler) throw new Error(`nobody answers "${cmd}"`);
      handler(player, body);
    }
  }

  private newDay(): void {
    for (const player of this.players.values()) {
      for (const feature of features) feature.newDay?.(player);
      player.send('28.29');
    }
  }
}
