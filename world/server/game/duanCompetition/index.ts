/*
 * Runs the division matches from the search for a rival to the reports of the battle. A search
 * stores its rival in the player's standing, and a fight is accepted only against that one; its
 * outcome goes through `afterFight`, and the new footing is stored before reports, prizes and
 * answer are made. Operations are picked by number and return the fields their shared answer
 * carries, or nothing where `tell` has said it all. Reports of the top fights are kept by group at
 * the host zone, apart from each player's own.
 */
import {
  DuanCompetitionCmd as Cmd,
  DuanCode,
  DuanGp,
  DuanCompetitionOptType as Opt,
} from '#features/duanCompetition/DuanCompetitionCmd';
import { MapActType } from '#features/map/MapActType';
import { RewardType } from '#features/reward/RewardType';
import type { Partly, pbDuanCompetitionOperate } from '#game/kyr/netconnection/command';
import { robotSide, robots } from '../arena/robots.ts';
import { compose, type Fought, instances, teamSide } from '../combat/index.ts';
import { checkTeam, FmtType, lineUpIn, oneCode, type Team } from '../format/index.ts';
import {
  asItems,
  Coin,
  did,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  give,
  kept,
  lookOf,
  need,
  needCount,
  type Player,
  parameter,
  pay,
  Resident,
  reward,
  type Zone,
} from '../kit/index.ts';
import { asParty, faceOf, note, robotFace } from '../ladder/series.ts';
import { earnPoints } from '../reward/index.ts';
import { briefingOf, keepBattle } from '../video/records.ts';
import { afterFight, divisions, footingAt, Score } from './climbing.ts';
import {
  bannedIn,
  forgetRival,
  freeLeft,
  groups,
  honours,
  infoOf,
  league,
  ownInfo,
  PURCHASES_A_DAY,
  type Report,
  setFooting,
  standingOf,
  TOP_SCORE,
  teamIn,
  tell,
  todayOf,
  turn,
  usualLineUp,
} from './standing.ts';

/**
 * Merged into the kit's interface, which lets `fight` report this deed through `did`.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    foughtDivisionMatch: Plain;
  }
}

const INS = 2034;
/**
 * Points for the reward track, not to be mixed up with `Score`, which moves the division score.
 */
const TrackPoints = { WON: 10, LOST: 5 };
/**
 * One win short of a series: 685 + 25 is cut to 700, where the next division begins.
 */
const VETERANS_SCORE = 685;
/** Beginners meet the arena's strongest robots, of which there are so many. */
const Robots = { UP_TO: 1, STRONGEST: 3 };
/** So many at the top of a group have their fights shown to all. */
const WATCHED = 10;
/**
 * `NOBODY` comes after the spread and so replaces the common code for an empty team.
 */
const BAD_TEAM = { ...oneCode(DuanCode.BAD_TEAM), NOBODY: DuanCode.EMPTY_TEAM };

/** By group. */
const topOf = kept('duanCompetition.top', (): Record<number, Report[]> => ({}));

export const divisionPrizes = (): Goods =>
  divisions.all.map(({ firstRwd, firstHalfRwd, seasonRwd, winRwd, failRwd }) => [
    firstRwd,
    firstHalfRwd,
    seasonRwd,
    winRwd,
    failRwd,
  ]);

// ---- fights ----

function needTeam(player: Player): Team {
  // Free and bought matches count together. Nothing is used up here, so a search, which also
  // passes through, costs no match.
  const { bought, group } = standingOf(player);
  need(freeLeft(player) + bought > 0, DuanCode.NO_MATCHES);
  const team = teamIn(player, group);
  need(team.members.length, DuanCode.EMPTY_TEAM);
  return team;
}

