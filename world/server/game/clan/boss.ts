import { BossGp, bandOf, bossTerms, ClanBossRwdTpl, ClanBossTpl } from '#features/clan/boss/bossRules';
import { ClanBossCmd } from '#features/clan/boss/ClanBossCmd';
import { ClanCmd, ClanCode } from '#features/clan/ClanCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { Mode, monsterSide, pooled, teamSide } from '../combat/index.ts';
import type { Side } from '../combat/setup.ts';
import { teamOf } from '../format/index.ts';
import {
  Coin,
  Counter,
  DAILY,
  DAY,
  did,
  type Feature,
  FunID,
  type Goods,
  HOUR,
  Known,
  kept,
  MONTHLY,
  nameplateOf,
  need,
  type Person,
  type Player,
  parameter,
  pay,
  reward,
  table,
  usedAfter,
} from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { clanManners, type Guild, guildOf, keptUpBy, mightOf, needGuild, tellNews } from './guilds.ts';
import { visitsSince } from './visits.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    foughtClanBoss: Plain;
    /** A boss that he has hurt has fallen, by whosever hand. */
    killedClanBoss: Plain;
  }
}

interface Hurt {
  id: Id;
  damage: number;
  best: number;
}

const chapters = table(ClanBossTpl);
const bands = table(ClanBossRwdTpl);
const monsters = table(MonsterTpl);
const todayOf = kept(
  'clanBoss.today',
  () => ({ daily: 0, buy: 0 }),
  DAILY,
  ({ daily, buy }) => ({ daily: usedAfter(parameter(BossGp.FREE_FIGHTS), buy, daily) }),
);
/** By chapter. In another guild the same boss pays only in another month, or one would found a guild a day. */
const paid = new Counter('clanBoss.paid', MONTHLY);

const INS = 2008;
/** Who pays for it is told so before. */
const BUFF_LASTS = 4 * HOUR;
/** The buff, by its level and its end: everybody pays for the next level, which costs more. */
const seenBuffs = new Known<string>();
/** The chapter: whose boss has just fallen to others isn't led against the next one. */
const seenChapters = new Known<number>();
const buffOf = ({ buffLev, buffSec }: { buffLev: number; buffSec: number }) => `${buffLev} ${buffSec}`;
/** A resident's fight does so many times his power, unless the boss is too strong for him to stand all rounds. */
const BLOW = 10;
/** From so many times a boss's power on somebody stands them all. */
const STANDS_FROM = 3.5;

export const bossPrizes = (): Goods => [
  chapters.all.map(({ chlgRwds, killRwds }) => [chlgRwds, killRwds]),
  bands.all.map(({ rwds }) => rwds),
];

/** What a resident does to a boss in a fight. */
function blowOf(one: Person, { bossID }: ClanBossTpl): number {
  const might = mightOf(one);
  return might * BLOW * Math.min(1, might / monsters.row(bossID).cp / STANDS_FROM) ** 2;
}

/** How its residents brought a boss down before anybody looked. */
function sharesOf({ residents }: Guild, boss: ClanBossTpl): Hurt[] {
  const sum = residents.reduce((total, one) => total + mightOf(one), 0);
  return residents
    .map((one) => {
      const damage = Math.round((boss.maxhp * mightOf(one)) / sum);
      return { id: one.id, damage, best: Math.min(damage, Math.round(blowOf(one, boss))) };
    })
    .sort((a, b) => b.damage - a.damage);
}

const siegeOf = (guild: Guild) =>
  guild.state('clanBoss', () => {
    // an old guild has come to a boss that takes it some days, and has been at him since yesterday
    const residents = guild.isOld ? guild.residents : [];
    const aDayAt = (boss: ClanBossTpl) => residents.reduce((sum, one) => sum + blowOf(one, boss), 0);
    const { id, maxhp } = chapters.all.find((one) => one.maxhp > 2 * aDayAt(one)) ?? chapters.all.at(-1)!;
    const fallen = chapters.all.filter((one) => one.id < id);
    return {
      chapter: id,
      life: maxhp,
      /** By the chapter, the greatest damage first. */
      hurts: Object.fromEntries(fallen.map((one) => [one.id, sharesOf(guild, one)])) as Record<number, Hurt[]>,
      /** The residents' fights until then are counted. */
      until: guild.now - DAY,
      buffLev: 0,
      buffSec: 0,
    };
  });

