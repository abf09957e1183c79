/*
 * Runs a daily fight whose damage counts for two rankings, one of players and one of guilds.
 * Players' damage is stored in one hunt for the zone, while residents' efforts are worked out from
 * chance and the clock whenever a list is needed. A request passes the window and count checks
 * into the combat mode, whose settle step books the damage and tells the guild's present members.
 * Prizes go out with the first news update or settled fight after the window has closed. That
 * payment has to come before a new day's hunt, which replaces the old efforts.
 */
import { ClanCmd, ClanCode } from '#features/clan/ClanCmd';
import { ClanLeaderCmd } from '#features/clan/leader/ClanLeaderCmd';
import { ChieftainGp, ClanLeaderTpl, hoursOf, Operate } from '#features/clan/leader/chieftainRules';
import { RankID } from '#features/rank/RankID';
import { RankRwdTpl } from '#features/rank/tpl/RankRwdTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { Mode, pooled, teamSide, withPower } from '../combat/index.ts';
import { teamOf } from '../format/index.ts';
import {
  Coin,
  DAILY,
  did,
  type Feature,
  FunID,
  type Goods,
  kept,
  need,
  type Player,
  parameter,
  refuse,
  reward,
  table,
} from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { asEntry } from '../rank/rankings.ts';
import type { Zone } from '../Zone.ts';
import { bossSide } from './boss.ts';
import { clanManners, type Guild, guildOf, guildsOf, keptUpBy, mightOf, needGuild, tellNews } from './guilds.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    foughtChieftain: Plain;
  }
}

const chieftains = table(ClanLeaderTpl);
const rankPrizes = table(RankRwdTpl);

/** More than any team can take from him. */
const LIFE = 2_000_000_000;
/** He is as strong as this share of the team before him, so that all can hurt him, and the strong more. */
const SHARE = 0.1;
/** A resident's three fights do about so many times his power. */
const BLOWS = 33;

interface Effort {
  id: Id;
  guild: number;
  damage: number;
}

/** The last day on which a real player has fought, until its prizes are sent. */
const huntOf = kept('chieftain', () => ({ day: 0, efforts: [] as Effort[], isPaid: true }));
/**
 * `last` is the damage of the latest fight alone; the day's sum is in the hunt.
 */
const todayOf = kept('chieftain.today', () => ({ fights: 0, last: 0, hasDiamonds: false }), DAILY);

/** When a function runs on a day of a zone. */
export function windowOf(zone: Zone, funcId: number, day = zone.day): { start: number; end: number } {
  const { start, end } = hoursOf(funcId);
  return { start: zone.startOf(day, start), end: zone.startOf(day, end) };
}

/** Of a guild's residents, those who have fought so far on a day. The keen ones seldom miss it. */
function residentEfforts({ zone, id: guild, residents, now }: Guild, day: number): Effort[] {
  const { start, end } = windowOf(zone, FunID.CLAN_LEADER, day);
  return residents.flatMap((resident) => {
    const chance = zone.chance('chieftain', resident.id, day);
    // Zeal 1 gives a chance of 1, zeal 0 one of a half. Squaring the second draw crowds arrivals
    // towards the opening: a draw of 0.5 means a quarter of the way through the window. Until that
    // moment the resident is left out, so the list grows during the day.
    const hasCome = chance.happens(0.5 + resident.zeal / 2) && start + (end - start) * chance.next() ** 2 <= now;
    return hasCome
      ? { id: resident.id, guild, damage: Math.round(mightOf(resident) * BLOWS * (0.8 + chance.next() * 0.4)) }
      : [];
  });
}

export const countResidentFighters = (guild: Guild, day: number): number => residentEfforts(guild, day).length;

/** Of the players, also of those whose guild is no more. */
function playerEfforts(zone: Zone, day: number): Effort[] {
  const hunt = huntOf(zone);
  // Only one day is stored, so a question about another day finds no players.
  return hunt.day === day ? hunt.efforts : [];
}

const effortsOf = (guild: Guild, day: number): Effort[] => [
  ...playerEfforts(guild.zone, day).filter((one) => one.guild === guild.id),
  ...residentEfforts(guild, day),
];

