// A match of the team arena, from looking for opponents to its record.

import type { ArenaRobotTpl } from '#features/arena/tpl/ArenaRobotTpl';
import { TeamArenaCode as Code, TeamArenaCmd } from '#features/teamArena/TeamArenaCmd';
import { MAX_MEMBER, Stage, TeamArenaParam } from '#features/teamArena/teamArenaRules';
import type { Partly, pbTeamraceMember, pbTeamraceSingleteam } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { robotSide, robots } from '../arena/robots.ts';
import { type Side, teamSide } from '../combat/index.ts';
import { FmtType, powerOf, teamOf } from '../format/index.ts';
import { did, HOUR, kept, need, type Player, parameter, type Resident, WEEKLY, type Zone } from '../kit/index.ts';
import { asSingleTeam, challenge, type Face, faceOf, note, robotFace } from '../ladder/series.ts';
import { briefingsOf } from '../video/records.ts';
import { asMembers, crewOf, crewsOf, freeResidents, type Match, playersIn, stageOf, standings } from './crews.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** Also of a member who didn't start it. */
    foughtInTeamArena: Plain;
  }
}

const INS = 2025;
const LINE_UP = FmtType.FCDFT_TEAMRACE;
/** Seconds to take an opponent, and then to start the battles. */
const Wait = { TO_CONFIRM: 30, TO_FIGHT: 59 };
const REMATCHES = 3;
const CHALLENGE_EVERY = HOUR;
/** From among so many of about his strength each member's opponent is drawn. */
const PEERS = 60;
/** How often the opponents are another team of players, if there is one. */
const REAL_RIVALS = 0.5;

/** When all of a player's challenges are back. */
const restOf = kept('teamArena.rest', () => ({ until: 0 }), WEEKLY);

/**
 * One match as it is remembered. The faces stand in fighting order, so left[i] and right[i] belong
 * to the battle fights[i].
 */
interface Played {
  left: Face[];
  right: Face[];
  fights: number[];
}
const recordsOf = kept('teamArena.records', (): Played[] => []);

export function challengesOf(player: Player): { count: number; nextIn: number } {
  const rest = Math.max(0, restOf(player).until - player.now);
  // A single time stands for all spent challenges, of which one comes back per hour. With 2.5
  // hours of rest, ceil gives 3 lacking, and the next is back in 2.5 - 2 = 0.5 hours; with no rest
  // both are 0.
  const lacking = Math.ceil(rest / CHALLENGE_EVERY);
  return {
    count: parameter(TeamArenaParam.CHALLENGES) - lacking,
    nextIn: lacking && rest - (lacking - 1) * CHALLENGE_EVERY,
  };
}

/** Somebody in a match. */
interface Seat {
  face: Face;
  /**
   * These three are functions so that a person's power and line-up are read when asked for, not
   * when the seat is made.
   */
  member(): Partly<pbTeamraceMember>;
  seen(index: number, hide: boolean): Partly<pbTeamraceSingleteam>;
  side(): Side;
}

function robotSeat(row: ArenaRobotTpl): Seat {
  return {
    face: robotFace(0, row, row.bodyId),
    // A robot's id is negated in this form, while seen gives it as it is beside the robot flag.
    member: () => ({ onlyId: -row.id, szName: row.name, headId: row.head, scoreVal: row.fightscore }),
    seen: (teamindex, hide) => ({ robot: true, onlyId: row.id, teamindex, hide }),
    side: () => robotSide(row),
  };
}

/** Robots of about its first member's power take the seats that a team has left empty. */
function seatsOf(zone: Zone, ids: readonly Id[]): Seat[] {
  const people = ids.map((id): Seat => {
    const person = zone.game.personOf(id)!;
    return {
      face: faceOf(person),
      member: () => asMembers(zone, [person])[0]!,
      seen: (index, hide) => asSingleTeam(teamOf(person, LINE_UP), index, hide),
      side: () => teamSide(teamOf(person, LINE_UP)),
    };
  });
  const power = powerOf(zone.game.personOf(ids[0]!)!, LINE_UP);
  // toSorted works on a copy, so the shared list of robots keeps its order.
  const standIns = robots.all.toSorted((a, b) => Math.abs(a.fightscore - power) - Math.abs(b.fightscore - power));
  // A team of one gets the two nearest robots, a full one none, as slice(0, 0) is empty.
  return [...people, ...standIns.slice(0, MAX_MEMBER - people.length).map(robotSeat)];
}