function termsOf(player: Player, guild: Guild) {
  const { buffLev, buffSec } = siegeOf(guild);
  return bossTerms({ ...todayOf(player), buffLev, buffSec }, player.now, parameter);
}

function hurt(guild: Guild, { id }: Person, damage: number, time = guild.now): void {
  const siege = siegeOf(guild);
  const dealt = Math.min(damage, siege.life);
  if (!dealt) return;
  const hurts = siege.hurts[siege.chapter] ?? [];
  const { damage: before = 0, best = 0 } = hurts.find((one) => one.id === id) ?? {};
  siege.hurts[siege.chapter] = [
    ...hurts.filter((one) => one.id !== id),
    { id, damage: before + dealt, best: Math.max(best, dealt) },
  ].sort((a, b) => b.damage - a.damage);
  siege.life -= dealt;
  if (!siege.life) bury(guild, id, time);
}

function bury(guild: Guild, killer: Id, time: number): void {
  const { game } = guild.zone;
  const siege = siegeOf(guild);
  const { id: chapter, bossName, killRwds } = chapters.row(siege.chapter);
  const prizes = bands.all.filter(({ bossID }) => bossID === chapter);
  const hurts = siege.hurts[chapter]!;
  // the last one stands up again
  const next = chapters.get(chapter + 1) ?? chapters.row(chapter);
  Object.assign(siege, { chapter: next.id, life: next.maxhp });
  siege.hurts[next.id] = [];
  guild.note(game.personOf(killer)!, `给了${bossName}最后一击`, time);
  for (const [i, { id }] of hurts.entries()) {
    const player = game.playerOf(id);
    if (!player) continue;
    const isNew = !paid.of(player, chapter) || next.id === chapter;
    paid.add(player, 1, chapter);
    const goods = isNew ? [killRwds, bandOf(prizes, i + 1)?.rwds ?? []] : [];
    const words = isNew ? '击败奖励和排名奖励都在这里' : '这个月你在别的公会打倒过它，奖励那时已经领过了';
    const text = `${bossName}倒下了。你的伤害排在第${i + 1}名，${words}。`;
    sendMail(player, { title: '公会首领已击败', text, goods }, time);
    did(player, 'killedClanBoss');
  }
}

function letResidentsFight(guild: Guild): void {
  const siege = siegeOf(guild);
  // an older game left the last boss dead
  siege.life ||= chapters.row(siege.chapter).maxhp;
  const visits = visitsSince(guild.residents, siege.until);
  for (const { resident, time } of visits) {
    const luck = guild.zone.chance('boss', resident.id, time).between(80, 120) / 100;
    const blow = guild.zone.game.clock.asOf(time, () => blowOf(resident, chapters.row(siege.chapter)));
    hurt(guild, resident, Math.round(blow * luck), time);
    siege.until = time;
  }
}

function tell(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  letResidentsFight(guild);
  const { chapter, buffLev, buffSec, life } = siegeOf(guild);
  const sync = { index: chapter, ...todayOf(player), buffLev, buffSec };
  // an open window asks for the ranking after each of these
  tellNews(player, ClanBossCmd.MSG_INFO, sync, [sync, guild.id, life]);
  seenBuffs.tell(player, buffOf(sync));
  seenChapters.tell(player, chapter);
}

