/*
 * Answers what players ask of their guilds and changes the guilds accordingly. A request first
 * passes the `need` checks, which refuse it with a code for the client; payment and lasting
 * changes come after them, so a refused request costs nothing. Seats and the list of guilds are
 * kept in the rolls; name, notice, terms and applications in `papers`, which a `Guild` handle
 * looks up afresh. Joining and leaving by request end in `admit` or `dismiss`, and the handlers
 * here add what differs from case to case: the waiting time, the line in the log, the letter.
 */
import { ClanCmd, ClanCode, ClanGp, NAME_LENGTH, NOTICE_LENGTH, Post } from '#features/clan/ClanCmd';
import { ClanTpl } from '#features/clan/ClanTpl';
import { RankID } from '#features/rank/RankID';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { stCertClanChangePower, stCertCreatClan } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { isBanned } from '../../banned.ts';
import { announce } from '../chat/announce.ts';
import {
  Coin,
  type Feature,
  give,
  HOUR,
  need,
  needCount,
  type Person,
  type Player,
  parameter,
  parameterText,
  pay,
  table,
  tally,
} from '../kit/index.ts';
import { settleShares } from '../market/sales.ts';
import { faultOfName, isForbidden } from '../names.ts';
import { growthOf, vipOf } from '../role.ts';
import { clanManners, Guild, guildOf, guildsOf, needGuild, type Terms } from './guilds.ts';
import {
  accept,
  admit,
  applyTo,
  appoint,
  dismiss,
  dropApplication,
  hasApplied,
  needFreeToJoin,
  noteParting,
  officersOf,
  refuse,
  withdrawFrom,
} from './membership.ts';
import {
  careerOf,
  contributedToday,
  offersFor,
  rankedGuilds,
  recruitings,
  seenRecruitings,
  tellAllOf,
  tellApplications,
  tellGuild,
  tellLog,
  tellMembers,
  tellSeat,
} from './records.ts';
import { guildIdOf, postOf, rollsOf, seatOf, serialOf, setSeat } from './rolls.ts';
import { hearFromGuilds, letResidentKnock, lookAfter } from './upkeep.ts';

const founding = table(ClanTpl);

const RECRUITING_NOTICE = 601;
/** After a call in the chat, a resident comes so soon. */
const ANSWER_TO_CALL = 20;

/** The title for so much contribution in all. */
export const PILLAR = { title: 701111, contribution: 50_000 };

const done = (player: Player, code: number) => player.result(ClanCmd.MSG_CODE, code);

/** The guild of a leader or a vice-leader. */
function needOffice(player: Player, code: number, post: number = Post.SUBMASTER): Guild {
  // Having no guild at all is refused with `NOT_MEMBER`, too low a post with the caller's `code`.
  // Posts compare as numbers, so a leader passes wherever a vice-leader does.
  const guild = needGuild(player);
  need(postOf(player) >= post, code);
  return guild;
}

/**
 * Looks among residents as well as players, so both can be given a post or sent away.
 */
const needMember = (guild: Guild, id: Id): Person =>
  need(
    guild.members.find((one) => one.id === id),
    ClanCode.TARGET_NOT_MEMBER,
  );

/**
 * An application can be gone by the time an officer answers it: the applicant may have withdrawn
 * it, or joined another guild, for `admit` drops his applications throughout the zone.
 */
function needApplicant(guild: Guild, id: Id): Person {
  const person = guild.zone.game.personOf(id);
  return need(person && hasApplied(guild, person) && person, ClanCode.APPLY_EXPIRED);
}

/**
 * Must have an entry for each sign that the pattern in `found` matches, because the lookup there
 * takes a hit for granted.
 */
const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

/** A notice as it is kept: escaped, as an editor sends it. */
function needNotice(escaped: string): string {
  // Each entity counts as one sign, so `&lt;b&gt;` measures 3 and not 9. This shortened text
  // serves the checks alone; what is returned and kept is the escaped one.
  const signs = escaped.replace(/&\w+;/g, '&');
  // signs written as numbers would get past the banned words
  need(!escaped.includes('&#'), ClanCode.BAD_SIGNS);
  need(signs.trim(), ClanCode.NOTICE_EMPTY);
  need(signs.length <= NOTICE_LENGTH, ClanCode.NOTICE_SIZE);
  need(!isBanned(signs), ClanCode.NOTICE_BANNED);
  return escaped;
}

/**
 * Level and power must each be one of the options that the parameters list between bars; other
 * numbers are refused, even sensible ones. Options are compared as text because `power` arrives as
 * an `Id`, and it becomes a number only once it has passed.
 */
