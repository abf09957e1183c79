import { isDeepStrictEqual } from 'node:util';
import type { RequestId } from '#game/kyr/netconnection/command';
import { BarePlayer } from '../../tests/harness/BarePlayer.ts';
import { SteppedTime } from '../../tests/harness/SteppedTime.ts';
import type { Feature } from '../../world/server/game/Feature.ts';
import * as features from '../../world/server/game/features.ts';
import { GameServer } from '../../world/server/game/index.ts';
import { Chance } from '../../world/server/game/kit/index.ts';
import { requestType } from '../../world/server/game/protocol.ts';
import { levelOf, setLevel } from '../../world/server/game/role.ts';
import { Store } from '../../world/server/Store.ts';
import { VETERAN } from './hints.ts';
import { type Request, Twin } from './Twin.ts';

/** Letters are counted as they lie there, and what developers wish for is nobody's due. */
const { mail: _, GMTool: __, ...OTHERS } = features;
/** These stand only in the answer, which has the same form. */
const ANSWERED = /^n?ret$|code$|^result$/i;
/** How many small numbers are tried where a request has one, two or three fields, and how many that he was told. */
const SMALL = [40, 12, 8];
const TOLD = [400, 60, 100];
/** So many requests of one kind with the same consequences are enough. */
const ALIKE = 3;
/** After so many of which nothing new has come, the others of their kind won't bring anything either. */
const TIRED = 12;
/** So many nights pass each time before he looks what is there again: with a day, a week or a month. */
const LATER = [1, 1, 1, 1, 1, 1, 1, 31];
/** What comes by luck, for a hero or out of a guild's purse wasn't his before. */
const TRADES = /^(chance|card)\.|\.guild\d/;

type Known = Pick<Repertoire, 'claims' | 'deeds'>;

/** What a player can ask for, as he finds it out by trying. */
export class Repertoire {
  /** What gives him something that he has earned or paid for. */
  readonly claims: Request[];
  /** What changes anything else, such as a battle that begins. */
  readonly deeds: Request[];
  private readonly known = new Set<string>();

  constructor({ claims = [], deeds = [] }: Partial<Known> = {}) {
    this.claims = claims;
    this.deeds = deeds;
  }

  /** Somebody tries it to whom all is open, on the server where the player lives. To try everything takes some minutes. */
  learn(zone: number, asked: Record<string, Feature> = OTHERS): this {
    const game = new GameServer({ store: new Store(), time: new SteppedTime(), log() {} });
    const twin = new Twin(new BarePlayer(game, VETERAN, zone).player);
    twin.enter();
    twin.openEvents();
    this.tryEverything(twin, asked);
    // more may be his due by what he has begun and claimed
    for (const request of [...this.deeds, ...this.claims]) twin.ask(request);
    twin.endBattles();
    this.tryEverything(twin, asked);
    const { player: idle } = new BarePlayer(game, 'idle', zone);
    setLevel(idle, levelOf(twin.player));
    this.dropOffers(twin, new Twin(idle));
    return this;
  }

  toJSON(): Known {
    const { claims, deeds } = this;
    return { claims, deeds };
  }

  /**
   * What is only on offer may go with its day, and is there again on another. He has neither earned nor paid for it if he does
   * something by it, such as a sweep, or if somebody gets the same who has never done anything.
   */
  private dropOffers(twin: Twin, idle: Twin): void {
    const isOffer = (claim: Request) => {
      const { gains = [], deeds = [] } = twin.sound(claim) ?? {};
      return gains.length > 0 && (deeds.length > 0 || isDeepStrictEqual(gains, idle.sound(claim)?.gains));
    };
    for (const claim of this.claims) twin.ask(claim);
    for (const nights of LATER) {
      for (const one of [twin, idle]) {
        one.skipNights(nights);
        one.openEvents();
      }
      this.claims.push(...this.claims.splice(0).filter((claim) => !isOffer(claim)));
    }
  }

  private tryEverything(twin: Twin, asked: Record<string, Feature>): void {
    for (const { requests = {} } of Object.values(asked))
      for (const cmd of Object.keys(requests) as RequestId[]) this.tryAll(twin, cmd);
  }

  private tryAll(twin: Twin, cmd: RequestId): void {
    const kinds = new Map<string, number>();
    /** By the first field, which mostly says what kind of thing is asked for: how often nothing new has come of it. */
    const stale = new Map<number | undefined, number>();
    for (const body of new Chance(cmd).some(bodiesOf(cmd, twin.told))) {
      const [first] = Object.values(body);
      const tired = stale.get(first) ?? 0;
      const found = tired < TIRED ? twin.sound({ cmd, body }) : undefined;
      if (!found) continue;
      const { gains, changes } = found;
      const kind = JSON.stringify([gains, changes]);
      const count = kinds.get(kind) ?? 0;
      kinds.set(kind, count + 1);
      const isNew = count < ALIKE && gains.length + changes.length > 0;
      stale.set(first, isNew ? 0 : tired + 1);
      if (isNew) this.note({ cmd, body }, gains.length > 0 && !changes.some((key) => TRADES.test(key)));
    }
  }

  private note(request: Request, isClaim: boolean): void {
    const text = JSON.stringify(request);
    if (!this.known.has(text)) (isClaim ? this.claims : this.deeds).push(request);
    this.known.add(text);
  }
}

function bodiesOf(cmd: RequestId, told: Twin['told']): Request['body'][] {
  const fields = (requestType(cmd)?.fieldsArray ?? [])
    .filter(({ name, type, repeated }) => !repeated && /int|bool/.test(type) && !ANSWERED.test(name))
    .slice(0, SMALL.length);
  const place = fields.length - 1;
  const small = Array.from({ length: SMALL[place]! }, (_, i) => i);
  let bodies: Request['body'][] = [{}];
  fields.forEach(({ name, type }, i) => {
    const known = i ? [] : [...(told.get(name) ?? [])].filter((one) => one > small.length).slice(0, TOLD[place]);
    const values = type === 'bool' ? [0, 1] : [...small, ...known];
    bodies = bodies.flatMap((body) => values.map((value) => ({ ...body, [name]: value })));
  });
  return bodies;
}
