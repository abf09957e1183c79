/*
 * Runs a points arena across zones, where a player's three attack teams meet the defence of
 * another player, a resident or a robot. Most requests come in as one operation that first enters
 * the player in `standings` and is then dispatched through `QUERIES`; changes of attack or defence
 * teams have requests of their own. A fight looks its rival up in `standings`, takes a ticket once
 * the free challenges are spent, resolves the battles, moves the points, and then writes reports,
 * pays rewards and replies. Points and chests live in `standings`, team sets in `teams`, and drawn
 * rivals, attack order and reports in `arenaOf`.
 */
import { ArenaBoxType, ArenaType } from '#features/arena/ArenaCmd';
import {
  CsArenaCmd as Cmd,
  CsFightCode as Code,
  CsArenaCmd,
  CsArenaGp,
  CsOpt,
  isRestDay,
  TEAMARR,
} from '#features/csArena/CsArenaCmd';
import { CsRobotTpl, seenPower, teamsOfRobot } from '#features/csArena/tpl/CsRobotTpl';
import { RankID } from '#features/rank/RankID';
import { RewardType } from '#features/reward/RewardType';
import type { Partly, pbCrossRaceOpt, pbFightTarget, pbTeamraceSingleteam } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { allPrizes, chestsOf, fightPrize, leftInChests, openChest, prizesByPlace } from './arena/prizes.ts';
import { type Contender, FIRST_POINTS, Standings } from './arena/Standings.ts';
import { type Side, teamSide } from './combat/index.ts';
import { FmtType, type Team } from './format/index.ts';
import {
  asItems,
  Counter,
  DAILY,
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  kept,
  lookOf,
  need,
  type Person,
  type Player,
  parameter,
  pay,
  Resident,
  table,
} from './kit/index.ts';
import { answering } from './ladder/answering.ts';
import {
  asParty,
  asRecords,
  asSingleTeam,
  challenge,
  type Face,
  faceOf,
  LISTED,
  listedBy,
  note,
  type Report,
  robotFace,
  robotSide,
} from './ladder/series.ts';
import { TeamSets } from './ladder/TeamSets.ts';
import { earnPoints } from './reward/index.ts';
import { exhibitions, FightType, keepBattle } from './video/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    foughtInCsArena: Plain;
  }
}

type Query = pbCrossRaceOpt;

const INS = 2032;
/**
 * How many rivals are drawn when a player opens the arena.
 */
const RIVALS = 3;
/** Of each zone. */
const RESIDENTS = 100;
/**
 * Points between neighbouring robots at the start. The table runs from strongest to weakest, so
 * the last robot begins at `FIRST_POINTS`, and the first of ten would begin 9 * 12 = 108 above it.
 */
const ROBOTS_APART = 12;
const TrackPoints = { WON: 10, LOST: 5 };
/**
 * Team numbers count from 1, while arrays of teams count from 0. It is copied wherever it becomes
 * somebody's `order`, so that no player's record shares this array.
 */
const USUAL_ORDER = [1, 2, 3];
/** He stands beside this resident of his zone. */
const VETERAN = { beside: 72, fights: 6, wins: 4, tickets: 6 };

/** The strongest first. */
const robots = table(CsRobotTpl);
const teams = new TeamSets('csArena', TEAMARR);
export const standings = new Standings('csArena', {
  title: '跨服竞技场',
  funcId: FunID.CS_ARENA,
  acrossZones: true,
  weeks: 2,
  isRestDay,
  fightersOnly: true,
  residents: RESIDENTS,
  robots: robots.all.map(({ id }, i, all) => ({ id, points: FIRST_POINTS + ROBOTS_APART * (all.length - 1 - i) })),
  ...prizesByPlace(ArenaType.CROSS_ARENA),
  unopened: leftInChests(ArenaBoxType.CROSS_ARENA),
});

/** `order` is that in which his three attacks set out. */
const arenaOf = kept('csArena', () => ({ rivals: [] as Id[], order: [...USUAL_ORDER], reports: [] as Report[] }));
/**
 * Counts challenges made today, whether free or paid by ticket. `tell` sends this number as it is,
 * so the client receives what was used and not what is left.
 */
const challenges = new Counter('csArena.challenges', DAILY);

/**
 * `fight` calls this twice, once to give the goods and once to list them in the reply, so the same
 * result has to yield the same goods both times.
 */
const prizeOf = (win: boolean) => fightPrize(ArenaType.CROSS_ARENA, win);

