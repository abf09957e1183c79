// What is known of a zone's war, and the words in which the rest of it is written.

import { ROBOTS } from '#features/clan/battle/city/cityRecords';
import { CBCityTpl } from '#features/clan/battle/tpl/CBCityTpl';
import { CBRobotTpl } from '#features/clan/battle/tpl/CBRobotTpl';
import { adjoining, type Stage, stageAt } from '#features/clan/battle/warRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import type { LineUp } from '../../format/index.ts';
import {
  type Chance,
  DAY,
  HOUR,
  kept,
  type Lot,
  type Player,
  parameter,
  Resident,
  table,
  type Zone,
} from '../../kit/index.ts';
import { Guild, guildsOf } from '../guilds.ts';

export { ROBOTS };
export const cityRows = table(CBCityTpl);
export const robotRows = table(CBRobotTpl);

export const SEASON = 14 * DAY;
/** So far into a season the world opens: its map isn't empty. */
const HEAD_START = 6 * DAY;
const FIRST_WRITS = 400;
const LOG_LENGTH = 200;

/** A team that stands in a city. */
export interface Troop {
  /** Who has sent it; of a garrison, its row. */
  owner: Id;
  guild: number;
  /** A player's. Residents come with their main team. */
  lineUp?: LineUp;
  /** The share of their hit points that its fights have left its heroes, by their cells. */
  hp: Record<number, number>;
}

/** An attack on a city, from its declaration until it is decided. */
export interface Contest {
  attacker: number;
  troops: Troop[];
  /** When the fighting begins. */
  begins: number;
  /** An officer has chosen that moment. */
  isTimed?: boolean;
  /** It is the counter-attack of a guild that has just lost the city. It `begins` at 0 until an officer starts it. */
  isCounter?: boolean;
  record?: number;
}

export interface City {
  id: number;
  owner: number;
  guards: Troop[];
  /** Its `titles` are those that the leader has granted, by member. */
  country?: { flag: number; name: string; titles?: Record<Id, number> };
  /** By guild. */
  marks: Record<number, number>;
  bid?: { guild: number; writs: number };
  contest?: Contest;
}

/** What a guild has in this season. */
interface Camp {
  writs: number;
  points: number;
  activity: number;
  supplies: number;
}

/** A line of the logs of a city and of the guilds that it concerns. */
export interface WarEvent {
  time: number;
  city: number;
  guilds: number[];
  text: string;
  record?: number;
}

/** The fights of one contest. */
export interface WarRecord {
  id: number;
  city: number;
  time: number;
  leftName: string;
  rightName: string;
  /** Their numbers among the replays. */
  fights: number[];
  leftWins: number;
  rightWins: number;
  isTaken?: boolean;
}

/** What is to happen at a moment; `of` names the guild, the city or the convoy. */
export interface Appointment {
  time: number;
  what:
    | 'declare'
    | 'closeBids'
    | 'fight'
    | 'truce'
    | 'counter'
    | 'giveUp'
    | 'decide'
    | 'ambush'
    | 'arrive'
    | 'midnight';
  of: number;
}

const newSeason = () => ({
  /** The midnight at which it ends; 0 until somebody looks at the war. */
  end: 0,
  cities: {} as Record<number, City>,
  camps: {} as Record<number, Camp>,
  /** The teams that each person has defeated. */
  kills: {} as Record<Id, number>,
  /** The action points that heroes have spent today, by `heroKey`. */
  spent: {} as Record<string, number>,
  events: [] as WarEvent[],
  records: [] as WarRecord[],
  /** The earliest first. */
  agenda: [] as Appointment[],
});

const stateOf = kept('clanBattle', () => ({ ...newSeason(), lastRecord: 0 }));

/** A player's own part in it. */
export const soldierOf = kept('clanBattle.soldier', () => ({
  /** When he first looked at the war: it pays him from then on. */
  since: 0,
  letters: [] as { title: string; text: string; goods: Lot[]; time: number }[],
  /** When he has defeated teams of which nobody has been told yet. */
  victories: [] as number[],
}));

export const heroKey = (owner: Id, hero: number): string => `${owner}_${hero}`;

/** The end of the season that runs at a moment. All zones begin theirs on the same day. */
export function seasonEndAt({ game }: Zone, time: number): number {
  const { clock } = game;
  const seasons = Math.floor((clock.dayOf(time) * DAY + HEAD_START) / SEASON) + 1;
  return onClock(clock.opened, seasons * SEASON - HEAD_START);
}

