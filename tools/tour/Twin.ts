import { CombatCmd } from '#features/combat/CombatCmd';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { decode, encode } from '#game/kyr/netconnection/Schemas';
import { SteppedTime } from '../../tests/harness/SteppedTime.ts';
import { controls } from '../../world/server/game/activity/calendar.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { FeatureSet } from '../../world/server/game/FeatureSet.ts';
import { GameServer } from '../../world/server/game/index.ts';
import type { Deed } from '../../world/server/game/kit/deeds.ts';
import { Coin, type Goods, type Lot, lotsOf } from '../../world/server/game/kit/index.ts';
import { Refusal } from '../../world/server/game/kit/refusals.ts';
import type { Line } from '../../world/server/game/Line.ts';
import { Player } from '../../world/server/game/Player.ts';
import { requestType } from '../../world/server/game/protocol.ts';
import { Store } from '../../world/server/Store.ts';

/** Where it is counted what somebody does. */
const TALLIES = ['deeds', 'deeds.today', 'deeds.week'];

export interface Request {
  cmd: RequestId;
  body: Record<string, number>;
}

export interface Letter {
  id: number;
  title: string;
  sent: number;
  keepDays: number;
  attached: Lot[];
}

export const nothing = () => ({
  gains: [] as Goods[],
  costs: [] as Goods[],
  deeds: [] as string[],
});

/** A game that goes on from what another one has saved. */
export function reopened(game: GameServer, time = game.time): GameServer {
  const { world, seed, features } = game;
  const store = new Store();
  for (const [key, record] of JSON.parse(world.store.snapshot()) as [string, unknown][]) store.set(key, record);
  return Object.assign(new GameServer({ ...world, store, time, seed }), { features });
}

/**
 * A copy of a player in the middle of his game, with a world of his own. He has no client, and asks by himself. What becomes
 * of him there leaves no trace in the original.
 */
export class Twin {
  game: GameServer;
  player: Player;
  /** What his client would know: the numbers that he was told, by the names of their fields. */
  readonly told = new Map<string, Set<number>>();
  private readonly id: Id;
  /** He stays on the same page. */
  private readonly login: Line['login'];
  /** What he has got, paid and else done since he last asked for something. */
  news = nothing();
  private refused = false;
  /** Takes back that he has done something. */
  private forget?: () => void;
  /** What he asks is put back, and only these records would have changed. */
  private isTrial = false;
  private changes: string[] = [];

  constructor(original: Player) {
    const { id, game } = original;
    this.id = id;
    this.login = original.line?.login ?? {};
    const time = new SteppedTime();
    time.advance(game.time.now() - time.now());
    this.game = this.watched(reopened(game, time));
    const line = this.connect();
    this.player = Object.assign(new Player(id, this.game, line), { entered: true });
    line.player = this.player;
    this.game.players.set(id, this.player);
    // as every few seconds
    this.game.linger(this.player);
  }

  /** Gives what he gets for nothing, or nothing at all if he is refused. */
  ask(request: Request): Lot[] | undefined {
    return this.try(request)?.gains;
  }

  /** Only finds out what he would get, what else it would count as, and which records would change. */
  sound(request: Request): { gains: Lot[]; deeds: string[]; changes: string[] } | undefined {
    this.isTrial = true;
    const found = this.try(request);
    this.isTrial = false;
    return found && { ...found, changes: this.changes };
  }

  private try({ cmd, body }: Request): { gains: Lot[]; deeds: string[] } | undefined {
    this.news = nothing();
    this.refused = false;
    const type = requestType(cmd);
    try {
      this.game.features.answer(this.player, cmd, type ? decode(type, encode(type, body)) : null);
    } catch {
      // he says what no client would
      return undefined;
    }
    const { gains, costs, deeds } = this.news;
    return this.refused ? undefined : { gains: costs.length ? [] : lotsOf(gains), deeds };
  }

