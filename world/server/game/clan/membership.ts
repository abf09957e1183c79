// Coming and going.

import { ClanCmd, ClanCode, ClanGp, Post } from '#features/clan/ClanCmd';
import { powerOf, rateAnew } from '../format/index.ts';
import { did, need, type Person, type Player, parameter, Resident } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { levelOf } from '../role.ts';
import { findGuild, type Guild, guildOf, guildsOf } from './guilds.ts';
import { careerOf, contributedToday, tellApplications, tellGuild, tellSeat } from './records.ts';
import { postOf, seatOf, setSeat } from './rolls.ts';
import { countVisits, giftOf } from './visits.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    joinedClan: Plain;
    leftClan: Plain;
  }
}

/** What `RET_EXITED` says of everybody who is out. */
const QUIT = 90;
/** A player may have applied to so many guilds at a time. */
const APPLICATIONS = 5;

export const isPlayer = (person: Person): person is Player => !(person instanceof Resident);
export const officersOf = (guild: Guild) => guild.present.filter((one) => postOf(one) > Post.MASS);

export const hasApplied = (guild: Guild, { id }: Person): boolean =>
  guild.papers.applications.some((one) => one.id === id);

export function dropApplication(guild: Guild, person: Person): void {
  if (!hasApplied(guild, person)) return;
  guild.papers.applications = guild.papers.applications.filter(({ id }) => id !== person.id);
  for (const officer of officersOf(guild)) officer.send(ClanCmd.RET_CLAN_DEL_APPLY, { onlyId: person.id });
  if (isPlayer(person)) person.send(ClanCmd.UPDATE_CLAN_LIST_ITEM, { ClanId: guild.id });
}

export function admit(guild: Guild, person: Person, post: number = Post.MASS): void {
  setSeat(person, { guild: guild.id, post, joined: guild.now });
  for (const other of guildsOf(guild.zone)) dropApplication(other, person);
  guild.note(person, post === Post.MASTER ? '创建了公会，挂上第一盏灯' : '加入公会，先摸了摸门口的狮子');
  for (const one of guild.present) if (one !== person) tellGuild(one);
  if (!isPlayer(person)) {
    rateAnew(person);
    return;
  }
  // he may come back on the same day
  careerOf(person).contributed = contributedToday.of(person, guild.id);
  tellSeat(person);
  did(person, 'joinedClan');
  did(person, 'strengthChanged');
}

/** Says yes to somebody who has applied, and may be doing something else by now. */
export function accept(guild: Guild, person: Person): void {
  admit(guild, person);
  if (isPlayer(person))
    sendMail(person, { title: '入会申请通过', text: `公会「${guild.name}」同意了你的申请，大家在大厅等你。` });
}

/** Says no to somebody who has applied. */
export function refuse(guild: Guild, person: Person, why: string): void {
  dropApplication(guild, person);
  const text = `公会「${guild.name}」${why}。别的公会也亮着灯，去敲敲门吧。`;
  if (isPlayer(person)) sendMail(person, { title: '入会申请退回', text });
}

/** Who doesn't go by himself gets a letter with the news. */
export function dismiss(guild: Guild, person: Person, news = ''): void {
  if (!isPlayer(person)) {
    // what he has given stays
    guild.papers.given += countVisits(person) * giftOf(person);
    setSeat(person, null);
    rateAnew(person);
    return;
  }
  setSeat(person, null);
  person.send(ClanCmd.RET_EXITED, { btType: QUIT });
  if (news) sendMail(person, { title: '离开公会', text: news });
  did(person, 'leftClan');
  did(person, 'strengthChanged');
}

/** Whoever hasn't asked for it gets a letter with the news. */
export function appoint(person: Person, post: number, news = ''): void {
  setSeat(person, { ...seatOf(person)!, post, since: person.zone.game.clock.seconds });
  if (news && isPlayer(person)) sendMail(person, { title: '公会职务变动', text: news });
}

/** Refuses a player who has a guild, or has left one too recently. */
export function needFreeToJoin(player: Player): void {
  need(!guildOf(player), ClanCode.IS_MEMBER);
  need(player.now >= careerOf(player).waitsUntil, ClanCode.MUST_WAIT);
}

/** Who goes of his own accord has to wait before the next guild, except for the first time. */
export function noteParting(player: Player): void {
  const career = careerOf(player);
  if (career.left++) career.waitsUntil = player.now + parameter(ClanGp.WAITING_TIME);
}

export function knock(guild: Guild, person: Person): void {
  if (!guild.terms.approval) {
    admit(guild, person);
    return;
  }
  guild.papers.applications.push({ id: person.id, time: guild.now });
  for (const officer of officersOf(guild)) tellApplications(officer);
}

export function applyTo(player: Player, id: number): void {
  needFreeToJoin(player);
  const guild = need(findGuild(player.zone, id), ClanCode.INVALID_CLAN);
  const { terms } = guild;
  const { applications } = guild.papers;
  need(!hasApplied(guild, player), ClanCode.REPEAT_APPLY);
  need(guild.freePlaces > 0, ClanCode.MEMBER_FULL);
  need(levelOf(player) >= terms.level, ClanCode.LEVEL_LIMIT);
  need(powerOf(player) >= terms.power, ClanCode.TOO_WEAK);
  if (terms.approval) {
    const pending = guildsOf(player.zone).filter((one) => hasApplied(one, player));
    need(pending.length < APPLICATIONS, ClanCode.APPLY_FULL);
    need(applications.length < guild.row.applyMax, ClanCode.APPLICANTS_FULL);
    player.result(ClanCmd.MSG_CODE, ClanCode.APPLIED);
    player.send(ClanCmd.UPDATE_CLAN_LIST_ITEM, { ClanId: id });
  }
  knock(guild, player);
}

export function withdrawFrom(player: Player, id: number): void {
  const guild = need(findGuild(player.zone, id), ClanCode.INVALID_CLAN);
  need(hasApplied(guild, player), ClanCode.NO_APPLICATION);
  dropApplication(guild, player);
  player.result(ClanCmd.MSG_CODE, ClanCode.WITHDRAWN);
}
