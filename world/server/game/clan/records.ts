// A guild and its members, as messages show them.

import { ClanCmd, Post } from '#features/clan/ClanCmd';
import type { Partly, simpleClanMember } from '#game/kyr/netconnection/command';
import { powerOf, shownPowerOf } from '../format/index.ts';
import { awaySince } from '../friend/relations.ts';
import { Counter, DAILY, DAY, Known, kept, nameplateOf, type Person, type Player, Resident } from '../kit/index.ts';
import { levelOf } from '../role.ts';
import type { Zone } from '../Zone.ts';
import { activityOf } from './activity.ts';
import { Guild, guildLevels, guildOf, guildsOf, logLine } from './guilds.ts';
import { postOf, seatOf } from './rolls.ts';
import { contributionOf, countVisits, giftOf, visitsSince } from './visits.ts';

/** What a player has had to do with guilds. */
export const careerOf = kept('clan.career', () => ({ left: 0, waitsUntil: 0, contributed: 0 }));
/** By the id of the guild. */
export const contributedToday = new Counter('clan.contributed', DAILY);
/** By the id of the guild. */
export const recruitings = new Counter('clan.recruitings', DAILY);
/** How many there had been when he last saw the price of the next. */
export const seenRecruitings = new Known<number>();

/**
 * Without a guild the same message goes out with an empty body, and the function ends before
 * anything of a guild is read.
 */
export function tellGuild(player: Player): void {
  const guild = guildOf(player);
  if (!guild) {
    player.send(ClanCmd.RET_CLAN_INFO, {});
    return;
  }
  const { papers, terms, leader, viceLeaders, members, growth, power } = guild;
  // Activity and power each appear twice in the message, inside `Clandb` and beside it. Both
  // places use the value taken here, so they can't disagree.
  const activity = activityOf(guild);
  player.send(ClanCmd.RET_CLAN_INFO, {
    Clandb: {
      dwID: guild.id,
      szName: papers.name,
      dwLevel: growth.level,
      szNotice: papers.notice,
      i64CurrentExp: growth.funds,
      i64TotalExp: growth.total,
      szCreatTime: papers.created,
      AutoAgreeType: Number(terms.approval),
      nScoreValLimit: terms.power,
      nLevLimit: terms.level,
      guildtaskVal: activity,
      totalCombatVal: power,
    },
    nNowMember: members.length,
    nMaxMember: guildLevels.row(growth.level).limit,
    masterName: leader.name,
    i64masteronlyid: leader.id,
    nSMnum: viceLeaders.length,
    secondMaster: viceLeaders.map(({ id, name }) => ({ secondMasteronlyid: id, secondMasterName: name })),
    totalScoreVal: power,
    totalGuildtaskVal: activity,
  });
}

/** Tells its members who are there, when something has changed for all. */
export function tellAllOf(guild: Guild): void {
  // The argument only decides who hears of it: `tellGuild` looks the guild up again for each one,
  // so a change must be written before this is called.
  for (const one of guild.present) tellGuild(one);
}

/** His post, his guild, and for an officer who has applied to it. */
export function tellSeat(player: Player): void {
  const seat = seatOf(player);
  // Without a seat no member data goes out, but `tellGuild` below still sends its empty answer,
  // which is how he is told that he has no guild.
  if (seat) {
    const { guild: dwClanId, post: btClanPower, joined: AddinTime } = seat;
    const TotalContribution = careerOf(player).contributed;
    player.send(ClanCmd.MSG_DATA_CHANGE, {
      member: { dwClanId, btClanPower, AddinTime, TotalContribution, dwonlyid: player.id },
    });
  }
  tellGuild(player);
  if (postOf(player) > Post.MASS) tellApplications(player);
}

/**
 * It checks the post itself, though `tellSeat` has done so, because it can be called from
 * elsewhere: an ordinary member gets an empty list instead of the names.
 */
export function tellApplications(player: Player): void {
  // The `!` rests on the check before it: a post above `MASS` comes from a seat, while `postOf`
  // gives -1 to whoever has none.
  const applications = postOf(player) > Post.MASS ? guildOf(player)!.papers.applications : [];
  const msg = applications.map(({ id, time }) => {
    // An application holds an id and a time. Name, level and power are looked up now, so officers
    // see the applicant as he is today, not as he was when he applied.
    const person = player.game.personOf(id)!;
    const { lev: level, headId } = nameplateOf(person);
    return { onlyid: id, dwHour: time, szInviteName: person.name, scoreVal: shownPowerOf(person), level, headId };
  });
  player.send(ClanCmd.RET_CLAN_APPLY, { msg });
}