  /** Does something that counts for nothing else, such as a task: he earns nothing by it. */
  quietly(act: () => void): void {
    const { store } = this.game.world;
    const tallies = TALLIES.map((kind) => `${kind}.${this.id}`);
    const before = structuredClone(tallies.map((key) => store.peek(key) ?? null));
    this.forget = () => {
      for (const [i, key] of tallies.entries()) store.set(key, structuredClone(before[i]));
    };
    act();
    this.forget = undefined;
  }

  /** All that his world remembers. */
  get records(): ReadonlyMap<string, unknown> {
    this.game.linger(this.player);
    return new Map(JSON.parse(this.game.world.store.snapshot()));
  }

  get letters(): readonly Letter[] {
    return this.lettersTo(this.id);
  }

  lettersTo(id: Id): readonly Letter[] {
    return this.game.world.store.peek<{ mails: Letter[] }>(`mail.${id}`)?.mails ?? [];
  }

  /** Sees the battles that he has begun to their end. Gives what each has brought. */
  endBattles(): [Request, Lot[]][] {
    const types = Object.keys(this.game.world.store.peek(`combat.${this.id}`) ?? {}).map(Number);
    return types.map((fighttype) => {
      const request: Request = { cmd: CombatCmd.REQ_CHLG_RET, body: { fighttype } };
      return [request, this.ask(request) ?? []];
    });
  }

  /** He logs in, perhaps while he is still there. */
  enter(): void {
    const { game, id } = this;
    const before = this.player.line!;
    const line = this.connect();
    game.welcome(line, game.roles.find((role) => role.id === id)!);
    this.player = Object.assign(line.player!, { entered: true });
    game.left(before);
  }

  leave(): void {
    this.game.left(this.player.line!);
  }

  /** The world ends without a word, and goes on from what it has saved. */
  restart(): void {
    this.game = this.watched(reopened(this.game));
    this.enter();
  }

  /** So many midnights pass at once. */
  skipNights(nights: number): void {
    const { zone, now } = this.player;
    this.game.clock.skip(zone.startOf(zone.day + nights) - now + 1);
  }

  /** Every event that his server can have is on. */
  openEvents(): void {
    for (const { id } of controls.all) {
      try {
        openEvent(this.player.zone, id);
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
      }
    }
    this.game.linger(this.player);
  }

  private watched(game: GameServer): GameServer {
    const { store } = game.world;
    const { features } = game;
    const onTrial = store.onTrial.bind(store);
    store.onTrial = (act) =>
      onTrial((undo) => {
        act(undo);
        if (!this.isTrial) return;
        this.changes = store.changed;
        if (this.changes.length) undo();
      });
    const hear = (player: Player, deed: Deed) => {
      if (player.id === this.id) this.note(deed);
      if (this.forget) this.forget();
      else FeatureSet.prototype.hear.call(features, player, deed);
    };
    game.onRefusal = () => {
      this.refused = true;
    };
    return Object.assign(game, { features: Object.assign(Object.create(features), { hear }) });
  }

  private note({ name, of, count }: Deed): void {
    const { gains, costs, deeds } = this.news;
    if (name === 'paid') costs.push([of, count]);
    else if (name !== 'gained') deeds.push(name);
    // that one only counts how often he has reset a hero today
    else if (of !== Coin.REBORN_TIMES) gains.push([of, count]);
  }

  private connect(): Line {
    const send: Line['send'] = (_, body) => this.learn('', body);
    const { game, login } = this;
    return { game, login, open: true, send, probe: (heard) => heard(), close() {} } as Line;
  }

  private learn(name: string, value: unknown): void {
    if (Array.isArray(value)) for (const one of value) this.learn(name, one);
    else if (value && typeof value === 'object')
      for (const [field, one] of Object.entries(value)) this.learn(field, one);
    else if (Number.isSafeInteger(value)) this.told.set(name, (this.told.get(name) ?? new Set()).add(value as number));
  }
}