const sumOf = (efforts: readonly Effort[]) => efforts.reduce((sum, { damage }) => sum + damage, 0);

const rankedPlayers = (zone: Zone, day: number): Effort[] =>
  [...playerEfforts(zone, day), ...guildsOf(zone).flatMap((guild) => residentEfforts(guild, day))].sort(
    (a, b) => b.damage - a.damage,
  );

/**
 * Guilds without any effort stay in the list with a sum of 0, so they hold places too.
 */
const rankedHunts = (zone: Zone, day: number) =>
  guildsOf(zone)
    .map((guild) => ({ guild, efforts: effortsOf(guild, day) }))
    .sort((a, b) => sumOf(b.efforts) - sumOf(a.efforts));

function payIfOver(zone: Zone): void {
  const hunt = huntOf(zone);
  const { end } = windowOf(zone, FunID.CLAN_LEADER, hunt.day);
  // A fresh zone starts as paid, so its day 0 owes nobody anything.
  if (hunt.isPaid || zone.game.clock.seconds < end) return;
  hunt.isPaid = true;
  // Ranked as of the closing moment, because residents' arrivals depend on the clock: however late
  // the payment comes, everybody who came by the end is counted.
  const [players, guilds] = zone.game.clock.asOf(end, () => [
    rankedPlayers(zone, hunt.day),
    rankedHunts(zone, hunt.day),
  ]);
  // Residents take up places in both lists but get no mail, as only the stored efforts are gone
  // through.
  for (const { id, guild } of hunt.efforts) {
    const places = [
      [RankID.CLAN_LEADER_PLAYER, '个人', players.findIndex((one) => one.id === id) + 1],
      [RankID.CLAN_LEADER_CLAN, '公会', guilds.findIndex((one) => one.guild.id === guild) + 1],
    ] as const;
    for (const [type, whose, place] of places) {
      // A guild that isn't ranked has place 0, which is falsy and yields no goods. Otherwise the
      // first row that reaches the place wins, so rows must ascend: with ranks 1, 3 and 10, place
      // 2 gets the row of 3.
      const goods = place && rankPrizes.rows(type).find(({ rank }) => place <= rank)?.rwd;
      const text = `酋长回去了。${whose}伤害排在第${place}名，这是奖励。`;
      if (goods) sendMail(zone.game.playerOf(id)!, { title: `公会酋长${whose}排名奖励`, text, goods }, end);
    }
  }
}

function tell(player: Player): void {
  const { zone, now } = player;
  payIfOver(zone);
  const guild = guildOf(player);
  if (!guild) return;
  const { start, end } = windowOf(zone, FunID.CLAN_LEADER);
  // The next change of state: the opening before it, the end while open, and tomorrow's opening
  // afterwards. That is why the window is open exactly when the deadline is the end.
  const deadline = [start, end].find((moment) => moment > now) ?? windowOf(zone, FunID.CLAN_LEADER, zone.day + 1).start;
  const efforts = effortsOf(guild, zone.day);
  const { fights, last, hasDiamonds } = todayOf(player);
  const sync = {
    isOpen: deadline === end,
    challengeCount: fights,
    playerSingleTimeDamage: last,
    isget: hasDiamonds,
    totalDamage: sumOf(efforts.filter(({ id }) => id === player.id)),
    totalClanDamage: sumOf(efforts),
    totalClanJoin: efforts.length,
  };
  // The countdown differs every second, so the last argument carries the fixed deadline in its
  // place.
  tellNews(player, ClanLeaderCmd.MSG_INFO, { ...sync, startSec: deadline - now }, [sync, deadline]);
}

/**
 * Weekdays count from 1, so the table needs a row for each of them, in order.
 */
const chieftainOf = ({ weekday }: Zone) => chieftains.all[weekday - 1]!;

