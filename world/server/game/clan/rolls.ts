// Who is in which guild. Residents sit where the seed has put them; only what differs from that is saved.

import { Post } from '#features/clan/ClanCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { kept, type Person } from '../kit/index.ts';
import { ZONE_BITS, type Zone } from '../Zone.ts';

export interface Seat {
  guild: number;
  post: number;
  joined: number;
}

/** The guilds that a zone has from its first day, the keenest first: name, members, notice. */
export const OLD_GUILDS = [
  ['今晚吃面', 26, '白天打酋长，晚上逛拍卖，打完一起吃面。迟到的人洗碗，洗碗的人可以多加一个蛋。'],
  ['长桥夜话', 28, '桥很长，话很多。捐献随意，首领必打。'],
  ['屋顶巡逻队', 27, '本会不走楼梯。新人请自备梯子，用完归还。'],
  ['雷塔对表处', 25, '每天准时上线。几点算准时，还在讨论。'],
  ['半城灯火', 24, '另外半城，等你来点。'],
  ['微辣俱乐部', 24, '真的只是微辣。水在进门左手边。'],
  ['渡口候船室', 23, '船还没来，先打个首领。'],
  ['夜巷杂货铺', 22, '除了天亮，什么都收，包括新人。'],
  ['点灯司食堂', 21, '来了就是一家人，先去打饭。'],
  ['早睡早起', 20, '不用每天上线，记得睡觉就行。'],
] as const;

/** One of so many residents is in no guild, and may knock at a player's. */
const LONER = 5;
/** By so many places in keenness a resident may miss the guild of his equals. */
const SCATTER = 90;
const SERIALS = 1 << 11;

/** A guild's id carries its platform and its zone above the serial number. */
export const guildIdOf = ({ game, id }: Zone, serial: number): number =>
  (game.platform * (ZONE_BITS + 1) + (id & ZONE_BITS)) * SERIALS + serial;
export const serialOf = (guildId: number): number => guildId % SERIALS;
export const zoneIdOf = (guildId: number): number => Math.floor(guildId / SERIALS) & ZONE_BITS;

export const rollsOf = kept('clan', () => ({
  /** `null` for a resident who has left the guild of his seed. */
  seats: {} as Record<Id, Seat | null>,
  /** The serial numbers of those that stand. */
  guilds: OLD_GUILDS.map((_, i) => i + 1),
  last: OLD_GUILDS.length as number,
}));

const seeded = new WeakMap<Zone, Map<Id, Seat>>();

function seededSeats(zone: Zone): Map<Id, Seat> {
  const known = seeded.get(zone);
  if (known) return known;
  const chance = zone.chance('guilds');
  const queue = zone.residents
    .filter((_, i) => (i + 1) % LONER)
    .map((resident, i) => ({ resident, place: i + chance.between(0, SCATTER) }))
    .sort((a, b) => a.place - b.place);
  const seats = new Map<Id, Seat>();
  for (const [i, [, size]] of OLD_GUILDS.entries()) {
    const members = queue.splice(0, size).sort((a, b) => b.resident.zeal - a.resident.zeal);
    for (const [rank, { resident }] of members.entries()) {
      const post = [Post.MASTER, Post.SUBMASTER][rank] ?? Post.MASS;
      seats.set(resident.id, { guild: guildIdOf(zone, i + 1), post, joined: zone.opened });
    }
  }
  seeded.set(zone, seats);
  return seats;
}

export function seatOf({ id, zone }: Person): Readonly<Seat> | undefined {
  const { seats } = rollsOf(zone);
  return id in seats ? (seats[id] ?? undefined) : seededSeats(zone).get(id);
}

export function setSeat({ id, zone }: Person, seat: Seat | null): void {
  rollsOf(zone).seats[id] = seat;
}

export function membersOf(zone: Zone, guild: number): Person[] {
  const [{ seats }, bySeed] = [rollsOf(zone), seededSeats(zone)];
  return zone.people.filter(({ id }) => (id in seats ? seats[id] : bySeed.get(id))?.guild === guild);
}

/** His `Post`; -1 without a guild. */
export const postOf = (person: Person): number => seatOf(person)?.post ?? -1;