declare module '../../Feature.ts' {
  interface Feature {
    /** The statuses that it gives a guild's teams in the war. */
    warBuffs?(war: War, guild: number): number[];
    /** A day of the war ends, at `war.time`, perhaps long ago. Nothing may be sent from here: there is `war.post`. */
    warDayEnds?(war: War): void;
  }
}

/** A handle, to be had from `warOf`: it is good for one request. */
export class War {
  readonly state: ReturnType<typeof stateOf>;
  /** Now; but while the war catches up, the moment of what is happening. */
  time: number;

  constructor(readonly zone: Zone) {
    this.state = stateOf(zone);
    this.time = zone.game.clock.seconds;
  }

  get stage(): Stage {
    return stageAt(this.time, parameter).stage;
  }

  /** The zone's day. */
  get day(): number {
    return this.zone.dayOf(this.time);
  }

  /** A moment of that day, by the global parameter of its hour. */
  hour(id: number): number {
    return this.zone.startOf(this.day, parameter(id) * HOUR);
  }

  chance(...purpose: (number | string)[]): Chance {
    return this.zone.chance('war', this.day, ...purpose);
  }

  get cities(): City[] {
    return Object.values(this.state.cities);
  }

  city(id: number): City | undefined {
    return this.state.cities[id];
  }

  get guilds(): Guild[] {
    return guildsOf(this.zone);
  }

  guild(id: number): Guild {
    return new Guild(this.zone, id);
  }

  campOf(guild: number): Camp {
    this.state.camps[guild] ??= { writs: FIRST_WRITS, points: 0, activity: 0, supplies: 0 };
    return this.state.camps[guild];
  }

  citiesOf(guild: number): City[] {
    return this.cities.filter(({ owner }) => owner === guild);
  }

  /** The city of its country. */
  capitalOf(guild: number): City | undefined {
    return this.citiesOf(guild).find(({ country }) => country);
  }

  /** The cities of others that it may attack. */
  reachOf(guild: number): City[] {
    const held = this.citiesOf(guild).map(({ id }) => cityRows.row(id));
    const near = adjoining(held, cityRows.all);
    return this.cities.filter(({ id, owner }) => near.has(id) && owner !== guild);
  }

  buffsOf(guild: number): number[] {
    if (guild === ROBOTS) return [];
    const ofCities = this.citiesOf(guild).flatMap(({ id }) => cityRows.row(id).buff || []);
    return [
      ...ofCities,
      ...this.zone.game.features.having('warBuffs').flatMap(({ warBuffs }) => warBuffs(this, guild)),
    ];
  }

  /** All teams that stand anywhere. */
  get troops(): { city: City; troop: Troop }[] {
    return this.cities.flatMap((city) =>
      [...city.guards, ...(city.contest?.troops ?? [])].map((troop) => ({ city, troop })),
    );
  }

  /** Who holds a city, or attacks it, as logs say it. */
  nameOf(side: number, { id }: City): string {
    return side === ROBOTS ? `${cityRows.row(id).name}守军` : this.guild(side).name;
  }

  note(city: City, guilds: number[], text: string, record?: number): void {
    const { events } = this.state;
    events.push({ time: this.time, city: city.id, guilds, text, ...(record && { record }) });
    events.splice(0, events.length - LOG_LENGTH);
  }

  found(city: City, flag: number, name: string): void {
    city.country = { flag, name };
    this.note(city, [city.owner], `${this.nameOf(city.owner, city)}在${cityRows.row(city.id).name}建立了${name}`);
  }

  appoint(time: number, what: Appointment['what'], of = 0): void {
    const { agenda } = this.state;
    agenda.splice(agenda.findLastIndex((one) => one.time <= time) + 1, 0, { time, what, of });
  }

  /** The real players of a guild who take part. */
  soldiersOf(guild: number): Player[] {
    return this.guild(guild).members.filter(
      (one): one is Player => !(one instanceof Resident) && soldierOf(one).since > 0,
    );
  }

  /** A mail that leaves when the request is over: what catches up may still be taken back by a refusal. */
  post(player: Player, title: string, text: string, goods: Lot[]): void {
    soldierOf(player).letters.push({ title, text, goods, time: this.time });
  }

  /** Begins the season of this moment, with all cities in the hands of their garrisons. */
  reset(): void {
    const cities = cityRows.all.map(({ id }) => [id, { id, owner: ROBOTS, guards: [], marks: {} }]);
    const end = seasonEndAt(this.zone, this.time);
    Object.assign(this.state, newSeason(), { end, cities: Object.fromEntries(cities) });
  }
}