function needTerms(approval: number, level: number, power: Id): Terms {
  const isOption = (id: number, value: Id) => parameterText(id).split('|').includes(String(value));
  need(isOption(ClanGp.LEVEL_OPTIONS, level) && isOption(ClanGp.POWER_OPTIONS, power));
  return { approval: approval !== 0, level, power: Number(power) };
}

/**
 * Everything that can be wrong with the request is checked before `pay`, so that a refused name or
 * notice costs no money.
 */
function found(player: Player, { szClanName: name, szNotice, bAuto, levLimit, scoreValLimit }: stCertCreatClan): void {
  const { zone, now } = player;
  const { reqVip, reqYB } = founding.row(1);
  needFreeToJoin(player);
  need(name && name.length <= NAME_LENGTH, ClanCode.NAME_SIZE);
  need(faultOfName(name) !== 'BAD_SIGNS', ClanCode.BAD_SIGNS);
  need(!isForbidden(name), ClanCode.NAME_BANNED);
  need(!guildsOf(zone).some((one) => one.name === name), ClanCode.NAME_TAKEN);
  // Here the notice comes as plain text, unlike in `REQ_CLAN_NOTICE_DEF`, so it is escaped first.
  // One pass over the text does it: the `&` of a new `&lt;` isn't escaped again.
  const notice = needNotice(szNotice.replace(/[&<>]/g, (sign) => ESCAPES[sign]!));
  const terms = needTerms(bAuto, levLimit, scoreValLimit);
  need(vipOf(player) >= reqVip, ClanCode.CREATE_VIP);
  pay(player, [Coin.YB, reqYB], ClanCode.CREATE_YB);

  // `last` only goes up here, and `dissolve` leaves it alone, so a new guild doesn't get the
  // serial of one that is gone.
  const rolls = rollsOf(zone);
  rolls.guilds.push(++rolls.last);
  const guild = new Guild(zone, guildIdOf(zone, rolls.last));
  // The papers have to be filled in before `admit`, which writes the first line of the log into
  // them. Setting `nextKnock` puts the first resident's application off for an hour.
  Object.assign(guild.papers, { name, notice, terms, created: now, nextKnock: now + HOUR });
  done(player, ClanCode.CREATED);
  admit(guild, player, Post.MASTER);
}

/**
 * Only the leader gives out posts. Naming another leader is a swap: the member rises and the old
 * leader becomes a plain member, so the guild still has exactly one.
 */
function changePost(player: Player, { onlyId, btClanPower: post }: stCertClanChangePower): void {
  const guild = needOffice(player, ClanCode.POST_POWER, Post.MASTER);
  need(onlyId !== player.id, ClanCode.POST_SELF);
  const member = needMember(guild, onlyId);
  // Doubles as the range check: a `post` outside 0 to 2 has no title and is refused.
  const title = need(['成员', '副会长', '会长'][post]);
  need(postOf(member) !== post, ClanCode.POST_SAME);
  need(post !== Post.SUBMASTER || guild.viceLeaders.length < parameter(ClanGp.VICE_LEADERS), ClanCode.POST_FULL);
  appoint(member, post, `会长做了新安排：你现在是公会「${guild.name}」的${title}。`);
  if (post === Post.MASTER) appoint(player, Post.MASS);
  guild.note(member, `成为了${title}`);
  for (const one of guild.present) tellSeat(one);
  done(player, ClanCode.POST_CHANGED);
}

/**
 * The leader goes of his own accord, so `noteParting` may make him wait; the others are sent away
 * without it, as their letter promises. The serial is struck from the rolls last, when
 * applications and seats have been cleared.
 */
function dissolve(player: Player): void {
  const guild = needOffice(player, ClanCode.DISPOSE_POWER, Post.MASTER);
  const rolls = rollsOf(player.zone);
  noteParting(player);
  settleShares(guild);
  // `dropApplication` puts a new, filtered array into the papers, so this loop goes on undisturbed
  // over the old one.
  for (const { id } of guild.papers.applications) dropApplication(guild, player.game.personOf(id)!);
  const news = `会长解散了公会「${guild.name}」。可以马上加入别的公会，不用等。`;
  for (const member of guild.members) dismiss(guild, member, member.id === player.id ? '' : news);
  rolls.guilds = rolls.guilds.filter((serial) => serial !== serialOf(guild.id));
}

/**
 * Calls grow dearer: with 2 already posted, the next costs `RECRUIT_PRICE` plus twice
 * `RECRUIT_RISE`.
 */
