import { type Id, idOf } from '#game/kyr/netconnection/Id';
import { dayOf, monthOf, startOf, weekdayOf } from '#game/kyr/render/sysTools/calendar';
import { headStartOf, nameOfZone } from '../servers.ts';
import { glanceAt } from './glance.ts';
import type { GameServer } from './index.ts';
import { Chance } from './kit/Chance.ts';
import type { Person } from './kit/people.ts';
import { HOUR } from './kit/periods.ts';
import type { Player, Role } from './Player.ts';
import { levelAt, type Resident, settle } from './Resident.ts';

/** So many zones in a row meet in what goes across servers. */
export const NEIGHBOURS = 3;
/** So many of a zone's players are known for being there of late, and as many for their power. */
const KNOWN = 100;

/** One of the servers that players choose from, with its calendar and its people. */
export class Zone {
  /** The day on which it opened, by the calendar. */
  private readonly firstDay: number;
  private settled?: readonly Resident[];
  private own?: { of: readonly Role[]; roles: readonly Role[] };
  private seen?: { until: number; ids: Set<Id> };

  constructor(
    readonly game: GameServer,
    readonly id: number,
  ) {
    this.firstDay = dayOf(game.clock.opened) - headStartOf(id);
  }

  get name(): string {
    return nameOfZone(this.id);
  }

  /**
   * The zones that meet across servers, itself among them; the oldest first. Of those that open within the next weeks the people
   * are there already, as beginners.
   */
  get neighbourhood(): Zone[] {
    const first = this.id - ((this.id - 1) % NEIGHBOURS);
    const ids = Array.from({ length: NEIGHBOURS }, (_, i) => first + i);
    return ids.map((one) => this.game.zone(one));
  }

  /** The oldest of them, which keeps what is common to all. */
  get host(): Zone {
    return this.neighbourhood[0]!;
  }

  /** The midnight at which it opened, in seconds. */
  get opened(): number {
    return startOf(this.firstDay);
  }

  /** The day of its life, the first being 1. */
  get day(): number {
    return this.dayOf(this.game.clock.seconds);
  }

  dayOf(seconds: number): number {
    return dayOf(seconds) - this.firstDay + 1;
  }

  /**
   * When a day of its life begins, or when clocks show so many seconds after its midnight. Today ends at `startOf(day + 1)`, which
   * isn't always 24 hours after it began.
   */
  startOf(day: number, after = 0): number {
    return startOf(this.firstDay + day - 1, after);
  }

  /** From 1 for Monday to 7. */
  get weekday(): number {
    return weekdayOf(this.game.clock.seconds);
  }

  /** The days of its life on which this month and the next one begin, and how many months there were before it. */
  get month(): { start: number; end: number; turn: number } {
    const { start, end, turn } = monthOf(this.game.clock.seconds);
    return { start: start - this.firstDay + 1, end: end - this.firstDay + 1, turn };
  }

  /** The level of those who are well ahead. */
  get worldLevel(): number {
    return levelAt(this.day, 0.9);
  }

  /** The keenest first. */
  get residents(): readonly Resident[] {
    this.settled ??= settle(this);
    return this.settled;
  }

  /** The roles that were made here. */
  get roles(): readonly Role[] {
    const { roles } = this.game;
    if (this.own?.of !== roles) this.own = { of: roles, roles: roles.filter(({ zone }) => zone === this.id) };
    return this.own.roles;
  }

  /** Its real players, whether they are there or not. It may be thousands: `known` are enough for most. */
  get players(): Player[] {
    return this.roles.map(({ id }) => this.game.playerOf(id)!);
  }

  /** Those who have been there on that day of its life, or since. */
  playersSince(day: number): Player[] {
    const { game } = this;
    const seconds = this.startOf(day);
    const isRecent = ({ id }: Role) => game.players.has(id) || glanceAt(game.world.store, id).left >= seconds;
    return this.roles.filter(isRecent).map(({ id }) => game.playerOf(id)!);
  }

  /** Those whom others meet: who is there, was there of late, or is among the strongest. In a small world that is everybody. */
  get known(): Player[] {
    const { game, roles } = this;
    if (roles.length <= 2 * KNOWN) return this.players;
    const now = game.time.passed();
    if (!this.seen || this.seen.until < now) {
      const glances = roles.map(({ id }) => ({ id, ...glanceAt(game.world.store, id) }));
      const latest = glances.toSorted((a, b) => b.left - a.left).slice(0, KNOWN);
      const strongest = glances.sort((a, b) => b.power - a.power).slice(0, KNOWN);
      this.seen = { until: now + HOUR * 1000, ids: new Set([...latest, ...strongest].map(({ id }) => id)) };
    }
    // they stay known when they leave
    for (const { id } of this.present) this.seen.ids.add(id);
    return [...this.seen.ids].map((id) => game.playerOf(id)!);
  }

  /** Those of them who are there now. */
  get present(): Player[] {
    return [...this.game.players.values()].filter(({ zone }) => zone === this);
  }

  /** Whom one may meet here. */
  get people(): Person[] {
    return [...this.known, ...this.residents];
  }

  /** Everybody who has such a name, known or not. */
  named(isMeant: (name: string) => boolean): Person[] {
    const players = this.roles.filter(({ name }) => isMeant(name)).map(({ id }) => this.game.playerOf(id)!);
    return [...players, ...this.residents.filter(({ name }) => isMeant(name))];
  }

  /** What a feature remembers for all who play here. */
  state<State extends object>(name: string, initial: () => State): State {
    return this.game.world.store.get(`${name}.zone${this.id}`, initial);
  }

  /** The same for an `initial` that always makes the same. */
  draft<State extends object>(name: string, initial: () => State): State {
    return this.game.world.store.draft(`${name}.zone${this.id}`, initial);
  }

  /** Chance that comes out the same whenever it is asked for in the same words: `zone.chance('offers', zone.day)`. */
  chance(...purpose: (number | string)[]): Chance {
    return new Chance(this.game.seed, this.id, ...purpose);
  }

  /** An id of somebody or something here. It carries the zone in its lowest 13 bits and the platform in the next 8. */
  idOf(serial: number): Id {
    return idOf(serial, (this.game.platform << 13) | (this.id & ZONE_BITS));
  }
}

export const ZONE_BITS = 0x1fff;