/** Somebody within the division's reach, or else the nearest; a robot where there is nobody. */
function drawRival(player: Player) {
  const { zone, chance } = player;
  const {
    footing: { division, divisionScore },
    group,
  } = standingOf(player);
  // `below` is added to the score, so reaching downwards takes a negative number: [-50, 50] around
  // 690 would give 640 to 740, both ends included.
  const [below = 0, above = 0] = divisions.row(division).pointInterval;
  // In the lowest division the list stays empty, which leads to a robot at the end.
  const others =
    division > Robots.UP_TO ? league.ranking(zone, group).filter(({ person }) => person.id !== player.id) : [];
  const inReach = others.filter(({ score }) => score >= divisionScore + below && score <= divisionScore + above);
  // `toSorted` makes a copy. It holds everybody else in the group, those in reach as well.
  const nearest = others.toSorted((a, b) => Math.abs(a.score - divisionScore) - Math.abs(b.score - divisionScore));
  // Those drawn from within reach are tried first and then all by distance; whoever has no team in
  // this group is passed over.
  const found = [...chance.some(inReach), ...nearest].find(({ person }) => teamIn(person, group).members.length);
  if (found) return { robot: 0, id: found.person.id, score: found.score };
  // A robot has no score of its own here and takes the player's.
  return { robot: chance.pick(robots.all.slice(0, Robots.STRONGEST)).id, id: 0, score: divisionScore };
}

/** Whom the search has found, unless his team is gone since. */
function rivalOf(player: Player) {
  // Gives undefined both before any search and when the team found is gone. The search then draws
  // anew, while `fight` refuses.
  const {
    rival: { robot, id, score },
    group,
  } = standingOf(player);
  if (robot) {
    const row = robots.row(robot);
    return {
      side: robotSide(row),
      party: asParty(robotFace(robot, row, row.bodyId), true, score, score),
      told: { robotid: robot },
    };
  }
  // An id of 0 means that nobody was found, so no person is looked up.
  const person = id ? player.game.personOf(id) : undefined;
  const team = person && teamIn(person, group);
  if (!person || !team?.members.length) return undefined;
  // Shown with the score he had when he was found, even if he has climbed since.
  const told = { targetinfo: infoOf(team, footingAt(score), group), targetdisplay: lookOf(person) };
  return { person, side: teamSide(team), party: asParty(faceOf(person), false, score, score), told };
}

function reportOf(
  zone: Zone,
  fought: Fought,
  groupid: number,
  attacker: Report['attacker'],
  defender: Report['defender'],
): Report {
  // The battle is stored here, and the report keeps only the index by which `briefingOf` finds it
  // again.
  const { fightindex: fight, timetick: time } = keepBattle(zone, instances.row(INS).combatType, fought);
  // The attacker's real change, not the nominal one: from 690 to 700 it is 10 although a win is
  // worth 25, and within an undecided series it is 0.
  const changescore = attacker!.rank - attacker!.rankbefore;
  return { fight, time, groupid, attacker, defender, changescore, iswin: fought.outcome.win };
}

/**
 * Makes the group's list on first use and returns the stored array itself, so notes added to it
 * last.
 */
const topReports = (zone: Zone, group: number) => (topOf(zone.host)[group] ??= []);

function fight(player: Player, { robotid, targetid }: pbDuanCompetitionOperate): Partly<pbDuanCompetitionOperate> {
  const { zone } = player;
  const standing = standingOf(player);
  const { footing: before, group } = standing;
  const team = needTeam(player);
  // The client has to name the rival that the search has stored.
  need(robotid === standing.rival.robot && targetid === standing.rival.id, DuanCode.WRONG_RIVAL);
  // Before a search both ids are 0 and could match a request of zeros; it is refused here, as is a
  // rival whose team is gone.
  const rival = need(rivalOf(player), DuanCode.WRONG_RIVAL);
  const fought = compose({ ins: INS, left: teamSide(team), right: rival.side }, player.chance, player.now);
  const { win } = fought.outcome;
  const [after, special] = afterFight(before, win);
  // Free matches go first. `needTeam` has made sure that one of either kind is left, so `bought`
  // cannot fall below 0.
  if (freeLeft(player) > 0) todayOf(player).matches++;
  else standing.bought--;
  // Each fight uses up its rival, and the next one needs a new search.
  forgetRival(player);
  setFooting(player, after);

  const report = reportOf(
    zone,
    fought,
    group,
    asParty(faceOf(player), false, before.divisionScore, after.divisionScore),
    rival.party,
  );
  note(zone, standing.reports, report);
  // A player who was attacked gets a copy of his own, so the two lists do not share an object.
  // Residents get none.
  if (rival.person && !(rival.person instanceof Resident))
    note(zone, standingOf(rival.person).reports, structuredClone(report));
  // Read after the new footing is set, so a win that lifts him among the first ten is shown to
  // all, and a loss that drops him out is not.
  const top = league.ranking(zone, group).slice(0, WATCHED);
  if (top.some(({ person }) => person.id === player.id)) note(zone, topReports(zone, group), structuredClone(report));

  // The prize is that of the division he fought in, even if this fight has moved him to another.
  const { winRwd, failRwd } = divisions.row(before.division);
  const prize = win ? winRwd : failRwd;
  give(player, prize);
  earnPoints(player, RewardType.DUAN_COMPETITION, win ? TrackPoints.WON : TrackPoints.LOST);
  did(player, 'fought', { of: MapActType.DUAN_COMPETITION, win });
  did(player, 'foughtDivisionMatch');
  tell(player);
  return {
    fightresult: { ...rival.told, fightdata: fought.report, iswin: win, special, changescore: report.changescore },
    myinfo: ownInfo(player),
    reward: asItems(prize),
  };
}