function recruit(player: Player): void {
  const guild = needOffice(player, ClanCode.ADMIT_POWER);
  const posted = recruitings.of(player.zone, guild.id);
  need(posted < parameter(ClanGp.RECRUITS), ClanCode.RECRUIT_LIMIT);
  // If another officer has made a call since this player last saw the price, he is refused rather
  // than charged more than he expects. Whoever has no seen count on record passes.
  need(posted <= (seenRecruitings.of(player) ?? posted), ClanCode.RECRUIT_CHANGED);
  pay(
    player,
    [Coin.YB, parameter(ClanGp.RECRUIT_PRICE) + parameter(ClanGp.RECRUIT_RISE) * posted],
    ClanCode.RECRUIT_YB,
  );
  recruitings.add(player.zone, 1, guild.id);
  guild.papers.nextKnock = player.now + ANSWER_TO_CALL;
  announce(player, RECRUITING_NOTICE, { words: [guild.name], numbers: [guild.id] });
  done(player, ClanCode.RECRUITED);
  // the next call is dearer, whoever makes it
  for (const officer of officersOf(guild)) if (officer !== player) tellMembers(officer);
}

/** Contribution is earned and spent as one currency, and screens read it from a second one, which follows. */
function mirrorContribution(player: Player): void {
  // An entry that is missing counts as 0 on both sides, so a player who never had contribution is
  // sent nothing.
  const { wealth } = growthOf(player.game.world.store, player.id);
  const finalValue = wealth[Coin.CLAN_CONTRI] ?? 0;
  if ((wealth[Coin.JUN_GONG] ?? 0) === finalValue) return;
  wealth[Coin.JUN_GONG] = finalValue;
  player.send(LogicCmd.UPDATE_WEALTH, { type: Coin.JUN_GONG, finalValue, changed: 0 });
}

