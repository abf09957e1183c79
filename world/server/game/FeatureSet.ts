import type { RequestId } from '#game/kyr/netconnection/command';
import type { Clock } from './Clock.ts';
import type { Feature, Unclaimed } from './Feature.ts';
import { type Deed, did } from './kit/deeds.ts';
import { tellSurely } from './kit/gains.ts';
import type { Keeper } from './kit/goods.ts';
import { kept } from './kit/kept.ts';
import { type Lot, lotsOf } from './kit/lots.ts';
import { needOpen } from './kit/opening.ts';
import { FAILED, Refusal } from './kit/refusals.ts';
import type { Player } from './Player.ts';
import { VETERAN } from './veteran.ts';
import type { Zone } from './Zone.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** A period is over, and has taken these with it. Whoever hears this keeps them for the player. */
    leftUnclaimed: { names: string[]; lots: Lot[] };
  }
}

/** What all others stand on. They follow by the alphabet, as far as `after` lets them. */
const GROUND = ['role', 'bag', 'savedData', 'campaign', 'card'];

/** The day of a neighbourhood's oldest zone on which anybody there was last. */
const closedOf = kept('closed', () => ({ day: 0 }));
/**
 * The day on which the player was last there, the last on which he was rescued from losing anything, and the features that
 * have done for him what they do only once.
 */
const seenOf = kept('seen', () => ({ day: -1, rescued: -1, begin: [] as string[], veteran: [] as string[] }));

/** A look back finds nothing over that has ended since then. A machine's clock may have been set back all the same. */
const hasTurned = ({ isBack }: Clock, last: number, today: number) => (isBack ? last < today : last !== today);

/** All features of a game server, each called in its turn. */
export class FeatureSet {
  /** Whose request is being answered. */
  asking?: Player;
  private readonly all: readonly Feature[];
  readonly keepers: readonly Keeper[];
  /** By the ids of the things that they were asked about. */
  private readonly keeperById = new Map<number, Keeper>();
  private readonly byName = new Map<string, Feature>();
  /** Who answers a command. */
  private readonly owners = new Map<string, string>();
  /** What `having` has found. */
  private readonly parts = new Map<keyof Feature, readonly Feature[]>();

  constructor(
    features: Readonly<Record<string, Feature>>,
    private readonly complain: (error: unknown) => void,
  ) {
    const place = (name: string, waiting: string[]): void => {
      const way = [...waiting, name].join(' after ');
      const feature = features[name];
      if (!feature) throw new Error(`${way}: there is no such feature`);
      if (waiting.includes(name)) throw new Error(`${way}: one of them has to be first`);
      for (const earlier of feature.after ?? []) place(earlier, [...waiting, name]);
      this.byName.set(name, feature);
    };
    for (const name of [...GROUND, ...Object.keys(features).sort()]) place(name, []);
    this.all = [...this.byName.values()];
    this.keepers = this.all.flatMap(({ keeper }) => keeper ?? []);
    for (const [name, { requests = {} }] of this.byName) {
      for (const cmd of Object.keys(requests)) {
        if (this.owners.has(cmd)) throw new Error(`both ${this.owners.get(cmd)} and ${name} answer "${cmd}"`);
        this.owners.set(cmd, name);
      }
    }
  }

  /** Who holds a thing for players. */
  keeperOf(id: number): Keeper {
    const keeper = this.keeperById.get(id) ?? this.keepers.findLast((one) => one.keeps(id));
    if (!keeper) throw new Error(`nobody keeps ${id}`);
    this.keeperById.set(id, keeper);
    return keeper;
  }

  /** Those that have a part in something. Few have, and rankings ask for hundreds of people. */
  having<Part extends keyof Feature>(part: Part): readonly (Feature & Required<Pick<Feature, Part>>)[] {
    const known = this.parts.get(part) ?? this.all.filter((feature) => feature[part]);
    this.parts.set(part, known);
    return known as readonly (Feature & Required<Pick<Feature, Part>>)[];
  }