/** Two residents at the top of a group have met earlier today: it is played when somebody comes to look. */
function watchTop(zone: Zone, group: number): Report[] {
  const reports = topReports(zone, group);
  // One report from today is enough, whether it was made here or by a player's own fight;
  // otherwise a new one is played.
  if (reports[0] && zone.dayOf(reports[0].time) === zone.day) return reports;
  // Drawn by the host's day and the group and not by the player who looks.
  const chance = zone.host.chance('duanCompetition', 'top', zone.host.day, group);
  const best = league
    .ranking(zone, group)
    .filter(({ person }) => person instanceof Resident)
    .slice(0, WATCHED);
  const [one, other] = chance.some(best, 2);
  // With fewer than two residents the older reports are all there is to show.
  if (!one || !other) return reports;
  const [left, right] = [one, other].map(({ person }) => teamSide(teamIn(person, group)));
  // Some time between the start of the day and now, so the fight never lies in the future.
  const moment = chance.between(zone.startOf(zone.day), zone.game.clock.seconds);
  const fought = compose({ ins: INS, left: left!, right: right! }, chance, moment);
  // The ranking is not changed by this fight. The present score is taken as its result and the
  // earlier one is worked back: 725 after a win was 700, and 685 after a loss was 700 too.
  const before = one.score - (fought.outcome.win ? Score.WON : -Score.LOST);
  const attacker = asParty(faceOf(one.person), false, before, one.score);
  note(
    zone,
    reports,
    reportOf(zone, fought, group, attacker, asParty(faceOf(other.person), false, other.score, other.score)),
  );
  return reports;
}

/** Those that can still be watched. */
const asBriefings = (zone: Zone, reports: readonly Report[]) => ({
  briefing: reports.flatMap(({ fight: index, ...report }) => {
    // A report whose battle is no longer found is left out; in the others the briefing takes the
    // place of the index.
    const briefing = briefingOf(zone, index);
    return briefing ? { ...report, briefing } : [];
  }),
});

// ---- what clients ask ----

type Operation = (player: Player, wish: pbDuanCompetitionOperate) => Partly<pbDuanCompetitionOperate> | undefined;