/** Guilds: founding and joining, posts, the notice, the log. */
export const clan: Feature = {
  ...clanManners,
  // The client shows the wait in whole hours, rounded up: with 61 minutes left it is told 2.
  refused(player, code) {
    const left = careerOf(player).waitsUntil - player.now;
    player.result(ClanCmd.MSG_CODE, code, code === ClanCode.MUST_WAIT ? { parm1: Math.ceil(left / HOUR) } : {});
  },
  enter(player) {
    const guild = guildOf(player);
    if (guild) lookAfter(guild);
    tellSeat(player);
  },
  afterwards: mirrorContribution,
  deeds: {
    gained(player, { of, count }) {
      if (of !== Coin.CLAN_CONTRI) return;
      const guild = guildOf(player);
      // Contribution earned outside a guild is credited to no guild, but it still counts towards
      // the title below.
      if (guild) {
        careerOf(player).contributed += count;
        contributedToday.add(player, count, guild.id);
      }
      // The title is given on the one gain that crosses the line, which needs a tally that already
      // includes `count`. A gain of 200 that brings the total to 50,100 started from 49,900 and
      // earns it; the next gain starts above 50,000 and doesn't.
      const total = tally(player, 'gained', 'ever', of);
      if (total >= PILLAR.contribution && total - count < PILLAR.contribution) give(player, [PILLAR.title, 1]);
    },
  },
  // Residents knock from here only while the player being served is a leader or vice-leader,
  // somebody who could answer them.
  meanwhile(player) {
    const guild = guildOf(player);
    if (!guild) hearFromGuilds(player);
    else lookAfter(guild);
    if (guild && postOf(player) > Post.MASS) letResidentKnock(guild);
  },

  requests: {
    [ClanCmd.REQ_CLAN_CREATE]: found,
    // A member has no use for offers to join, so the same request brings him the ranking instead.
    [ClanCmd.REQ_CLAN_LIST](player, { notFull }) {
      if (guildOf(player)) {
        player.send(ClanCmd.RET_RANK_LIST, { infos: rankedGuilds(player.zone) });
        return;
      }
      const offers = offersFor(player);
      player.send(ClanCmd.RET_CLAN_LIST, {
        ClanMsg: offers.filter(({ ClanInfo: one }) => !notFull || one.clanMember < one.clanMemberMax),
      });
    },
    [ClanCmd.REQ_SEARCH_CLAN](player, { keystring }) {
      player.send(ClanCmd.RET_SEARCH_CLAN, {
        infos: offersFor(player).filter(({ ClanInfo }) => ClanInfo.strClanName.includes(keystring)),
      });
    },
    [ClanCmd.REQ_CLAN_ADD]: (player, { clanID }) => applyTo(player, clanID),
    [ClanCmd.REQ_CANCEL_JOIN]: (player, { clanID }) => withdrawFrom(player, clanID),
    [ClanCmd.REQ_CLAN_APPLY]: tellApplications,
    [ClanCmd.REQ_CLAN_SET_IN](player, { onlyid }) {
      const guild = needOffice(player, ClanCode.ADMIT_POWER);
      const applicant = needApplicant(guild, onlyid);
      // `accept` and `admit` don't look at the number of places, so it has to be checked before
      // them.
      need(guild.freePlaces > 0, ClanCode.ADMIT_FULL);
      accept(guild, applicant);
    },
    [ClanCmd.REQ_CLAN_UNSET_IN](player, { onlyid }) {
      const guild = needOffice(player, ClanCode.ADMIT_POWER);
      refuse(guild, needApplicant(guild, onlyid), '这次没能同意你的申请');
    },
    [ClanCmd.REQ_CLAN_NOTICE_DEF](player, { szNotice }) {
      const guild = needOffice(player, ClanCode.NOTICE_POWER);
      guild.papers.notice = needNotice(szNotice);
      guild.note(player, '改写了公会宣言');
      done(player, ClanCode.NOTICE_CHANGED);
      tellAllOf(guild);
    },
    // New terms apply to whoever knocks from now on; applications already handed in stay until an
    // officer answers them.
    [ClanCmd.REQ_AUTOSET](player, { _AutoType, level, combat }) {
      const guild = needOffice(player, ClanCode.ADMIT_POWER);
      guild.papers.terms = needTerms(_AutoType, level, combat);
      done(player, ClanCode.SET);
      tellAllOf(guild);
    },
    [ClanCmd.REQ_ACCESS_DEF]: changePost,
    [ClanCmd.REQ_DEL_MEMBER](player, { onlyId }) {
      const guild = needGuild(player);
      need(onlyId !== player.id, ClanCode.KICK_SELF);
      const member = needMember(guild, onlyId);
      // The post must be strictly higher: a vice-leader can send away plain members but not
      // another vice-leader, and a plain member nobody.
      need(postOf(player) > postOf(member), ClanCode.KICK_POWER);
      guild.note(member, '被请出了公会');
      dismiss(guild, member, `你被请出了公会「${guild.name}」。可以马上加入别的公会，不用等。`);
      tellAllOf(guild);
    },
    // A leader has to hand over his post or dissolve the guild first, or it would be left without
    // one. `noteParting` lets the first departure go free and sets the waiting time from the
    // second on.
    [ClanCmd.REQ_EXIT](player) {
      const guild = needGuild(player);
      need(postOf(player) !== Post.MASTER, ClanCode.LEADER_STAYS);
      noteParting(player);
      guild.note(player, '离开了公会，门给他留着');
      dismiss(guild, player);
      tellAllOf(guild);
    },
    [ClanCmd.REQ_DISPOSE]: dissolve,
    [ClanCmd.REQ_RECRUIT_MEM]: recruit,
    [ClanCmd.REQ_CLAN_ALL_MASS]: tellMembers,
    [ClanCmd.REQ_CLAN_INFO]: tellGuild,
    [ClanCmd.REQ_CLAN_LOG]: tellLog,
  },

  look(person) {
    const guild = guildOf(person);
    return guild ? { clanid: guild.id, clanname: guild.name } : {};
  },
  owns: (person) => ({ simpleinfo: { clanid: seatOf(person)?.guild ?? 0 } }),
  ranks: {
    [RankID.BS_CROSS_CLAN]: {
      // the numbers of members travel in the fields of a player's head
      list: (zone) =>
        guildsOf(zone).map(({ id, name, row, members, power, leader }) => ({
          person: leader,
          entry: {
            guid: id,
            szClanName: name,
            dwLevel: row.id,
            dwValue: power,
            headId: members.length,
            headframeid: row.limit,
          },
        })),
    },
  },

  // Takes a seat directly, without `admit`, so there is no line in the log and no `joinedClan`.
  // The contribution is given before he has a seat, when `gained` would credit no guild, and his
  // total here is then set by hand.
  veteran(player) {
    const guild = guildsOf(player.zone)[0]!;
    // from before his days here
    give(player, [Coin.CLAN_CONTRI, 30_000]);
    setSeat(player, { guild: guild.id, post: Post.SUBMASTER, joined: player.role.created });
    careerOf(player).contributed = 34_560;
    letResidentKnock(guild);
  },
  wishes: {
    '公会/资金': {
      hint: '增加的公会资金',
      // Raises the funds ever given, from which `growth` works out the level, so the guild may
      // rise at once.
      grant(player, funds = 0) {
        needCount(funds, 10_000_000);
        needGuild(player).papers.given += funds;
        tellGuild(player);
      },
    },
    '公会/成为会长': {
      hint: '不用填',
      grant(player) {
        const guild = needGuild(player);
        // The old leader steps down first. The other way round there would be two for a moment,
        // and `leader` returns whichever it finds first. A player who already leads ends up leader
        // again.
        appoint(guild.leader, Post.MASS);
        appoint(player, Post.MASTER);
        for (const one of guild.present) tellSeat(one);
      },
    },
  },
};
