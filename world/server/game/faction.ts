/*
 * Runs the camp matches: a player is given a rival, fights him with a team that may hold lent
 * heroes, and wins a limited number of prizes a day. A request passes through `operate`, which
 * finds a rival or starts the fight, and then tells the client the event's new state. `matchOf`
 * holds the current rival between requests, and `rewarded` counts the prizes of the day. The camp
 * comes from the run and decides both who is lent and who fights stronger.
 */
import { ActStatus } from '#features/activity/activityRules';
import {
  AID_LENDER,
  FactionCode as Code,
  FactionCmd,
  FactionParameter,
  RivalTeam,
} from '#features/activity/faction/FactionCmd';
import { FactionTpl, RobotTpl } from '#features/activity/faction/FactionTpl';
import type { Partly, stFactionTargetSave } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { Run } from './activity/calendar.ts';
import { withDayTasks } from './activity/dayTasks.ts';
import { during, runningFor, runOf, shownRun, tellEvent } from './activity/index.ts';
import type { HeldHero } from './card/index.ts';
import { heroesOf, heroKinds, raised, shownHero } from './card/index.ts';
import { roster } from './card/tables.ts';
import type { Side } from './combat/index.ts';
import { Mode, monsterSide, teamSide } from './combat/index.ts';
import { scaled } from './combat/sides.ts';
import type { Feature } from './Feature.ts';
import type { LineUpRules, Team } from './format/index.ts';
import { asFullData, FmtType, powerOf, teamOf } from './format/index.ts';
import { savedOf } from './format/teams.ts';
import type { Person } from './kit/index.ts';
import { Coin, Counter, DAILY, did, displayOf, FAILED, FunID, kept, need, parameter, pay, table } from './kit/index.ts';
import type { Player } from './Player.ts';
import { Resident } from './Resident.ts';
import { levelOf } from './role.ts';
import type { Zone } from './Zone.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    foughtInFaction: Plain;
    wonInFaction: Plain;
  }
}

const camps = table(FactionTpl);
const robots = table(RobotTpl);

const ID = FunID.FACTION;
const BATTLE = 2022;
/** Heroes of the period's camp fight so much stronger. */
const FAVOUR = 1.2;
/** How many heroes are lent, and where their ids begin: far above those of anybody's own, and others in each run. */
const AID = { count: 3, firstId: 2_000_000_001, perRun: 10 };
/** A rival is one of so many who are nearest in level, or now and then a robot. */
const NEAREST = 12;
const ROBOT_SHARE = 0.25;

/**
 * Null before the first match and again after each fight. Only an index or an id is kept, so the
 * rival's team is looked up afresh whenever it is shown or fought.
 */
const matchOf = kept('faction', () => ({ rival: null as { robot: number } | { person: Id } | null }), during(ID));
const rewarded = new Counter('faction.rewards', DAILY);

/**
 * The camp is not stored. The record, the lent heroes and the fight each ask for it separately and
 * must get the same answer, which is why the chance is tied to the run's start.
 */
const campOf = (zone: Zone, { start }: Run) => zone.chance('faction', start).pick(camps.all);
const rewardsLeft = (player: Player) => parameter(FactionParameter.REWARDS) - rewarded.of(player);

/**
 * The rarest heroes of the camp, as far raised as the player's best. Whoever may not yet see the event is told of them too:
 * his client shows what it was told when a new level opens it.
 */
function aidsOf(player: Player): HeldHero[] {
  const run = runOf(player.zone, ID);
  if (!run) return [];
  const { camp } = campOf(player.zone, run);
  // The 1 covers a player without heroes, for whom the maximum would otherwise be minus infinity.
  const level = Math.max(1, ...heroesOf(player).map(({ lev }) => lev));
  const kinds = roster()
    .filter((kind) => kind.camp === camp)
    .sort((a, b) => b.tx - a.tx);
  // A start of 5 gives 2,000,000,051 to 2,000,000,053. `perRun` must not be less than `count`, or
  // the ids of neighbouring starts would overlap.
  const firstId = AID.firstId + run.start * AID.perRun;
  return kinds.slice(0, AID.count).map((kind, i) => ({ ...raised(kind, level), cardonlyid: firstId + i }));
}

