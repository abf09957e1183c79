/*
 * Turns what members do into activity for their guild and for themselves, and pays out what that
 * opens. A deed that matches a task goes through `anyDeed` to `earn`, which adds points to the
 * guild's day and to the member's own standing, where they become levels with prizes. Donations
 * and the guild's chests are kept in a record for each player and day, while prizes wait in his
 * standing until he claims them. Chests left at the end of the day are handed on as unclaimed.
 */
import { ClanCmd, ClanCode, ClanGp } from '#features/clan/ClanCmd';
import { aliverwd } from '#features/clan/ClanTpl';
import { ClanTaskTpl } from '#features/clan/task/activityRules';
import { ClanTaskCmd } from '#features/clan/task/ClanTaskCmd';
import {
  Coin,
  Counter,
  DAILY,
  did,
  type Feature,
  type Goods,
  kept,
  lotsOf,
  need,
  type Player,
  parameter,
  pay,
  reward,
  table,
  type Zone,
} from '../kit/index.ts';
import { activityLevelOf, activityLevels, activityOf, pointsToday, standingInClan } from './activity.ts';
import { clanManners, type Guild, guildLevels, guildOf, keptUpBy, needGuild, tellNews } from './guilds.ts';
import { tellAllOf } from './records.ts';

/**
 * Merges these names into the kit's interface, for type checking only; nothing of it exists at run
 * time.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    /** The donation `of` the day, from 1. */
    donatedToClan: Plain;
    /**
     * Done once for each level, so a single gain of points may do it several times.
     */
    reachedClanActivity: Plain;
  }
}

const tasks = table(ClanTaskTpl, { deed: '#计数|s' });
/**
 * `chests` holds positions from 1, as requests name them, so they are one above the index in the
 * guild's row.
 */
const todayOf = kept('clan.today', () => ({ donated: 0, chests: [] as number[] }), DAILY);
const progress = new Counter('clan.tasks', DAILY);

export const activityPrizes = (): Goods => [guildLevels.all.map(aliverwd), activityLevels.all.map(({ rwds }) => rwds)];

function tell(player: Player): void {
  const guild = guildOf(player);
  const { level, points, due } = standingInClan(player);
  const claimed = activityLevels.all.filter(({ lev }) => lev <= level && !due.includes(lev));
  // One bit for each level: with 1 and 3 claimed and 2 still due, it is 2 + 8 = 10. Adding powers
  // of two avoids the 32-bit limit of shifts.
  const prize = claimed.reduce((set, { lev }) => set + 2 ** lev, 0);
  const { donated, chests } = todayOf(player);
  const log = tasks.all.map(({ type }) => ({ itemid: type, itemcount: progress.of(player, type) }));
  tellNews(player, ClanTaskCmd.MSG_TASK_INFO, { log, val: { itemid: level, itemcount: points }, prize });
  tellNews(player, ClanCmd.MSG_PLAYER_GIVE_TIMES, { nTimes: donated });
  tellNews(player, ClanTaskCmd.RET_CLAN_ACTIVE, {
    value: guild && activityOf(guild),
    infos: chests.map((index) => ({ index, value: 1 })),
  });
}

function earn(player: Player, guild: Guild, points: number): void {
  const standing = standingInClan(player);
  pointsToday.add(player.zone, points, guild.id);
  standing.points += points;
  // Points above a level's cost carry over. With costs of 100 and 150 ahead, 90 points and 170
  // more make 260: two levels are gained and 10 points stay. After the last level the cost is
  // infinite, so the loop ends and points just gather.
  while (standing.points >= (activityLevels.get(standing.level + 1)?.cost ?? Number.POSITIVE_INFINITY)) {
    const { cost, rwds } = activityLevels.row(++standing.level);
    standing.points -= cost;
    // A level without rewards never becomes due, and `tell` therefore counts it as claimed.
    if (rwds.length) standing.due.push(standing.level);
    did(player, 'reachedClanActivity');
    did(player, 'strengthChanged');
  }
}

/** The chests that the guild's activity has opened today, and that a member has left. */
function chestsLeft(player: Player): Goods {
  const guild = guildOf(player);
  if (!guild) return [];
  const [activity, { chests }] = [activityOf(guild), todayOf(player)];
  // With an activity of 300, conditions of 100, 200 and 400, and chest 1 taken, only the second is
  // left.
  return aliverwd(guild.row).filter((_, i) => activity >= guild.row.aliveCond[i]! && !chests.includes(i + 1));
}

