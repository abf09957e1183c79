// What goes on in guilds by itself: residents knock and answer, and who doesn't come any more leads no longer.

import { Post } from '#features/clan/ClanCmd';
import { powerOf } from '../format/index.ts';
import { awaySince } from '../friend/relations.ts';
import { DAY, HOUR, MINUTE, type Person, type Player } from '../kit/index.ts';
import { type Guild, guildsOf } from './guilds.ts';
import { accept, appoint, hasApplied, isPlayer, knock, refuse } from './membership.ts';
import { careerOf, tellSeat } from './records.ts';
import { postOf, rollsOf, seatOf } from './rolls.ts';
import { lastVisitOf } from './visits.ts';

/** Residents who lead a guild admit an applicant after this time. */
const CONSIDERING = MINUTE;
/** Nobody waits longer for the answer of players. */
const LONGEST_WAIT = 7 * DAY;
/** A resident knocks at a guild that players run once in this time, while so few wait and so many places are free. */
const KNOCKS = { EVERY: 3 * HOUR, WAITING: 3, FREE: 3 };
/** Whoever hasn't been there for so long leads nobody. */
const ABSENCE = 21 * DAY;

function isAway(player: Player): boolean {
  const left = awaySince(player);
  return left !== undefined && left + ABSENCE <= player.now;
}

/** Residents lead the guilds that have always been theirs. One who was made a leader does so until his next visit. */
function keepsLeading({ zone, now }: Guild, leader: Person): boolean {
  if (isPlayer(leader)) return !isAway(leader);
  const seat = rollsOf(zone).seats[leader.id];
  return !seat || lastVisitOf(leader, now) < (seat.since ?? 0);
}

/** Officers come before others, and then who has done most for the guild. A resident follows only if no player comes any more. */
function heirOf({ members, residents }: Guild): Person | undefined {
  const players = members.filter(isPlayer).filter((one) => !isAway(one));
  const doneBy = (one: Player) => careerOf(one).contributed;
  return players.sort((a, b) => postOf(b) - postOf(a) || doneBy(b) - doneBy(a))[0] ?? residents[0];
}

function settleLeader(guild: Guild): void {
  const { leader } = guild;
  if (keepsLeading(guild, leader)) return;
  const heir = heirOf(guild);
  if (!heir || heir === leader) return;
  appoint(leader, Post.MASS, `你很久没来，公会「${guild.name}」现在由${heir.name}带着。想接回来，就跟他说一声。`);
  appoint(heir, Post.MASTER, `${leader.name}把会长的灯交给了你。公会「${guild.name}」以后由你带着。`);
  guild.note(heir, '接过了会长的灯');
  for (const one of guild.present) tellSeat(one);
}

/** Does what is due in a guild. */
export function lookAfter(guild: Guild): void {
  settleLeader(guild);
  if (!isPlayer(guild.leader)) return;
  for (const { id, time } of guild.papers.applications) {
    if (time + LONGEST_WAIT <= guild.now) refuse(guild, guild.zone.game.personOf(id)!, '一直没有回音，申请已经退回');
  }
}

/** Where a resident leads, he answers the player's application by himself. */
export function hearFromGuilds(player: Player): void {
  for (const guild of guildsOf(player.zone).filter((one) => hasApplied(one, player))) {
    lookAfter(guild);
    const application = guild.papers.applications.find(({ id }) => id === player.id);
    if (!application || isPlayer(guild.leader) || application.time + CONSIDERING > player.now) continue;
    if (guild.freePlaces > 0) {
      accept(guild, player);
      return;
    }
    refuse(guild, player, '已经坐满了');
  }
}

export function letResidentKnock(guild: Guild): void {
  const { papers, zone, now } = guild;
  if (now < papers.nextKnock) return;
  papers.nextKnock = now + KNOCKS.EVERY;
  if (papers.applications.length >= KNOCKS.WAITING || guild.freePlaces < KNOCKS.FREE) return;
  const { level, power } = guild.terms;
  const loners = zone.residents.filter((one) => !seatOf(one) && one.level >= level && !hasApplied(guild, one));
  const resident = zone
    .chance('knock', guild.id, now)
    .some(loners)
    .find((one) => powerOf(one) >= power);
  if (resident) knock(guild, resident);
}
