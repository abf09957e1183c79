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

export interface Request {
  cmd: RequestId;
  body: Record<string, number>;
}

interface Letter {
  title: string;
  sent: number;
  keepDays: number;
  attached: Lot[];
}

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
  /** What he has got since somebody last looked, and whether he has paid for it or was refused. */
  private gains: Goods[] = [];
  private paid = false;
  private refused = false;
  /** What he asks is put back, and only these records would have changed. */
  private isTrial = false;
  private changes: string[] = [];

  constructor({ id, game }: Player) {
    this.id = id;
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
  ask({ cmd, body }: Request): Lot[] | undefined {
    this.takeGains();
    this.refused = this.paid = false;
    const type = requestType(cmd);
    try {
      this.game.features.answer(this.player, cmd, type ? decode(type, encode(type, body)) : null);
    } catch {
      // he says what no client would
      return undefined;
    }
    const gains = this.takeGains();
    if (this.refused) return undefined;
    return this.paid ? [] : gains;
  }

  /** Only finds out what he would get, and which records would change. */
  sound(request: Request): { gains: Lot[]; changes: string[] } | undefined {
    this.isTrial = true;
    const gains = this.ask(request);
    this.isTrial = false;
    return gains && { gains, changes: this.changes };
  }

  /** What has come to him since somebody last looked. */
  takeGains(): Lot[] {
    return lotsOf(this.gains.splice(0));
  }

  get letters(): readonly Letter[] {
    return this.game.world.store.peek<{ mails: Letter[] }>(`mail.${this.id}`)?.mails ?? [];
  }

  /** Sees the battles that he has begun to their end. Gives what each has brought. */
  endBattles(): [Request, Lot[]][] {
    return Object.keys(this.battles).map((fighttype) => {
      const request: Request = { cmd: CombatCmd.REQ_CHLG_RET, body: { fighttype: Number(fighttype) } };
      return [request, this.ask(request) ?? []];
    });
  }

  /** By their type. */
  private get battles(): Readonly<Record<string, { report?: object }>> {
    return this.game.world.store.peek(`combat.${this.id}`) ?? {};
  }

  /** He logs in, perhaps while he is still there. */
  enter(): void {
    const { game, id } = this;
    const before = this.player.line!;
    const line = this.connect();
    game.welcome(line, game.roles.find((role) => role.id === id)!);
    this.player = Object.assign(line.player!, { entered: true });
    game.left(before);
    // a battle that he hasn't got comes now, and he sees it to its end
    for (const [type, { report }] of Object.entries(this.battles))
      if (report) game.features.answer(this.player, CombatCmd.REQ_CHLG_RET, { fighttype: Number(type), Giveup: 0 });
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
        this.changes = store.changed;
        if (this.isTrial && this.changes.length) undo();
      });
    const hear = (player: Player, deed: Deed) => {
      if (player.id === this.id) this.note(deed);
      FeatureSet.prototype.hear.call(features, player, deed);
    };
    game.onRefusal = () => {
      this.refused = true;
    };
    return Object.assign(game, { features: Object.assign(Object.create(features), { hear }) });
  }

  private note({ name, of, count }: Deed): void {
    // that one only counts how often he has reset a hero today
    if (name === 'gained' && of !== Coin.REBORN_TIMES) this.gains.push([of, count]);
    if (name === 'paid') this.paid = true;
  }

  private connect(): Line {
    const send: Line['send'] = (_, body) => this.hear('', body);
    return { game: this.game, open: true, send, probe: (heard) => heard(), close() {} } as Line;
  }

  private hear(name: string, value: unknown): void {
    if (Array.isArray(value)) for (const one of value) this.hear(name, one);
    else if (value && typeof value === 'object')
      for (const [field, one] of Object.entries(value)) this.hear(field, one);
    else if (Number.isSafeInteger(value)) this.told.set(name, (this.told.get(name) ?? new Set()).add(value as number));
  }
}