/** What a guild has done in a day is forgotten as the first of its members begins another. */
function mailChests(zone: Zone, midnight: number): void {
  // Chests taken are kept by the day, so all is read as of the moment before midnight; at midnight
  // itself the record would be a new one.
  zone.game.clock.asOf(midnight - 1, () => {
    for (const player of zone.playersSince(zone.day)) {
      const lots = lotsOf(chestsLeft(player));
      if (lots.length) did(player, 'leftUnclaimed', { names: ['公会活跃宝箱'], lots });
    }
  });
}

/** The guild's tasks, donations and chests. */
export const clanTask: Feature = {
  ...clanManners,
  ...keptUpBy(tell),
  closeDay: mailChests,

  anyDeed(player, { name, count }) {
    const task = tasks.all.find(({ deed }) => deed === name);
    const guild = task && guildOf(player);
    // Only what the task still lacks today counts: with 4 of 5 done, a deed of 3 counts as 1.
    // Progress belongs to the player and not to the guild, so changing guilds doesn't renew a
    // task.
    const counted = guild ? Math.min(count, task.num - progress.of(player, task.type)) : 0;
    if (!guild || counted <= 0) return;
    progress.add(player, counted, task.type);
    earn(player, guild, counted * task.rwd);
    tell(player);
  },

  requests: {
    [ClanCmd.REQ_CLAN_GIVE_ITEM](player, { nIndex }) {
      const guild = needGuild(player);
      const today = todayOf(player);
      need(today.donated < parameter(ClanGp.DONATIONS), ClanCode.DONATION_LIMIT);
      // The request names the donation it wants, from 1, while `payGet` is read from 0. After two
      // donations only 3 is accepted and row 2 is used; the same request sent twice fails the
      // second time.
      need(nIndex === today.donated + 1, ClanCode.DONATING);
      const { coinType, price, contribution, funds } = need(guild.row.payGet[today.donated]);
      const gift = funds.reduce((sum, one) => sum + one, 0);
      // Payment comes before every change, so a donation he can't afford leaves his count and the
      // guild's funds as they were.
      pay(player, [coinType, price], coinType === Coin.GOLD ? ClanCode.DONATION_GOLD : ClanCode.DONATION_YB);
      today.donated++;
      guild.papers.given += gift;
      guild.note(player, `为公会捐了 ${gift} 资金`);
      reward(player, [Coin.CLAN_CONTRI, contribution]);
      did(player, 'donatedToClan', { of: nIndex });
      tell(player);
      tellAllOf(guild);
    },
    [ClanTaskCmd.REQ_GET_RWD](player, { index }) {
      needGuild(player);
      const { level, due } = standingInClan(player);
      need(index <= level, ClanCode.CHEST_TOO_EARLY);
      // The level has been reached by now, so one that isn't due has been claimed or had no
      // rewards.
      need(due.includes(index), ClanCode.CHEST_TAKEN);
      due.splice(due.indexOf(index), 1);
      reward(player, activityLevels.row(index).rwds);
      player.result(ClanCmd.MSG_CODE, ClanCode.CHEST_OPENED);
      tell(player);
    },
    [ClanTaskCmd.REQ_CLAN_ACTIVE](player, { index }) {
      const guild = needGuild(player);
      const { chests } = todayOf(player);
      const { row } = guild;
      // The inner `need` turns down a position that the guild's row doesn't have, before the
      // activity is compared.
      need(activityOf(guild) >= need(row.aliveCond[index - 1]), ClanCode.CHEST_TOO_EARLY);
      need(!chests.includes(index), ClanCode.CHEST_TAKEN);
      chests.push(index);
      reward(player, aliverwd(row)[index - 1]!);
      player.result(ClanCmd.MSG_CODE, ClanCode.CHEST_OPENED);
      tell(player);
    },
  },

  look: (person) => ({ guildtaskLev: activityLevelOf(person) }),
  owns: (person) => ({ simpleinfo: { guildtaskLev: activityLevelOf(person) } }),
  veteran(player) {
    // Levels 5 and 10 lie below 12, so both can be claimed at once.
    Object.assign(standingInClan(player), { level: 12, points: 340, due: [5, 10] });
  },
};
