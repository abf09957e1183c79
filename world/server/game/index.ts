import type { WebSocket } from 'ws';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import { type Id, lowBits } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import { newestOn } from '../servers.ts';
import { realTime, type Time } from '../Time.ts';
import type { May } from '../Visitors.ts';
import { Clock } from './Clock.ts';
import { FeatureSet } from './FeatureSet.ts';
import * as features from './features.ts';
import { glanceOf } from './glance.ts';
import { tellAgain } from './kit/gains.ts';
import type { Person } from './kit/people.ts';
import type { Refusal } from './kit/refusals.ts';
import { Line } from './Line.ts';
import { LineFaults } from './LineFaults.ts';
import { refusals, steps } from './login.ts';
import { Player, type Role } from './Player.ts';
import { readRequest } from './protocol.ts';
import { isRole, rolesOf } from './roles.ts';
import { Turns } from './Turns.ts';
import { NEIGHBOURS, ZONE_BITS, Zone } from './Zone.ts';

/** For so many players a new day begins before others are heard again. */
const AT_ONCE = 10;

/** What the game server needs of the world around it. */
export interface Surroundings {
  store: Store;
  seed?: number | string;
  log(text: string): void;
  time?: Time;
  /** Hears of what a handler has thrown, and of what no client should have said. */
  onError?(error: unknown): void;
}

/** Plays the game with whoever connects. */
export class GameServer {
  readonly world: Surroundings;
  /** The platform that all players here come from. */
  readonly platform = 1;
  readonly time: Time;
  readonly clock: Clock;
  /** All chance comes from this. */
  readonly seed: number | string;
  readonly features: FeatureSet;
  readonly faults = new LineFaults();
  readonly turns = new Turns((error) => this.complain(error));
  /** Lets a test shape a player before his client hears anything of him. */
  beforeWelcome?: (player: Player) => void;
  /** Hears of what players ask for and don't get. */
  onRefusal?: (cmd: RequestId, body: unknown, refusal: Refusal) => void;
  /** Who is logged in, by role id. */
  readonly players = new Map<Id, Player>();
  private readonly lines = new Set<Line>();
  /** Those whose new day is still to begin. It takes some ms each, and nobody has to wait for hundreds. */
  private readonly yesterdays = new Set<Player>();
  private readonly zones = new Map<number, Zone>();

  constructor(world: Surroundings) {
    this.world = world;
    this.time = world.time ?? realTime;
    this.clock = new Clock(
      world.store,
      this.time,
      () => this.players.size > 0,
      () => this.newDay(),
    );
    this.seed = world.seed ?? 0;
    this.features = new FeatureSet(features, (error) => this.complain(error));
  }

  /** Whether anybody lives there: it is open, or a neighbour of one that is. */
  hasZone(id: number): boolean {
    return id > 0 && id <= Math.ceil(newestOn(this.clock.today) / NEIGHBOURS) * NEIGHBOURS;
  }

  zone(id: number): Zone {
    if (!this.zones.has(id)) this.zones.set(id, new Zone(this, id));
    return this.zones.get(id)!;
  }

  get roles(): readonly Role[] {
    return rolesOf(this.world.store);
  }

  /** Who plays a role, whether he is there or not. */
  playerOf(id: Id): Player | undefined {
    return this.players.get(id) ?? (isRole(this.world.store, id) ? new Player(id, this) : undefined);
  }

  /** The player or the resident who has an id, in any zone. */
  personOf(id: Id): Person | undefined {
    const zone = lowBits(id) & ZONE_BITS;
    return (
      this.playerOf(id) ?? (this.hasZone(zone) ? this.zone(zone).residents.find((one) => one.id === id) : undefined)
    );
  }

  /** Who connects from a machine that is known may do all that he `may`, and waits for his turn in his `seat`. */
  connect(socket: WebSocket, may?: May, seat?: string): Line {
    const line = new Line(this, socket, may, seat);
    this.lines.add(line);
    return line;
  }

  /** Breaks every line, as a lost network does. */
  cut(): void {
    for (const line of this.lines) line.cut();
  }

  close(): void {
    this.clock.stop();
    // nothing is changed for their leaving: the save is about to be closed
    this.players.clear();
    this.cut();
  }

  /** One thing that a client says. Nothing that it can say harms anyone but itself. */
  receive(line: Line, message: Uint8Array): void {
    const { cmd, body } = readRequest(message);
    // what is asked after midnight belongs to the new day
    this.clock.look();
    if (cmd === LogicCmd.PONG) {
      line.isAlive();
      return;
    }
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
    this.players.get(role.id)?.line?.close(LoginCmd.INFO_LOGIN_ELSEWHERE);
    const arriving = new Player(role.id, this);
    this.features.prepare(arriving);
    this.beforeWelcome?.(arriving);
    const player = new Player(role.id, this, line);
    line.player = player;
    this.players.set(role.id, player);
    glanceOf(player).left = player.now;
    player.send(LogicCmd.INFO_GAME_SERVER_ENTERED);
    this.features.tell('enter', player);
  }

  /** A player is still there. */
  linger(player: Player): void {
    this.turnDay(player);
    glanceOf(player).left = player.now;
    this.features.tell('meanwhile', player);
    // a payment comes without a request
    this.features.tell('afterwards', player);
  }

  left(line: Line): void {
    this.lines.delete(line);
    const { player } = line;
    if (!player || this.players.get(player.id) !== player) return;
    glanceOf(player).left = player.now;
    this.players.delete(player.id);
    this.features.tell('leave', player);
  }

  complain(error: unknown): void {
    this.world.log(`game: ${error instanceof Error ? error.message : error}`);
    this.world.onError?.(error);
  }

  private play(player: Player, cmd: RequestId, body: unknown): void {
    this.turnDay(player);
    if (cmd === LogicCmd.REQ_CLIENT_MAP_READY) {
      player.entered = true;
      tellAgain(player);
      this.features.tell('ready', player);
      this.features.tell('afterwards', player);
    } else if (player.entered) this.features.answer(player, cmd, body);
  }

  private newDay(): void {
    for (const player of this.players.values()) this.yesterdays.add(player);
    this.turnDays();
  }

  private turnDays(): void {
    for (const player of [...this.yesterdays].slice(0, AT_ONCE)) this.turnDay(player);
    if (this.yesterdays.size) setImmediate(() => this.turnDays());
  }

  private turnDay(player: Player): void {
    const isDue = this.yesterdays.delete(player) && this.players.get(player.id) === player;
    if (isDue && this.features.turnDay(player)) player.send(LogicCmd.NEW_DAY);
  }
}