function rankingOfBoss(guild: Guild, { id: chapter, bossID, maxhp }: ClanBossTpl) {
  const siege = siegeOf(guild);
  const infos = (siege.hurts[chapter] ?? []).map(({ id, damage, best }) => {
    const { myname, lev, sex, headId, bodyId, titleid, zoneid } = nameplateOf(guild.zone.game.personOf(id)!);
    return {
      ownerId: id,
      szname: myname,
      damage,
      highestVal: best,
      lev,
      sex,
      headId,
      bodyId,
      titleId: titleid,
      zoneid,
    };
  });
  const bosshp = chapter === siege.chapter ? siege.life : chapter < siege.chapter ? 0 : maxhp;
  return { bossId: bossID, bosshp, infos };
}

/** Counts a fight or a sweep, and gives its prize. */
function strike(player: Player, damage: number): Goods {
  const guild = guildOf(player)!;
  const { chlgRwds } = chapters.row(siegeOf(guild).chapter);
  todayOf(player).daily++;
  hurt(guild, player, damage);
  did(player, 'foughtClanBoss');
  for (const member of guild.present) tell(member);
  return chlgRwds;
}

const fighting = new Mode('clanBoss', {
  busy: ClanCode.FIGHTING,
  // others wear down the same pool
  atOnce: true,
  settle: (player, { damage }) => ({ win: true, parm1: damage, prize: strike(player, damage) }),
});

/** The chain of bosses that a guild wears down together. */
export const clanBoss: Feature = {
  ...clanManners,
  ...keptUpBy(tell),
  funcId: FunID.CLAN_BOSS,

  requests: {
    [ClanBossCmd.REQ_CHLG](player, { battle }) {
      const guild = needGuild(player);
      const { chapter, life, hurts } = siegeOf(guild);
      const { fights, buff } = termsOf(player, guild);
      const { bossID, maxhp } = chapters.row(chapter);
      need(fights, ClanCode.BOSS_NO_FIGHTS);
      need([undefined, chapter].includes(seenChapters.of(player)), ClanCode.BOSS_FALLEN);
      if (!battle) {
        const best = need(hurts[chapter]?.find(({ id }) => id === player.id)?.best, ClanCode.BOSS_FIGHT_FIRST);
        reward(player, strike(player, best));
        return;
      }
      const team = teamSide(teamOf(player));
      need(team.fighters.length, ClanCode.NO_TEAM);
      fighting.needIdle(player);
      const left: Side = buff ? { ...team, buffs: [[parameter(BossGp.BUFF), buff]] } : team;
      fighting.fight(player, { ins: INS, left, right: pooled(bossSide(bossID), maxhp, life) }, undefined);
    },
    [ClanBossCmd.REQ_DMG_RANK](player, { bossId }) {
      const chapter = need(chapters.all.find(({ bossID }) => bossID === bossId));
      player.send(ClanBossCmd.RET_DMG_RANK, rankingOfBoss(needGuild(player), chapter));
    },
    [ClanBossCmd.REQ_BUY_TIME](player) {
      const { buys, fightPrice } = termsOf(player, needGuild(player));
      need(buys, ClanCode.BOSS_NO_BUYS);
      pay(player, [Coin.YB, fightPrice], ClanCode.BOSS_YB);
      todayOf(player).buy++;
      tell(player);
      player.result(ClanCmd.MSG_CODE, ClanCode.BOSS_BOUGHT);
    },
    [ClanBossCmd.REQ_ADD_BUFF](player) {
      const guild = needGuild(player);
      const { buff, buffPrice, canRaiseBuff } = termsOf(player, guild);
      need(canRaiseBuff, ClanCode.BUFF_MAX);
      need([undefined, buffOf(siegeOf(guild))].includes(seenBuffs.of(player)), ClanCode.BUFF_CHANGED);
      pay(player, [Coin.YB, buffPrice], ClanCode.BOSS_YB);
      Object.assign(siegeOf(guild), { buffLev: buff + 1, buffSec: player.now + BUFF_LASTS });
      guild.note(player, `把公会鼓舞提到了${buff + 1}级`);
      for (const member of guild.present) tell(member);
    },
  },
};

/** A monster that stands alone, in the middle. */
export const bossSide = (monster: number): Side => monsterSide(`${monster}_4`);