export const csArenaPrizes = (): Goods => allPrizes(ArenaType.CROSS_ARENA, ArenaBoxType.CROSS_ARENA);

// ---- contenders ----

function faceFor({ id, person }: Contender): Face {
  // A contender without a `person` is a robot, and its id is then the key of its row in `robots`.
  return person ? faceOf(person) : robotFace(id, robots.row(id), robots.row(id).bodyId);
}

/** A resident hides one of his teams too. */
function defenceOf(person: Player | Resident): Team[] {
  // For a player this is -1, which matches no index below, so just the teams he hid himself stay
  // hidden.
  const hidden =
    person instanceof Resident ? person.zone.chance(person.id, 'hidden').between(0, TEAMARR.length - 1) : -1;
  // The flag is set on copies, which keeps a resident's drawn hiding place out of his saved teams.
  return teams.of(person, 'defence').map((team, i) => ({ ...team, hidden: team.hidden || i === hidden }));
}

function attackOf(player: Player): Team[] {
  const saved = teams.of(player, 'attack');
  // An order of [3, 1, 2] sends out saved[2], saved[0] and saved[1]. The lookup relies on `order`
  // being a rearrangement of 1 to 3, which the ADJUST query checks before storing it.
  return arenaOf(player).order.map((number) => saved[number - 1]!);
}

function defendersOf(rival: Contender): Side[] {
  if (rival.person) return defenceOf(rival.person).map(teamSide);
  // A robot has no saved teams: its monsters and their power come straight from its table row.
  return teamsOfRobot(robots.row(rival.id)).map(({ monsters, power }) => robotSide(faceFor(rival), monsters, power));
}

function needRival(player: Player, id: Id): Contender {
  // Asking for oneself is refused with the same code as asking for somebody who isn't in the
  // standings.
  return need(id !== player.id && standings.find(player.zone, id), Code.NOBODY);
}

// ---- what is told ----

function asTarget({ id, points: racepoint, person }: Contender): Partly<pbFightTarget> {
  // Robots are told under `botid` and people under `onlyid`. The requests keep the two apart in
  // the same way, and `rivalIn` brings them together again.
  if (!person) return { botid: Number(id), name: robots.row(id).name, racepoint };
  const { name, sex } = person;
  const look = lookOf(person);
  return {
    onlyid: id,
    name,
    sex,
    lev: look.lev,
    racepoint,
    fightscore: seenPower(defenceOf(person)),
    simpledisplayinfo: look,
  };
}

function tell(player: Player): void {
  const { zone, now } = player;
  const { points, fights, wins, chest } = standings.join(player);
  const seasonfinish = standings.endOf(zone);
  // The start of next week's Monday, with Monday as weekday 1: on day 100 with weekday 6 this is
  // day 100 - 6 + 8 = 102.
  const monday = zone.startOf(zone.day - zone.weekday + 8);
  // A player without a place is told -1. `lefttime` runs to the coming Monday on a rest day and
  // otherwise to the end of the season. The targets follow the order of the ranking, not that in
  // which they were drawn, and a drawn rival who has left the ranking drops out.
  player.send(Cmd.RET_ARENA_INFO, {
    rankindex: standings.placeOf(player) || -1,
    racepoint: points,
    weekprizeindex: chest,
    lefttime: (isRestDay(zone.weekday) ? monday : seasonfinish) - now,
    seasonfinish,
    targets: standings
      .ranking(zone)
      .filter(({ id }) => arenaOf(player).rivals.includes(id))
      .map(asTarget),
    fighttime: fights,
    dayfreetime: challenges.of(player),
    querywin: wins,
  });
}

function tellTeams(player: Player): void {
  // Position of the first hidden defence team counted from 1, or 0 if none is hidden: `findIndex`
  // gives 1 for the second team, which is told as 2, and -1 for none.
  const hidebit = teams.of(player, 'defence').findIndex(({ hidden }) => hidden) + 1;
  player.send(Cmd.MSG_FORMAT, { playeronlyid: player.id, ...teams.told(player), hidebit });
}

