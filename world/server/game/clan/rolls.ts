// Who is in which guild. Residents sit where the seed has put them; only what differs from that is saved.

import { Post } from '#features/clan/ClanCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { kept, type Person } from '../kit/index.ts';
import type { Resident } from '../Resident.ts';
import { ZONE_BITS, type Zone } from '../Zone.ts';

interface Seat {
  guild: number;
  post: number;
  joined: number;
  /** When he was given his post, if somebody has. */
  since?: number;
}

interface OldGuild {
  size: number;
  /** Its name and its notice, in each of the zones that meet across servers. */
  named: readonly (readonly [name: string, notice: string])[];
}

/** The guilds that a zone has from its first day, the keenest first. */
export const OLD_GUILDS: readonly OldGuild[] = [
  {
    size: 26,
    named: [
      ['今晚吃面', '白天打酋长，晚上逛拍卖，打完一起吃面。迟到的人洗碗，洗碗的人可以多加一个蛋。'],
      ['灯亮再睡', '最后下线的人关灯，关灯之前先打首领。'],
      ['山下有灯', '山上也有，只是要自己点。捐献随缘，首领必打。'],
    ],
  },
  {
    size: 28,
    named: [
      ['长桥夜话', '桥很长，话很多。捐献随意，首领必打。'],
      ['短亭早茶', '茶凉得快，首领跑得慢。先打首领，再喝茶。'],
      ['听雨的屋檐', '下雨也照常开门。记得带伞，也记得捐献。'],
    ],
  },
  {
    size: 27,
    named: [
      ['屋顶巡逻队', '本会不走楼梯。新人请自备梯子，用完归还。'],
      ['巷口守夜人', '夜里只认两样：灯，和会里的人。'],
      ['后院修钟队', '钟修好之前，大家凭感觉集合。'],
    ],
  },
  {
    size: 25,
    named: [
      ['雷塔对表处', '每天准时上线。几点算准时，还在讨论。'],
      ['晴天收伞铺', '借伞不用押金，还伞请带一句好话。'],
      ['风筝回收站', '断线的风筝和迷路的新人，我们都收。'],
    ],
  },
  {
    size: 24,
    named: [
      ['点亮半城', '另外半城，等你来点。'],
      ['一盏就够', '一人一盏，凑起来就是一条街。'],
      ['满街月色', '月色不用捐，灯油要。'],
    ],
  },
  {
    size: 24,
    named: [
      ['微辣俱乐部', '真的只是微辣。水在进门左手边。'],
      ['多加香菜', '不吃香菜的也欢迎，我们替你吃。'],
      ['少糖去冰', '脾气温和，打首领的时候除外。'],
    ],
  },
  {
    size: 23,
    named: [
      ['渡口候船室', '船还没来，先打个首领。'],
      ['末班渡船', '赶不上也没关系，船会绕回来接你。'],
      ['潮廊晾衣绳', '衣服晾着，人去打首领了。'],
    ],
  },
  {
    size: 22,
    named: [
      ['夜巷杂货铺', '除了天亮，什么都收，包括新人。'],
      ['旧书修补摊', '缺页的故事，会里的人替你补上。'],
      ['街角包子铺', '第一笼留给上线最早的人。'],
    ],
  },
  {
    size: 21,
    named: [
      ['点灯司食堂', '来了就是一家人，先去打饭。'],
      ['晨阶茶水间', '茶是热的，消息也是。'],
      ['炉街暖手会', '冬天围炉，夏天也围，习惯了。'],
    ],
  },
  {
    size: 20,
    named: [
      ['早睡早起', '不用每天上线，记得睡觉就行。'],
      ['慢慢来', '不催上线，不催捐献，只催你吃饭。'],
      ['明天再说', '今天先把今天的首领打了。'],
    ],
  },
];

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
  last: OLD_GUILDS.length,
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
  for (const [i, { size }] of OLD_GUILDS.entries()) {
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
  const { seats } = rollsOf(zone);
  seats[id] = seat;
  seated.delete(seats);
}

/** Who sits where, by guild, as long as nobody moves: a list of guilds asks for all members of each, several times. */
const seated = new WeakMap<object, Map<number, { players: Id[]; residents: Resident[] }>>();

function seatedIn(zone: Zone) {
  const { seats } = rollsOf(zone);
  const known = seated.get(seats);
  if (known) return known;
  const guilds = new Map<number, { players: Id[]; residents: Resident[] }>();
  const bySeed = seededSeats(zone);
  const membersIn = (id: Id) => {
    const guild = (id in seats ? seats[id] : bySeed.get(id))?.guild;
    if (guild === undefined) return undefined;
    if (!guilds.has(guild)) guilds.set(guild, { players: [], residents: [] });
    return guilds.get(guild);
  };
  for (const { id } of zone.roles) membersIn(id)?.players.push(id);
  for (const resident of zone.residents) membersIn(resident.id)?.residents.push(resident);
  seated.set(seats, guilds);
  return guilds;
}

export function membersOf(zone: Zone, guild: number): Person[] {
  const { players = [], residents = [] } = seatedIn(zone).get(guild) ?? {};
  return [...players.map((id) => zone.game.playerOf(id)!), ...residents];
}

/** His `Post`; -1 without a guild. */
export const postOf = (person: Person): number => seatOf(person)?.post ?? -1;