/** Residents grow stronger with their level, so a few looks find those of about a strength. */
function peersAt(zone: Zone, power: number): Resident[] {
  // The distance from level 0 is the level itself, so this sorts the residents upwards, as the
  // bisection below needs.
  const residents = freeResidents(zone, 0);
  // The range is halved until from is the first resident with at least this power, or the length
  // if all are weaker.
  let [from, to] = [0, residents.length];
  while (from < to) {
    const middle = (from + to) >> 1;
    if (powerOf(residents[middle]!, LINE_UP) < power) from = middle + 1;
    else to = middle;
  }
  // The window starts 30 before that resident and is shifted at the ends: of 500 residents, from =
  // 490 gives min(460, 440) = 440, and from = 10 gives -20, which becomes 0. Both yield 60 peers;
  // if there are fewer than 60 residents, all are taken.
  const first = Math.min(from - PEERS / 2, residents.length - PEERS);
  return residents.slice(Math.max(0, first)).slice(0, PEERS);
}

function findRivals(player: Player): Id[] {
  const { zone, chance } = player;
  const crew = crewOf(player);
  const others = crewsOf(zone).filter((one) => one !== crew && one.members.length === MAX_MEMBER);
  // A copy, so that people who join that team later don't change the opponents of a match already
  // offered.
  if (others.length && chance.happens(REAL_RIVALS)) return [...chance.pick(others).members];
  const rivals: Id[] = [];
  // The seats include the robots, so a team of one gets three opponents as well, each drawn from
  // around the power of one seat.
  for (const seat of seatsOf(zone, crew.members)) {
    const peers = peersAt(zone, Number(seat.member().scoreVal));
    // Seats of similar power may share peers, so those drawn already are left out.
    rivals.push(chance.pick(peers.filter(({ id }) => !rivals.includes(id))).id);
  }
  return rivals;
}

/**
 * Checked when a match is looked for and again before its battles. Only real players are asked:
 * residents in the team need neither challenges nor a line-up here. The player's own challenges
 * come first, so that he gets a different code than for a tired mate.
 */
function needReady(player: Player): void {
  need(stageOf(player.zone) === Stage.FIGHT_SEASON, Code.WRONG_STAGE);
  need(challengesOf(player).count, Code.NO_CHALLENGES);
  const players = playersIn(player.zone, crewOf(player).members);
  need(
    players.every((one) => challengesOf(one).count),
    Code.MEMBER_TIRED,
  );
  need(
    players.every((one) => powerOf(one, LINE_UP)),
    Code.NO_TEAM,
  );
}

/** The team's match while its time runs. Only who has started it may act on it. */
function pendingOf(player: Player): Match | undefined {
  const { match } = crewOf(player);
  // A match whose time has run out stays stored but counts as none, so any member may then start
  // another.
  if (!match || match.until < player.now) return undefined;
  need(match.by === player.id, Code.NOT_STARTER);
  return match;
}

/**
 * Replaces the whole match, and with it any changed order and the old deadline.
 */
function offer(player: Player, rematches: number): void {
  const hidden = player.chance.between(1, MAX_MEMBER);
  const until = player.now + Wait.TO_CONFIRM;
  crewOf(player).match = { by: player.id, rivals: findRivals(player), hidden, until, rematches, confirmed: false };
}

function tellMatch(player: Player): void {
  const { members, match } = crewOf(player);
  const { rivals, hidden, until, rematches } = match!;
  const [left, right] = [members, rivals].map((ids) => seatsOf(player.zone, ids).map((seat) => seat.member()));
  // Only the reply is blanked: member() builds a new object on each call, and the stored match
  // keeps all its rivals.
  Object.assign(right![hidden - 1]!, { szName: '', scoreVal: 0, point: 0 });
  player.send(TeamArenaCmd.RET_MATCH_RESULT, {
    left,
    right,
    hidepos: hidden,
    leftsec: until - player.now,
    leftlimits: rematches,
  });
}

/** Who has closed the window finds the same opponents again, and their teams if he has taken them. */
export function match(player: Player): void {
  needReady(player);
  // Read before the offer, so it stays undefined for a new match, which is then shown by
  // tellMatch.
  const pending = pendingOf(player);
  if (!pending) offer(player, REMATCHES);
  if (pending?.confirmed) tellTeams(player, pending);
  else tellMatch(player);
}

export function rematch(player: Player): void {
  const { rematches, confirmed } = need(pendingOf(player), Code.NOT_MATCHED);
  need(!confirmed, Code.MATCHED);
  need(rematches, Code.NO_REMATCHES);
  // Starting from 3, the redraws leave 2, 1 and 0, and a fourth is refused above. Each one starts
  // the time to confirm afresh.
  offer(player, rematches - 1);
  tellMatch(player);
}

