import type { Partly, stRaceListInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { DAILY, type Goods, kept, lookOf, need, needCount, type Person, type Player, type Zone } from '../kit/index.ts';
import { functions } from '../kit/opening.ts';
import { sendMail } from '../mail/index.ts';

export interface StandingsRules {
  /** What mails call it. */
  title: string;
  /** Residents come as soon as they have the level at which this opens. */
  funcId: number;
  /** Its people come from all zones of a neighbourhood. */
  acrossZones?: boolean;
  /** At most so many of each zone's keenest residents take part; otherwise all. */
  residents?: number;
  /** How far above the first points the keenest resident ends a season, where that isn't `LEAD`. */
  lead?: number;
  /** Those that nobody stands behind, by their small ids, with the points from which they begin each season. */
  robots?: readonly { id: number; points: number }[];
  /** How many weeks a season has; otherwise one. It begins on a Monday. */
  weeks?: number;
  /** On which weekdays, from 1 for Monday, nobody may fight, so that nobody's points move. */
  isRestDay?(weekday: number): boolean;
  /** Nobody has a place before his first fight of a season. */
  fightersOnly?: boolean;
  /** What a place among `all` is called; otherwise it goes by its number. */
  nameOf?(place: number, all: number): string;
  /** What a place among `all` gets by mail for a day and for a season, if the player has fought in that season. */
  daily?(place: number, all: number): Goods | undefined;
  season?(place: number, all: number): Goods | undefined;
  /** What a player had still to fetch from the chests of a season when it ended. */
  unopened?(season: { fights: number; chest: number }): Goods[];
}

/** Somebody in the standings. A robot has no `person`. */
export interface Contender {
  id: Id;
  points: number;
  place: number;
  person?: Person;
}

const LikeCode = { NONE_LEFT: 2, NOBODY: 3, ONESELF: 4, LIKED: 5 };

export const FIRST_POINTS = 1000;
/** How far above that the keenest resident ends a season, once he has lived through some: half of it he gains in each. */
const LEAD = 1000;
/** The share of a season's gain that they have in a zone's first hour, so that beginners meet robots first. */
const HEAD_START = 0.25;
const MOST_WISHED = 100_000;
/** The most that a fight can move. */
const STAKE = 40;
/** From among how many places on either side rivals are drawn. */
const REACH = 15;

/** What the winner takes from the loser: the more, the further that one was ahead. */
export const pointsMoved = (winner: number, loser: number): number =>
  Math.max(1, Math.round(STAKE / (1 + 10 ** ((winner - loser) / 400))));

/**
 * A contest by points in seasons, among players, residents and robots. The mode fights its battles itself, tells who has
 * won, and calls `turn` in its `enter` and `newDay`:
 *
 *     const ladder = new Standings('ladder', { title: '跨服天梯', funcId: FunID.LADDER, acrossZones: true, season: prizeOf });
 *     ladder.join(player);
 *     const rivals = ladder.rivalsOf(player, 5);
 *     const moved = ladder.fought(player, rival, win);
 */
export class Standings {
  private readonly boardIn;
  private readonly todayOf;

  constructor(
    private readonly name: string,
    private readonly rules: StandingsRules,
  ) {
    this.boardIn = kept(`${name}.board`, () => ({
      /** The day up to which it has been paid. */
      day: 0,
      /** The points of the players who take part. */
      players: {} as Record<Id, { id: Id; points: number; fights: number; wins: number; chest: number }>,
      /** What residents and robots have lost to them in this season. */
      lost: {} as Record<Id, number>,
      likes: {} as Record<Id, number>,
    }));
    this.todayOf = kept(`${name}.likes`, () => ({ liked: [] as Id[] }), DAILY);
  }

  private get firstLevel(): number {
    return functions.row(this.rules.funcId).dwOpenLevel;
  }

  private zonesOf(zone: Zone): Zone[] {
    return this.rules.acrossZones ? zone.neighbourhood : [zone];
  }

  /** The zone that keeps the board, and by whose days it counts. */
  private homeOf(zone: Zone): Zone {
    return this.zonesOf(zone)[0]!;
  }

  private boardOf(zone: Zone) {
    return this.boardIn(this.homeOf(zone));
  }

  // ---- seasons ----

  private get days(): number {
    return 7 * (this.rules.weeks ?? 1);
  }

  /** How many days of its season lie before a day. */
  private daysInto(home: Zone, day: number): number {
    const firstMonday = ((home.day - home.weekday) % 7) + 1;
    return (day - firstMonday + 2 * this.days) % this.days;
  }

  /** On how many of the first days of a season there are fights. */
  private fightDays(days: number): number {
    const weekdays = Array.from({ length: days }, (_, i) => (i % 7) + 1);
    return weekdays.filter((weekday) => !this.rules.isRestDay?.(weekday)).length;
  }

  /** How much of its season's fights has been fought on a day. Today's come hour by hour. */
  private progressOn(home: Zone, day: number): number {
    const into = this.daysInto(home, day);
    const before = this.fightDays(into);
    const today = home.game.clock.progress(home.startOf(day), home.startOf(day + 1));
    return (before + (this.fightDays(into + 1) - before) * today) / this.fightDays(this.days);
  }

  /**
   * What residents have gained by a day, in seasons. From one to the next they keep half, as players do: that comes to a whole
   * one with the years. But a zone may open in the middle of a season, and then nobody has more than its days could bring.
   */
  private gainedBy(home: Zone, day: number): number {
    const missed = this.daysInto(home, 1);
    const missedShare = this.fightDays(missed) / this.fightDays(this.days);
    const seasonsBefore = (day - this.daysInto(home, day) - 1 + missed) / this.days;
    return this.progressOn(home, day) + 1 - (1 + missedShare - HEAD_START) / 2 ** seasonsBefore;
  }

  /** When the season ends, in seconds. */
  endOf(zone: Zone): number {
    const home = this.homeOf(zone);
    return home.startOf(home.day - this.daysInto(home, home.day) + this.days);
  }

  /** Closes the days and seasons that have passed, and mails what they have earned to all, there or away. */
  turn(zone: Zone): void {
    const home = this.homeOf(zone);
    const board = this.boardOf(home);
    for (let day = board.day || home.day; day < home.day; day++) {
      const endsSeason = this.daysInto(home, day + 1) === 0;
      this.payOut(home, day, '每日', this.rules.daily);
      if (!endsSeason) continue;
      this.payOut(home, day, '赛季', this.rules.season);
      this.emptyChests(home, day);
      board.lost = {};
      for (const one of Object.values(board.players)) {
        Object.assign(one, { points: Math.round((one.points + FIRST_POINTS) / 2), fights: 0, wins: 0, chest: 0 });
      }
    }
    board.day = home.day;
  }

  private payOut(home: Zone, day: number, kind: string, prizeOf?: StandingsRules['daily']): void {
    const { title, nameOf = (place: number) => `第${place}名` } = this.rules;
    const fighters = Object.values(this.boardOf(home).players).filter(({ fights }) => fights);
    if (!prizeOf || !fighters.length) return;
    const ranking = this.placed(home, day);
    for (const { id } of fighters) {
      const { place } = ranking.find((one) => one.id === id)!;
      const goods = prizeOf(place, ranking.length);
      const text = `你在${title}的${kind}结算中名列${nameOf(place, ranking.length)}。奖励附在信里，请收好。`;
      if (goods)
        sendMail(home.game.playerOf(id)!, { title: `${title}${kind}奖励`, text, goods }, home.startOf(day + 1));
    }
  }

  private emptyChests(home: Zone, day: number): void {
    const { title, unopened } = this.rules;
    for (const season of Object.values(this.boardOf(home).players)) {
      const goods = unopened?.(season);
      if (!goods?.length) continue;
      const text = `${title}的赛季结束了，你还有宝箱没打开。里面的东西随信奉上。`;
      sendMail(home.game.playerOf(season.id)!, { title: `${title}宝箱补发`, text, goods }, home.startOf(day + 1));
    }
  }

  // ---- who stands where ----

  /** Enters a player unless he takes part already, and gives his season, which may be changed in place. */
  join({ zone, id }: Player) {
    const { players } = this.boardOf(zone);
    players[id] ??= { id, points: FIRST_POINTS, fights: 0, wins: 0, chest: 0 };
    return players[id];
  }

  /** Puts a player where somebody of his points stands, as developers wish. */
  putAt(player: Player, points = FIRST_POINTS): void {
    needCount(points, MOST_WISHED);
    this.join(player).points = points;
  }

  /** The season of one who may not take part. */
  seasonOf({ zone, id }: Player): ReturnType<Standings['join']> | undefined {
    return this.boardOf(zone).players[id];
  }

  /** Everybody, the best first. */
  ranking(zone: Zone, day = this.homeOf(zone).day): Contender[] {
    const home = this.homeOf(zone);
    const { players, lost } = this.boardOf(home);
    const into = this.daysInto(home, day);
    const lead = ((this.rules.lead ?? LEAD) * this.gainedBy(home, day)) / 2;
    const luck = home.chance(this.name, day - into);
    const residents = this.zonesOf(zone)
      .flatMap((one) => one.residents.slice(0, this.rules.residents))
      .map((person) => {
        const points = FIRST_POINTS + Math.round(lead * person.zeal ** 2 * (0.94 + 0.06 * luck.next()));
        return { id: person.id, points, person };
      })
      .filter(({ person }) => person.levelBy(home.startOf(day)) >= this.firstLevel);
    const others = [...residents, ...(this.rules.robots ?? [])];
    return [
      ...Object.values(players).map(({ id, points }) => ({ id, points, person: zone.game.playerOf(id) })),
      ...others.map((one) => ({ ...one, points: one.points - (lost[one.id] ?? 0) })),
    ]
      .sort((a, b) => b.points - a.points)
      .map((one, i) => ({ ...one, place: i + 1 }));
  }

  /** Those who have a place, the best first. */
  placed(zone: Zone, day?: number): Contender[] {
    const ranking = this.ranking(zone, day);
    if (!this.rules.fightersOnly) return ranking;
    const { players } = this.boardOf(zone);
    return ranking.filter(({ id }) => players[id]?.fights !== 0).map((one, i) => ({ ...one, place: i + 1 }));
  }

  find(zone: Zone, id: Id): Contender | undefined {
    return this.ranking(zone).find((one) => one.id === id);
  }

  /** From 1; 0 for who has none. */
  placeOf({ zone, id }: Person): number {
    return this.placed(zone).find((one) => one.id === id)?.place ?? 0;
  }

  /**
   * Some of those around a player, new ones each time. Nearly half of them stand behind him, so that he can beat somebody.
   * Real players come first, for up to half of the places.
   */
  rivalsOf(player: Player, count: number): Contender[] {
    const ranking = this.ranking(player.zone);
    const own = ranking.findIndex(({ id }) => id === player.id);
    const ahead = player.chance.some(ranking.slice(Math.max(0, own - REACH), own));
    const behind = player.chance.some(ranking.slice(own + 1, own + 1 + REACH));
    const half = Math.floor(count / 2);
    const { players } = this.boardOf(player.zone);
    const real = [...ahead, ...behind].filter(({ id }) => players[id]).slice(0, half);
    return [...new Set([...real, ...behind.slice(0, half), ...ahead, ...behind])].slice(0, count);
  }

  /** Counts a player's attack. If he has won he takes points from the defender; gives how many. */
  fought(player: Player, defender: Contender, win: boolean): number {
    const own = this.join(player);
    own.fights++;
    if (!win) return 0;
    const { players, lost } = this.boardOf(player.zone);
    const moved = pointsMoved(own.points, defender.points);
    own.wins++;
    own.points += moved;
    const other = players[defender.id];
    if (other) other.points -= moved;
    else lost[defender.id] = (lost[defender.id] ?? 0) + moved;
    return moved;
  }

  // ---- likes ----

  /** Whom a player has liked today. */
  likedBy(player: Player): readonly Id[] {
    return this.todayOf(player).liked;
  }

  /** With those that residents give to whoever is well ahead. */
  likesOf(zone: Zone, { id, place }: Contender): number {
    return (this.boardOf(zone).likes[id] ?? 0) + Math.floor(60 / place);
  }

  /** Refuses with a `LikeCode`, or counts it. */
  like(player: Player, id: Id, mostADay: number): void {
    const { liked } = this.todayOf(player);
    need(id !== player.id, LikeCode.ONESELF);
    need(this.find(player.zone, id), LikeCode.NOBODY);
    need(!liked.includes(id), LikeCode.LIKED);
    need(liked.length < mostADay, LikeCode.NONE_LEFT);
    liked.push(id);
    const { likes } = this.boardOf(player.zone);
    likes[id] = (likes[id] ?? 0) + 1;
  }

  /** Somebody as the rankings of the arenas list him. Of a robot the mode has to add what its table says. */
  asListed(zone: Zone, one: Contender, lineUp: number): Partly<stRaceListInfo> {
    const entry = { racepoint: one.points, worship: this.likesOf(zone, one) };
    if (!one.person) return { ...entry, botid: Number(one.id) };
    const {
      myname: name,
      lev,
      sex,
      headId,
      bodyId,
      headframeid: headframe,
      titleid: titleId,
      fightscore,
    } = lookOf(one.person);
    return {
      ...entry,
      onlyid: one.id,
      name,
      lev,
      sex,
      headId,
      bodyId,
      headframe,
      titleId,
      fightscore: fightscore?.[lineUp],
    };
  }
}