const withAids: LineUpRules = {
  hired(player, lender, id) {
    // Lent heroes are built anew at each call, so they are recognised by id alone. An id from
    // another run finds nothing.
    const held = lender === AID_LENDER ? aidsOf(player).find(({ cardonlyid }) => cardonlyid === id) : undefined;
    return held && { held, owner: player, isAlone: true };
  },
};

/** What he has saved for this event, or else his main team. */
function defenceOf(person: Person): { formationType: number; team: Team } {
  // Residents have no saved teams and go straight to the main one.
  const saved = person instanceof Resident ? {} : savedOf(person);
  for (const [formationType, type] of [
    [RivalTeam.DEFENCE, FmtType.FACTIONEX_DEF],
    [RivalTeam.ATTACK, FmtType.FACTION_ATK],
  ] as const) {
    // The saved teams are tried in order, defence before attack. One that was never saved or has
    // no members is passed over.
    const team = type in saved ? teamOf(person, type) : undefined;
    if (team?.members.length) return { formationType, team };
  }
  return { formationType: RivalTeam.MAIN, team: teamOf(person) };
}

function rivalRecord(player: Player): Partly<stFactionTargetSave> | undefined {
  const { rival } = matchOf(player);
  if (rival && 'robot' in rival) return { targettype: 1, robotID: rival.robot };
  const person = rival && player.game.personOf(rival.person);
  // A rival who can no longer be found counts as none, which lets `operate` match the player again
  // free of charge.
  if (!person) return undefined;
  const { formationType, team } = defenceOf(person);
  // The full line-up goes along only when it is a team saved for this event.
  const fullformationdata = formationType === RivalTeam.MAIN ? undefined : asFullData(team);
  return { targettype: 2, fightScore: team.power, formationType, displayinfo: displayOf(person), fullformationdata };
}

/** Never the one whom he has now: he may have paid for another. */
function findRival(player: Player): void {
  const match = matchOf(player);
  // After a robot the next rival is a person for certain; otherwise one match in four brings a
  // robot.
  const hasRobot = match.rival !== null && 'robot' in match.rival;
  if (!hasRobot && player.chance.happens(ROBOT_SHARE)) {
    const power = powerOf(player);
    // Relies on the table rising by `fightScore`. With robots of 100, 200 and 300, a power of 250
    // meets the one of 200; a player weaker than all of them gets the first.
    match.rival = { robot: (robots.all.findLast(({ fightScore }) => fightScore <= power) ?? robots.all[0]!).index };
    return;
  }
  // Without a former person this is null or false, which equals no id, so nobody is left out
  // below.
  const last = match.rival && 'person' in match.rival && match.rival.person;
  const distance = (person: Person) => Math.abs(levelOf(person) - levelOf(player));
  const others = player.zone.people.filter(({ id }) => id !== player.id && id !== last);
  // `filter` has made a new array, so sorting it leaves the zone's own list in order. For a player
  // of level 50, one of 48 comes before one of 53.
  match.rival = { person: player.chance.pick(others.sort((a, b) => distance(a) - distance(b)).slice(0, NEAREST)).id };
}

/**
 * The ticket carries what was settled when the fight began: the prize, and whether a win still
 * pays.
 */
const fighting = new Mode<{ prize: [number, number]; pays: boolean }>('faction', {
  busy: Code.FIGHTING,
  settle(player, { win, ticket: { prize, pays } }) {
    const isRewarded = win && pays;
    // Only a paid win uses up one of the day's rewards; a defeat costs none. This comes before
    // `tellEvent`, so that the client is told the new remainder.
    if (isRewarded) rewarded.add(player, 1);
    did(player, 'foughtInFaction');
    if (win) did(player, 'wonInFaction');
    // The event may no longer be shown to him when the fight ends; the prize does not depend on
    // that.
    const run = shownRun(player, ID);
    if (run) tellEvent(player, run);
    return isRewarded ? { prize } : undefined;
  },
});

/**
 * Gives a new side in which the camp's fighters are scaled and the others are the same objects.
 * Both sides of a fight pass through it, so the favour helps the rival too.
 */
function favoured(side: Side, camp: number): Side {
  const fighters = side.fighters.map((one) => (heroKinds.row(one.sign).camp === camp ? scaled(one, FAVOUR) : one));
  return { ...side, fighters };
}