/** Each gives what its answer says besides yes. */
const OPERATIONS: Readonly<Record<number, Operation>> = {
  // A rival already found is kept, so searching again does not bring another one. After a draw
  // `rivalOf` finds a team, because people without one were passed over.
  [Opt.MATCH_FIGHT](player) {
    needTeam(player);
    if (!rivalOf(player)) standingOf(player).rival = drawRival(player);
    return { fightresult: rivalOf(player)!.told };
  },
  [Opt.DO_FIGHT]: fight,
  [Opt.SHOW_MY_BRIEFING]: (player) => asBriefings(player.zone, standingOf(player).reports),
  [Opt.SHOW_TOP_BRIEFING]: (player) => asBriefings(player.zone, watchTop(player.zone, standingOf(player).group)),
  [Opt.GET_HONOUR]: (player) => ({ seasonhonour: honours(player.zone, standingOf(player).group) }),
  // The line-up is stored only once it has passed the check. `void` makes the operation return
  // undefined, so the answer says no more than yes.
  [Opt.SET_FORMATION](player, { teaminfo }) {
    const lineUp = lineUpIn(player, need(teaminfo, DuanCode.EMPTY_TEAM));
    checkTeam(player, lineUp, { type: FmtType.DUAN_COMPETITION, codes: BAD_TEAM });
    standingOf(player).lineUp = lineUp;
    return void tell(player);
  },
  // Payment comes before the counters, so a refusal leaves both as they were. `purchases` counts
  // towards the daily limit, `bought` holds the matches still to be fought.
  [Opt.BUY_MATCH_TIME](player) {
    need(todayOf(player).purchases < PURCHASES_A_DAY, DuanCode.NO_PURCHASES);
    pay(player, [Coin.YB, parameter(DuanGp.PRICE)], DuanCode.NO_DIAMONDS);
    todayOf(player).purchases++;
    standingOf(player).bought++;
    return void tell(player);
  },
  // Rewards are claimed one by one from the bottom. With 4 claimed and 6 reached, division 5 is
  // paid, 4 counts as claimed already, and 6 has to wait.
  [Opt.GET_DIVISION_REWARD](player, { division }) {
    const standing = standingOf(player);
    const { firstRwd } = need(divisions.get(division), DuanCode.NO_DATA);
    need(division > standing.claimed, DuanCode.CLAIMED);
    need(division === standing.claimed + 1 && division <= standing.highest, DuanCode.NOT_REACHED);
    standing.claimed = division;
    reward(player, firstRwd);
    return void tell(player);
  },
};

/** The division matches: one team against one, in groups that ban camps, with a series before each step up. */
export const duanCompetition: Feature = {
  after: ['format'],
  funcId: FunID.DUAN_COMPETITION,
  enter: tell,
  newDay: tell,
  requests: {
    // An operation that returns undefined adds nothing to the spread, and the answer then holds
    // `operate` alone.
    [Cmd.REQ_DUAN_COMPETITION](player, wish) {
      const { operate } = wish;
      player.send(Cmd.RET_DUAN_COMPETITION, { operate, ...need(OPERATIONS[operate], DuanCode.NO_DATA)(player, wish) });
    },
  },
  // Refusals go out in the same message as answers and repeat `operate`, which tells the client
  // what was refused.
  refused(player, code, cmd, body) {
    // the general failure is beyond what `ret` holds
    if (code === FAILED) player.result(cmd, code);
    else player.send(Cmd.RET_DUAN_COMPETITION, { operate: (body as pbDuanCompetitionOperate).operate, ret: code });
  },
  deeds: {
    // Losing heroes matters here only if one of them stands in the stored line-up.
    lostHeroes(player, { heroes }) {
      const { places } = standingOf(player).lineUp;
      if (heroes.some(({ cardonlyid }) => places.some(({ id }) => id === cardonlyid))) tell(player);
    },
  },
  lineUps: {
    [FmtType.DUAN_COMPETITION]: {
      // The banned camps depend on the player's group, so the same hero may be admitted for one
      // player and not for another.
      admits: (player, { camp }) => !bannedIn(player.zone, standingOf(player).group).includes(camp),
    },
  },
  ranks: Object.fromEntries(groups.all.map(({ rankType, groupId }) => [rankType, league.listed(groupId)])),

  wishes: {
    '跨服段位赛/积分': {
      hint: '积分',
      // `footingAt` finds the division that goes with the score and starts it afresh, so a series
      // in progress is dropped.
      grant(player, score = 1) {
        needCount(score, 2 * TOP_SCORE);
        setFooting(player, footingAt(score));
        tell(player);
      },
    },
  },
  veteran(player) {
    turn(player);
    setFooting(player, footingAt(VETERANS_SCORE));
    const standing = standingOf(player);
    // Leaves one division reward to claim, the one for the highest division reached.
    standing.claimed = standing.highest - 1;
    standing.lineUp = usualLineUp(player, standing.group);
  },
};