function synopsisOf(guild: Guild) {
  const { leader, members, row, power } = guild;
  const { bodyId, titleid } = nameplateOf(leader);
  return {
    clanID: guild.id,
    clanzoneid: guild.zone.id,
    strClanName: guild.name,
    strClanMasterName: leader.name,
    clanLevel: row.id,
    clanMember: members.length,
    clanMemberMax: row.limit,
    scoreVal: power,
    masterbodyid: bodyId,
    mastertitleid: titleid,
  };
}

/** By level, then by power. */
export const rankedGuilds = (zone: Zone) =>
  guildsOf(zone)
    .map(synopsisOf)
    .sort((a, b) => b.clanLevel - a.clanLevel || b.scoreVal - a.scoreVal);

/** The guilds of his zone, as one sees them who might apply: where he has done so come first, and those that want more last. */
export function offersFor(player: Player) {
  const [level, power] = [levelOf(player), powerOf(player)];
  return rankedGuilds(player.zone)
    .map((ClanInfo) => {
      // A synopsis has neither terms nor applications, so the guild is opened again by its id.
      const { terms, papers } = new Guild(player.zone, ClanInfo.clanID);
      const apply = papers.applications.some((one) => one.id === player.id);
      // He has applied: 2; he meets both terms: 1; else 0. At level 30, a guild that wants level
      // 35 gets 0 whatever his power, but 2 if he has applied there. Sorting is stable, so guilds
      // with the same number keep their order from `rankedGuilds`.
      const order = apply ? 2 : Number(level >= terms.level && power >= terms.power);
      return { order, offer: { ClanInfo, levLimit: terms.level, combatLimit: terms.power, apply } };
    })
    .sort((a, b) => b.order - a.order)
    .map(({ offer }) => offer);
}

function habitsOf(person: Person): Partly<simpleClanMember> {
  const offline = awaySince(person);
  const online = offline === undefined;
  if (!(person instanceof Resident)) {
    // Today's part is counted by guild, so what he gave to another one today isn't in it. The
    // total is read without regard to the guild.
    const conValue = contributedToday.of(person, seatOf(person)?.guild);
    return { online, offline, conValTotal: careerOf(person).contributed, conValue };
  }
  // For a resident both numbers are worked out from his visits. With a gift of 25, a visit is
  // worth 4 * 25 = 100, so ten visits since he joined make 1000. For today it is 100 once his hour
  // has passed, and 0 before.
  const { zone } = person;
  return {
    online,
    offline,
    conValTotal: countVisits(person) * contributionOf(person),
    conValue: countVisits(person, zone.startOf(zone.day)) * contributionOf(person),
  };
}

export function tellMembers(player: Player): void {
  const guild = guildOf(player);
  const msg = guild?.members.map((person) => {
    const { lev, headId, headframeid, headframeendtime, guildtaskLev } = nameplateOf(person);
    const { post, joined } = seatOf(person)!;
    return {
      ...habitsOf(person),
      onlyId: person.id,
      cretName: person.name,
      cretlevel: lev,
      headId,
      headframeId: headframeid,
      headframeendtime,
      actLev: guildtaskLev,
      fightscore: shownPowerOf(person),
      power: post,
      addIntime: joined,
    };
  });
  // This goes out even without a guild; the list and the numbers taken from the guild are then
  // undefined.
  player.send(ClanCmd.RET_CLAN_ALL_MASS, {
    msg,
    secondMasterNum: guild?.viceLeaders.length,
    apply: guild?.papers.applications.length,
    dailyRecruit: recruitings.of(player.zone, guild?.id),
    msgOutClanNum: careerOf(player).left,
  });
  // Remembers the count that `dailyRecruit` has just carried. Both must be read with the same zone
  // and guild, or the remembered number would differ from the one he was shown.
  seenRecruitings.tell(player, recruitings.of(player.zone, guild?.id));
}

/** What was written down, and the residents' donations of the last day. */
export function tellLog(player: Player): void {
  const guild = guildOf(player);
  // Residents' donations are worked out from their visits and not read from the log. The window
  // reaches one `DAY` back from now, not to midnight, and as each comes at a fixed hour, it holds
  // at most one line for each of them.
  const donations = visitsSince(guild?.residents ?? [], player.now - DAY).map(({ resident, time }) => ({
    time,
    szMSG: logLine(resident.name, `为公会捐了 ${giftOf(resident)} 资金`),
  }));
  // Written entries come first; the donations follow, oldest first among themselves.
  player.send(ClanCmd.RET_CLAN_LOG, { msg: [...(guild?.papers.log ?? []), ...donations] });
}