function tellBoth(player: Player, rival: Contender): void {
  const { order } = arenaOf(player);
  const [own, other] = [faceOf(player), faceFor(rival)];
  // For a robot just the id and team numbers go out, without its monsters.
  const right: Partly<pbTeamraceSingleteam>[] = rival.person
    ? defenceOf(rival.person).map((team, i) => asSingleTeam(team, i + 1, team.hidden))
    : USUAL_ORDER.map((teamindex) => ({ robot: true, onlyId: rival.id, teamindex }));
  // The left teams stand in attack order but carry their saved numbers, so with [3, 1, 2] the
  // first is labelled 3. `leftindex` and `rightindex` hold points, not places.
  player.send(Cmd.MSG_TEAM, {
    onlyid: player.id,
    teams: { left: attackOf(player).map((team, i) => asSingleTeam(team, order[i]!)), right },
    leftname: own.szName,
    leftindex: standings.join(player).points,
    leftheadId: own.headId,
    leftheadFrameId: own.headFrameId,
    rightname: other.szName,
    rightindex: rival.points,
    rightheadId: other.headId,
    rightheadFrameId: other.headFrameId,
  });
}

function tellRanking(player: Player): void {
  const { zone } = player;
  const ranking = standings.placed(zone);
  const infos = ranking.slice(0, LISTED).map((one) => {
    const listed = standings.asListed(zone, one, FmtType.HUNT_ATK);
    if (one.person) return listed;
    const row = robots.row(one.id);
    const { name, lev, sex, head: headId, bodyId } = row;
    // Robots have no person to describe, so these fields from the table are laid over the listed
    // entry, with power reckoned from the row's teams.
    return { ...listed, name, lev, sex, headId, bodyId, fightscore: seenPower(teamsOfRobot(row)) };
  });
  player.send(Cmd.RET_ARENE_RANK, { infos });
}

// ---- requests ----

function fight(player: Player, id: Id): void {
  const { zone } = player;
  // The rest day, the rival and the teams are checked before a ticket is taken, so a challenge
  // refused on these grounds costs nothing.
  need(!isRestDay(zone.weekday), Code.REST_DAY);
  const rival = needRival(player, id);
  const sides = attackOf(player).map(teamSide);
  need(
    sides.every(({ fighters }) => fighters.length),
    Code.NO_TEAMS,
  );
  // The counter is read before this challenge is added. With `FREE` at 5, the first five of a day
  // cost nothing and the sixth takes a ticket.
  if (challenges.of(player) >= parameter(CsArenaGp.FREE)) pay(player, [parameter(CsArenaGp.TICKET), 1], Code.NO_TICKET);
  challenges.add(player);

  // He is certain to be found, because the request that leads here joins him to the standings
  // first.
  const own = standings.find(zone, player.id)!;
  const now = () => ({ place: standings.placed(zone), points: standings.ranking(zone) });
  // Has to be taken before `standings.fought` moves the points, as the reports and the reply show
  // both the old and the new values.
  const before = now();
  const { win, results, fights } = challenge(player, INS, sides, defendersOf(rival));
  standings.fought(player, rival, win);
  const after = now();
  const partiesBy = (what: 'place' | 'points') =>
    [own, rival].map((one) => {
      // Somebody missing from a list counts as 0 there. A player who rises from place 12 to 9
      // gives `had` 12 and `has` 9.
      const [had, has] = [before, after].map((all) => all[what].find(({ id }) => id === one.id)?.[what] ?? 0);
      return asParty(faceFor(one), !one.person, had!, has!);
    });
  // The kept reports show the change of place; the reply at the end shows the change of points.
  const [attacker, target] = partiesBy('place');
  const report = { attacker: attacker!, target: target!, attackerwin: win, thetime: player.now, fights };
  note(zone, arenaOf(player).reports, report);
  if (rival.person && !(rival.person instanceof Resident)) {
    // The rival gets a copy, so the two players' lists don't share one report object. Robots and
    // residents are left without reports.
    note(zone, arenaOf(rival.person).reports, structuredClone(report));
    if (rival.person.entered) tell(rival.person);
  }

  give(player, prizeOf(win));
  earnPoints(player, RewardType.CS_ARENA, win ? TrackPoints.WON : TrackPoints.LOST);
  did(player, 'foughtInCsArena');
  const [myInfo, tarInfo] = partiesBy('points');
  player.send(Cmd.RET_FIGHT, { thecode: Code.DONE, myInfo, tarInfo, results, items: asItems(prizeOf(win)) });
}

function claim(player: Player): void {
  const season = standings.join(player);
  const chests = chestsOf(ArenaBoxType.CROSS_ARENA);
  // Chests are opened in turn: after chest 2 comes the first with a higher id. When none is left,
  // the last one is named again and the answer is left to `openChest`.
  const next = chests.find(({ id }) => id > season.chest) ?? chests.at(-1)!;
  player.send(Cmd.MSG_RWD, { items: openChest(player, ArenaBoxType.CROSS_ARENA, next.id, season) });
  tell(player);
}