  answer(player: Player, cmd: RequestId, body: unknown): void {
    const feature = this.byName.get(this.owners.get(cmd) ?? '');
    if (!feature) throw new Error(`nobody answers "${cmd}"`);
    const { told } = player;
    this.asking = player;
    player.game.world.store.onTrial((undo) => {
      try {
        if (feature.funcId) needOpen(player, feature.funcId, feature.closed);
        tellSurely(player, () => (feature.requests![cmd] as (player: Player, body: unknown) => void)(player, body));
      } catch (error) {
        // what the client has been told has to stay true
        const late = player.told > told;
        if (!late) undo();
        // it waits for an answer, also where the fault is ours
        const code = error instanceof Refusal ? error.code : FAILED;
        player.lacks = error instanceof Refusal ? error.lacks : undefined;
        if (feature.refused) feature.refused(player, code, cmd, body);
        else player.result(cmd, code);
        player.lacks = undefined;
        if (!(error instanceof Refusal)) throw error;
        player.game.onRefusal?.(cmd, body, error);
        if (late) throw new Error(`"${cmd}" was refused after it had changed something`, { cause: error });
      }
    });
    this.tell('afterwards', player);
    this.asking = undefined;
  }

  hear(player: Player, deed: Deed): void {
    for (const { deeds, anyDeed } of this.all) {
      for (const listener of [deeds?.[deed.name] as typeof anyDeed, anyDeed]) {
        if (listener) this.attempt(() => listener(player, deed));
      }
    }
  }

  /** Does what is due before a player enters. His client hears nothing of it: `enter` will tell how things stand. */
  prepare(player: Player): void {
    this.once(player, 'begin');
    if (player.role.account === VETERAN) {
      for (const feature of this.once(player, 'veteran')) this.attempt(() => feature.veteransPast?.(player));
    }
    this.turnDay(player);
  }

  /** Gives every feature its turn at a moment of the player's stay. */
  tell(moment: 'enter' | 'ready' | 'afterwards' | 'meanwhile' | 'leave', player: Player): void {
    for (const feature of this.all) this.attempt(() => feature[moment]?.(player));
  }

  /** Closes the last day on which anybody was there, in all zones that meet. */
  private closeDay(host: Zone): void {
    const closed = closedOf(host);
    const last = closed.day;
    if (!hasTurned(host.game.clock, last, host.day)) return;
    closed.day = host.day;
    if (!last) return;
    for (const { closeDay } of this.having('closeDay')) {
      for (const zone of host.neighbourhood) {
        this.attempt(() => closeDay(zone, host.startOf(last + 1)));
      }
    }
  }

  /** Tells whether this day is new to the player. */
  turnDay(player: Player): boolean {
    const seen = seenOf(player);
    const { day } = seen;
    if (day === player.game.clock.today) return false;
    this.rescue(player);
    seen.day = player.game.clock.today;
    if (day >= 0) for (const { newDay } of this.all) this.attempt(() => newDay?.(player));
    did(player, 'cameIn');
    return true;
  }

  /**
   * Before anything of a player begins anew, what he could still claim of it when he was last there is kept for him. It may be
   * somebody else who touches it first. Tells whether there was anything to look after.
   */
  rescue(player: Player): boolean {
    const { zone } = player;
    const { clock } = player.game;
    this.closeDay(zone.host);
    const seen = seenOf(player);
    const last = Math.max(seen.day, seen.rescued);
    if (last < 0 || !hasTurned(clock, last, clock.today)) return false;
    seen.rescued = clock.today;
    const all = this.having('unclaimed').flatMap(({ unclaimed }) => unclaimed);
    const periods = () => all.map(({ period }) => period(zone));
    const asOfDay = <Result>(day: number, look: () => Result) =>
      clock.asOf(zone.startOf(zone.day - clock.today + day + 1) - 1, look);
    const [his, before, now] = [asOfDay(seen.day, periods), asOfDay(last, periods), periods()];
    const over = all.filter((_, i) => his[i] === before[i] && before[i] !== now[i]);
    const [names, lots]: [string[], Lot[]] = [[], []];
    const collect = ({ name, goods }: Unclaimed) => {
      const due = lotsOf(goods(player));
      if (due.length) names.push(name);
      lots.push(...due);
    };
    asOfDay(last, () => over.forEach((one) => this.attempt(() => collect(one))));
    if (lots.length) did(player, 'leftUnclaimed', { names, lots });
    return true;
  }

  /** Gives those whose turn it was. */
  private once(player: Player, what: 'begin' | 'veteran'): Feature[] {
    const done = seenOf(player)[what];
    const due = [...this.byName].filter(([name, feature]) => feature[what] && !done.includes(name));
    return due.map(([name, feature]) => {
      done.push(name);
      this.attempt(() => feature[what]?.(player));
      return feature;
    });
  }

  /** One feature that fails doesn't keep the others from their turn. */
  private attempt(what: () => void): void {
    try {
      what();
    } catch (error) {
      this.complain(error);
    }
  }
}