function sideOfRival(player: Player): Side {
  const rival = need(matchOf(player).rival, Code.NO_RIVAL);
  if ('person' in rival) return teamSide(defenceOf(need(player.game.personOf(rival.person), Code.NO_RIVAL)).team);
  const { name, head, level, fightScore, fmt } = robots.row(rival.robot);
  // Pairs such as [101, 1] and [102, 2] become `101_1|102_2`, the text that `monsterSide` reads.
  const { fighters } = monsterSide(fmt.map((pair) => pair.join('_')).join('|'));
  return { fighters, who: { szName: name, headId: head, level, scoreVal: fightScore } };
}

function fight(player: Player, run: Run): void {
  const { camp, item } = campOf(player.zone, run);
  const right = favoured(sideOfRival(player), camp);
  const left = favoured(teamSide(teamOf(player, FmtType.FACTION_ATK)), camp);
  need(left.fighters.length, Code.NO_TEAM);
  // The prize grows with the team: an `item` of [5, 20] and four fighters make [5, 80].
  const prize: [number, number] = [item[0]!, item[1]! * left.fighters.length];
  // When the day's rewards are used up he may still fight, but for no prize.
  fighting.fight(player, { ins: BATTLE, left, right }, { prize, pays: rewardsLeft(player) > 0 });
  // Cleared last, so that a refusal for want of a team leaves him his rival.
  matchOf(player).rival = null;
}

function operate(player: Player, run: Run, operation: number): void {
  if (operation === FactionCmd.OPT_FIGHT) fight(player, run);
  else if (operation === FactionCmd.OPT_REMATCH) {
    need(matchOf(player).rival, Code.NO_RIVAL);
    // Paid before the search, so a player who is too poor keeps the rival he has.
    pay(player, [Coin.YB, parameter(FactionParameter.REMATCH)], Code.TOO_POOR);
    findRival(player);
  } else {
    need(operation === FactionCmd.OPT_MATCH, Code.NO_MATCH);
    // Asks for the record and not the bare `rival`, as a person who has vanished must not block a
    // new match.
    need(!rivalRecord(player), Code.HAS_RIVAL);
    findRival(player);
  }
  tellEvent(player, run);
}

/** Matches in which one camp is favoured, and its heroes are lent. */
export const faction: Feature = {
  events: {
    [ID]: {
      ...withDayTasks,
      // Camp and lent heroes are told in any status of the run; the rival and the rewards left
      // only while it is open.
      record: (player, run) => ({
        factioninfo: {
          camptype: campOf(player.zone, run).camp,
          dayrewardNum: run.status === ActStatus.OPEN ? rewardsLeft(player) : 0,
          robot: aidsOf(player).map(shownHero),
          factiontarget: run.status === ActStatus.OPEN ? rivalRecord(player) : undefined,
        },
      }),
    },
  },
  lineUps: { [FmtType.FACTION_ATK]: withAids, [FmtType.FACTIONEX_DEF]: withAids },
  requests: {
    [FactionCmd.REQ_FACTION_ACT](player, request) {
      const run = need(runningFor(player, ID), Code.NO_MATCH);
      // Opening the window changes nothing and is answered with the same code as a match.
      if (request.operate !== FactionCmd.OPT_OPENUI) operate(player, run, request.operate);
      const ret = request.operate === FactionCmd.OPT_FIGHT ? Code.FIGHTS : Code.MATCHED;
      player.send(FactionCmd.RET_FACTION_ACT, { ...request, ret });
    },
  },
  wishes: {
    '活动/阵营对决': {
      hint: '今天已领的奖励次数，例如 0',
      grant(player, used = 0) {
        const run = need(runningFor(player, ID));
        need(used >= 0 && used <= parameter(FactionParameter.REWARDS));
        // The counter can only be added to, so the difference is added: from 3 used to 0 that is
        // -3.
        rewarded.add(player, used - rewarded.of(player));
        tellEvent(player, run);
      },
    },
  },
  refused: (player, ret, cmd) =>
    ret === FAILED ? player.result(cmd, ret) : player.send(FactionCmd.RET_FACTION_ACT, { ret }),
};