const rivalIn = ({ targetonlyid, botid }: Query): Id => targetonlyid || botid;

const QUERIES: Readonly<Record<number, (player: Player, query: Query) => void>> = {
  [CsOpt.UI](player) {
    // A new draw at each opening. Ids are stored rather than contenders, so `tell` looks up their
    // current points every time.
    arenaOf(player).rivals = standings.rivalsOf(player, RIVALS).map(({ id }) => id);
    tell(player);
    tellTeams(player);
  },
  [CsOpt.RANKLIST]: tellRanking,
  [CsOpt.FIGHT]: (player, query) => answering(player, Cmd.RET_FIGHT, () => fight(player, rivalIn(query))),
  [CsOpt.TEAM]: (player, query) =>
    answering(player, Cmd.RET_FIGHT, () => tellBoth(player, needRival(player, rivalIn(query)))),
  [CsOpt.RECORD]: (player) => player.send(Cmd.MSG_RECORD, { recs: asRecords(player.zone, arenaOf(player).reports) }),
  [CsOpt.BOX]: (player) => answering(player, Cmd.MSG_RWD, () => claim(player)),
  [CsOpt.ADJUST](player, query) {
    // Accepts just the rearrangements of 1, 2 and 3: [3, 1, 2] sorts to "1,2,3", whereas [2, 2, 3]
    // doesn't. `toSorted` leaves the wished order itself untouched.
    need(query.adjust.toSorted().join() === USUAL_ORDER.join());
    const rival = need(standings.find(player.zone, rivalIn(query)));
    arenaOf(player).order = [...query.adjust];
    tellBoth(player, rival);
  },
};

const turn = ({ zone }: Player) => standings.turn(zone);

/** The arena across the servers: points are taken from the defences of others, with three teams a side. */
export const csArena: Feature = {
  funcId: FunID.CS_ARENA,
  enter: turn,
  newDay: turn,
  requests: {
    [CsArenaCmd.REQ_OPER](player, query) {
      // The queries read his entry in the standings, so he must have one before any of them runs.
      standings.join(player);
      // A query type without an entry in `QUERIES` is refused here.
      need(QUERIES[query.querytype])(player, query);
    },
    [CsArenaCmd.REQ_ATTACK](player, { attackTeams, taronlyid, botid }) {
      teams.saveAttack(player, attackTeams);
      const rivalId = taronlyid || botid;
      // before a challenge they were edited in the order in which they fight
      if (rivalId) arenaOf(player).order = [...USUAL_ORDER];
      tellTeams(player);
      // Teams may also be edited with no rival in view; then the formation alone is told.
      const rival = standings.find(player.zone, rivalId);
      if (rival) tellBoth(player, rival);
    },
    [CsArenaCmd.REQ_DEF](player, { emenyTeams, hidebit }) {
      teams.saveDefence(player, emenyTeams, hidebit);
      tellTeams(player);
    },
  },
  ranks: { [RankID.CS_ARENA]: listedBy(standings) },
  exhibits: {
    [FightType.CS_ARENA](zone, chance) {
      if (isRestDay(zone.weekday)) return;
      // Exhibitions are single battles, and each resident is represented by the last of his
      // defence teams.
      const best = (person: Person) => teamSide(teams.of(person, 'defence').at(-1)!);
      const setupOf = (one: Person, other: Person) => ({ ins: INS, left: best(one), right: best(other) });
      const residents = standings.ranking(zone).flatMap(({ person }) => (person instanceof Resident ? person : []));
      for (const fought of exhibitions(zone, chance, setupOf, residents)) keepBattle(zone, FightType.CS_ARENA, fought);
    },
  },

  wishes: {
    '跨服竞技场/积分': {
      hint: '积分',
      grant(player, points) {
        standings.putAt(player, points);
        tell(player);
      },
    },
  },
  veteran(player) {
    const { zone } = player;
    const { beside, fights, wins, tickets } = VETERAN;
    // The standings are brought up to date first, so that the entry changed below belongs to the
    // current season.
    turn(player);
    const own = standings.join(player);
    // in a zone's first days nobody else may have come yet
    const { points } = standings.find(zone, zone.residents[beside]!.id) ?? own;
    Object.assign(own, { points, fights, wins });
    give(player, [parameter(CsArenaGp.TICKET), tickets]);
  },
};