const fighting = new Mode('chieftain', {
  busy: ClanCode.FIGHTING,
  atOnce: true,
  settle(player, { damage }) {
    const { zone, id } = player;
    const guild = guildOf(player)!;
    const [hunt, today] = [huntOf(zone), todayOf(player)];
    // Yesterday's efforts may still be unpaid, and the next line drops them.
    payIfOver(zone);
    if (hunt.day !== zone.day) Object.assign(hunt, { day: zone.day, efforts: [], isPaid: false });
    // who changes his guild takes his damage along
    const before = sumOf(hunt.efforts.filter((one) => one.id === id));
    // One entry for each player, under his present guild: fights of 300 and 200 leave a single
    // entry of 500. The counts of participants rely on this.
    hunt.efforts = [...hunt.efforts.filter((one) => one.id !== id), { id, guild: guild.id, damage: before + damage }];
    today.fights++;
    today.last = damage;
    did(player, 'foughtChieftain');
    for (const member of guild.present) tell(member);
    return { win: true, prize: chieftainOf(zone).bossRwd };
  },
});

function fight(player: Player): void {
  const { start, end } = windowOf(player.zone, FunID.CLAN_LEADER);
  const { instanceId: ins, bossId } = chieftainOf(player.zone);
  const team = teamOf(player);
  const left = teamSide(team);
  const chieftain = bossSide(bossId);
  // A team of power 5000 meets a chieftain of power 500.
  const fighters = chieftain.fighters.map((one) => withPower(one, SHARE * team.power));
  // The opening second belongs to the window, the closing one doesn't, which agrees with payment
  // starting at the end itself.
  need(start <= player.now && player.now < end, ClanCode.LEADER_CLOSED);
  need(todayOf(player).fights < parameter(ChieftainGp.FIGHTS), ClanCode.LEADER_NO_FIGHTS);
  need(left.fighters.length, ClanCode.NO_TEAM);
  fighting.needIdle(player);
  fighting.fight(player, { ins, left, right: pooled({ ...chieftain, fighters }, LIFE) }, undefined);
}

const hasFoughtAll = (player: Player) => todayOf(player).fights >= parameter(ChieftainGp.FIGHTS);
const diamonds = (): Goods => [Coin.YB, parameter(ChieftainGp.DIAMONDS)];

function takeDiamonds(player: Player): void {
  const today = todayOf(player);
  need(hasFoughtAll(player), ClanCode.LEADER_FIGHT_FIRST);
  need(!today.hasDiamonds, ClanCode.LEADER_TAKEN);
  today.hasDiamonds = true;
  reward(player, diamonds());
  player.result(ClanCmd.MSG_CODE, ClanCode.LEADER_DIAMONDS);
  tell(player);
}

/** The chieftain whom all guilds fight each day, for places among guilds and among players. */
export const clanLeader: Feature = {
  ...clanManners,
  ...keptUpBy(tell),
  funcId: FunID.CLAN_LEADER,
  unclaimed: [
    {
      name: '公会酋长',
      period: DAILY,
      // The same two conditions as for taking them by hand, so whoever has taken them has nothing
      // left over.
      goods: (player) => (hasFoughtAll(player) && !todayOf(player).hasDiamonds ? diamonds() : []),
    },
  ],

  requests: {
    [ClanLeaderCmd.REQ_OPERATE](player, { operate }) {
      needGuild(player);
      if (operate === Operate.FIGHT) fight(player);
      else if (operate === Operate.GET_DIAMOND) takeDiamonds(player);
      else refuse(ClanCode.LEADER_NO_RESERVING);
    },
  },

  ranks: {
    [RankID.CLAN_LEADER_PLAYER]: {
      // Read from the hunt itself, without asking whether the player's guild still exists.
      list: (zone) =>
        rankedPlayers(zone, zone.day).map(({ id, damage }) => {
          const person = zone.game.personOf(id)!;
          return { person, entry: asEntry({ person, score: { dwValue: damage } }) };
        }),
    },
    [RankID.CLAN_LEADER_CLAN]: {
      // A guild is shown by its leader; the second value is how many took part, residents
      // included.
      list: (zone) =>
        rankedHunts(zone, zone.day).map(({ guild, efforts }) => ({
          person: guild.leader,
          entry: { guid: guild.id, szClanName: guild.name, dwValue: sumOf(efforts), dwValue2: efforts.length },
        })),
    },
  },
};