/**
 * Places count from 1, so they are lowered by 1 to find a seat.
 */
const orderOf = ({ order }: Match): readonly number[] => order ?? [1, 2, 3];

export function tellTeams(player: Player, pending: Match): void {
  const { rivals, hidden, until } = pending;
  const own = seatsOf(player.zone, crewOf(player).members);
  // The left side comes in fighting order, but each entry keeps the index of the member's own
  // seat. On the right, the rival at the hidden place is flagged.
  player.send(TeamArenaCmd.RET_BOTH_TEAMS, {
    left: orderOf(pending).map((place) => own[place - 1]!.seen(place - 1, false)),
    right: seatsOf(player.zone, rivals).map((seat, i) => seat.seen(i, i + 1 === hidden)),
    leftsec: until - player.now,
  });
}

export function confirm(player: Player): void {
  const pending = need(pendingOf(player), Code.NOT_MATCHED);
  // Confirming again just shows the teams once more; the 59 seconds don't start over.
  if (!pending.confirmed) Object.assign(pending, { confirmed: true, until: player.now + Wait.TO_FIGHT });
  tellTeams(player, pending);
}

export function reorder(player: Player, order: readonly Id[]): void {
  const pending = need(pendingOf(player), Code.NOT_MATCHED);
  need(pending.confirmed, Code.NOT_MATCHED);
  // A list of full length that contains each place is a permutation: 1, 1, 2 is refused because 3
  // is missing.
  need(order.length === MAX_MEMBER && orderOf(pending).every((place) => order.includes(place)));
  pending.order = order.map(Number);
  tellTeams(player, pending);
}

function score(player: Player, win: boolean, played: Played): void {
  const season = standings.join(player);
  const change = win ? parameter(TeamArenaParam.WIN_POINTS) : -parameter(TeamArenaParam.LOSE_POINTS);
  // A loss can't take the points below 0.
  season.points = Math.max(0, season.points + change);
  // One played object is passed for all who took part, so each record gets a copy of its own.
  note(player.zone, recordsOf(player), structuredClone(played));
}

/** Gives all players whose points it has moved. */
export function fight(player: Player): Player[] {
  const { zone } = player;
  const pending = need(pendingOf(player), Code.NOT_MATCHED);
  const { rivals, confirmed } = pending;
  need(confirmed, Code.NOT_MATCHED);
  // Time has passed since the match was offered: the stage may have changed, or challenges may
  // have been spent.
  needReady(player);
  const crew = crewOf(player);
  // Cleared after the last check, so a refused fight keeps its match. pending still holds the
  // order used below.
  crew.match = undefined;
  const own = seatsOf(zone, crew.members);
  const left = orderOf(pending).map((place) => own[place - 1]!);
  const right = seatsOf(zone, rivals);
  const sidesOf = (seats: Seat[]) => seats.map((seat) => seat.side());
  const { win, results, fights } = challenge(player, INS, sidesOf(left), sidesOf(right));
  const played = { left: left.map(({ face }) => face), right: right.map(({ face }) => face), fights };
  const members = playersIn(zone, crew.members);
  const opponents = playersIn(zone, rivals);
  // Players among the rivals win or lose points too, but it costs them no challenge and adds
  // nothing to their count of fights.
  for (const rival of opponents) score(rival, !win, played);
  for (const member of members) {
    score(member, win, played);
    standings.join(member).fights++;
    // Rest adds up: with none left it ends an hour from now, and with 1.5 hours left it ends in
    // 2.5, which raises the lacking challenges from 2 to 3.
    restOf(member).until = Math.max(restOf(member).until, player.now) + CHALLENGE_EVERY;
    did(member, 'foughtInTeamArena');
  }
  player.send(TeamArenaCmd.RET_FIGHT_RESULTS, { results });
  return [...members, ...opponents];
}

/** Of the matches whose battles can still be watched. */
export function tellRecords(player: Player): void {
  const records = recordsOf(player).flatMap(({ left, right, fights }) => {
    const logs = briefingsOf(player.zone, fights).map((briefings, i) => ({
      attacker: left[i],
      target: right[i],
      attackerwin: !briefings.winside,
      thetime: briefings.timetick,
      briefings,
    }));
    // If a briefing is missing for one of the battles, the whole match is left out, since the logs
    // pair up with the faces by position.
    return logs.length === fights.length ? { logOnlyId: fights[0], logs } : [];
  });
  player.send(TeamArenaCmd.RET_RECORDS, { records });
}
