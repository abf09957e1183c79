/*
 * Runs the summit league for players: it tells them their standing, finds them rivals, fights and
 * scores their matches, and pays for divisions and seasons. Requests arrive through `summit` at
 * the bottom, which looks up the operation and answers with what it returns. A player's standing
 * lives here, while `League` holds the board that ranks him against others, so scores must go
 * through `setScore` to keep both in step. `turn` has to close an old season before the standing
 * is read or changed for the new one, which is why `tell` begins with it on entering and on each
 * new day.
 */
import { MapActType } from '#features/map/MapActType';
import { RankID } from '#features/rank/RankID';
import { getRankRwdByRankType, rangeOf } from '#features/rank/rankRewards';
import { RewardType } from '#features/reward/RewardType';
import { SummitCmd as Cmd, LIMITED_OWNER, SummitCode } from '#features/summit/SummitCmd';
import { robotTeams, SummitRobotTpl } from '#features/summit/tpl/SummitRobotTpl';
import { SummitTpl } from '#features/summit/tpl/SummitTpl';
import type { Partly, pbFullDataFormationSummit, pbSummitOperate } from '#game/kyr/netconnection/command';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { shownHero } from '../card/index.ts';
import { monsterSide, type Side, scaled, teamSide } from '../combat/index.ts';
import {
  asTeamInfo,
  checkApart,
  checkTeam,
  FmtType,
  type LineUp,
  lineUpIn,
  lineUpOf,
  oneCode,
  type Team,
  teamFrom,
} from '../format/index.ts';
import {
  DAILY,
  did,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  kept,
  lookOf,
  need,
  needCount,
  type Person,
  type Player,
  Resident,
  reward,
  table,
  type Zone,
} from '../kit/index.ts';
import { note } from '../ladder/series.ts';
import { sendMail } from '../mail/index.ts';
import { earnPoints } from '../reward/index.ts';
import { type Entrant, League, seasonOf, timesOf } from './League.ts';
import { chosenSkills, lent, limitedHeroes, nextRotation, saveSkills } from './limited.ts';
import { asBriefings, type MatchRecord, playMatch, recordOf } from './matches.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** Not a simulated match. */
    foughtInSummit: Plain;
  }
}

const MATCHES_A_DAY = 5;
/** A win brings more for each one before it in a row, up to a limit. */
const Score = { WON: 30, IN_A_ROW: 5, LONGEST_ROW: 4, LOST: 20, TOP: 2400, VETERANS: 780 };
/**
 * Paid for real matches besides the change of score, so that a lost match still earns something.
 */
const TrackPoints = { WON: 10, LOST: 5 };
/** The share of a score with which the next season begins. */
const INHERITED = 0.4;
/**
 * Multiplies the fighters of those lent heroes that have `hasBuff`, for rivals' teams as for the
 * player's own.
 */
const BUFF = 1.2;
const CHAMPIONS_TITLE = '701110_1';
/** Robots are the rivals of the lowest divisions, and now and then of the others. */
const Robots = { UP_TO: 2, CHANCE: 0.15 };
/** Out of so many with the nearest scores a rival is drawn; so many at the top have their matches shown to all. */
const [NEAREST, WATCHED] = [12, 10];
/**
 * Fewer are played if the ranking has no two residents to pair.
 */
const TOP_MATCHES = 4;
const BAD_TEAM = oneCode(SummitCode.BAD_TEAM);

const divisions = table(SummitTpl);
const robots = table(SummitRobotTpl);
const monsters = table(MonsterTpl);
/**
 * With no `groupAt` all stand in group 0. The best resident, before luck, begins a season at 0.35
 * * 2400 = 840, is at 1620 halfway through and ends at 2400.
 */
const league = new League('summit', FunID.SUMMIT, Score.TOP);

/**
 * Season 0 equals no real season, as these count from 1, so a newcomer's first `turn` moves him
 * into the current one without paying anything. `highest`, `claimed`, `lineUps` and `records`
 * outlast a season; `turn` resets only the rest.
 */
const standingOf = kept('summit', () => ({
  season: 0,
  score: 0,
  streak: 0,
  highest: 1,
  claimed: [] as number[],
  lineUps: [] as LineUp[],
  records: [] as MatchRecord[],
}));
const todayOf = kept('summit.today', () => ({ matches: 0 }), DAILY);
/**
 * Kept by host, not by zone or player: everybody on the host sees the same matches. `day` tells
 * when the residents' matches were last added.
 */
const topOf = kept('summit.top', () => ({ day: 0, records: [] as MatchRecord[] }));

const placePrizes = () => getRankRwdByRankType(RankID.SUMMIT);
export const summitPrizes = (): Goods => [
  CHAMPIONS_TITLE,
  divisions.all.map(({ fpReward }) => fpReward),
  placePrizes().map(({ rwd }) => rwd),
];

/**
 * Relies on the divisions standing in ascending order of `needScore`, with the first open to a
 * score of 0. If they began at 0, 100 and 250, a score of 180 would find the second.
 */
const divisionAt = (score: number) => divisions.all.findLast(({ needScore }) => needScore <= score)!;
const matchesLeft = (player: Player) => MATCHES_A_DAY - todayOf(player).matches;
const placeIn = (ranking: readonly Entrant[], { id }: Person) =>
  ranking.findIndex(({ person }) => person.id === id) + 1;
/** Places are told and paid in percent of all; 0 is none. */
const percentageIn = (ranking: readonly Entrant[], person: Person) =>
  Math.ceil((100 * placeIn(ranking, person)) / ranking.length);

/**
 * The one way to change a score within a season. It also puts him on the season's board, which is
 * what later entitles him to the season's prizes. `highest` only rises, so a division once reached
 * stays claimable after a fall.
 */
export function setScore(player: Player, score: number): void {
  const standing = standingOf(player);
  standing.score = score;
  standing.highest = Math.max(standing.highest, divisionAt(score).division);
  league.enter(player, score);
}

/** Pays for the season in which he last played, once it is over. */
function turn(player: Player): void {
  const { zone } = player;
  const standing = standingOf(player);
  const { season, score } = standing;
  if (season === seasonOf(zone)) return;
  // Without a match in that season he isn't on its board and gets no mail, but his score still
  // shrinks below.
  if (league.has(player, season)) {
    const ranking = league.ranking(zone, 0, season);
    // The mail names the place itself, the prize goes by percent: third of 250 is 1.2 percent,
    // rounded up to 2. Only the very first gets the title as well.
    const place = placeIn(ranking, player);
    const goods = [rangeOf(placePrizes(), percentageIn(ranking, player))!.rwd, place === 1 ? CHAMPIONS_TITLE : []];
    const text = `本赛季你走到了${divisionAt(score).divisionName}，名列第${place}名。山还在那儿，下个赛季再来。`;
    sendMail(player, { title: '巅峰联赛赛季奖励', text, goods });
  }
  // Comes after the payment, which needs the old season and score; from here on the check at the
  // top keeps the mail from being sent twice. The score shrinks once however many seasons he was
  // away: 1000 becomes 400.
  Object.assign(standing, { season: seasonOf(zone), score: Math.floor(score * INHERITED), streak: 0 });
}

// ---- teams ----

function teamsOf(person: Person): Team[] {
  // Residents save no teams for the league, so their ordinary hunting line-ups serve instead.
  const lineUps =
    person instanceof Resident ? FmtType.HUNT_NORMAL.map((type) => lineUpOf(person, type)) : standingOf(person).lineUps;
  // Built anew at each call, so teams have the heroes as they are now, not as they were when the
  // line-up was saved.
  return lineUps.map((lineUp) => teamFrom(person, lineUp, FmtType.SUMMIT));
}

/** So many of them, unless one is missing or has lost all of its heroes. */
function fielded(person: Person, count: number): Team[] | undefined {
  const teams = teamsOf(person).slice(0, count);
  // A team that is merely short of some heroes still counts here; for the player himself
  // `haveGaps` refuses it.
  return teams.length === count && teams.every(({ members }) => members.length) ? teams : undefined;
}

/** Whether heroes have left them since he saved them: the league takes its own back each week. */
const haveGaps = (player: Player, teams: readonly Team[]): boolean =>
  teams.some(({ members }, i) => members.length < standingOf(player).lineUps[i]!.places.length);

function sideOf(team: Team): Side {
  // Lent heroes are told by their `cardonlyid`, which is built on 9,000,000, so the 0 that stands
  // in for a missing key below matches none.
  const buffed = limitedHeroes(team.person.zone).flatMap(({ held, hasBuff }) => (hasBuff ? held.cardonlyid : []));
  const side = teamSide(team);
  return { ...side, fighters: side.fighters.map((one) => (buffed.includes(one.key ?? 0) ? scaled(one, BUFF) : one)) };
}

/**
 * Marks lent heroes with the league as their owner. `lent` accepts the same owner as the lender
 * when a client sends the team back.
 */
function toldTeams(zone: Zone, teams: readonly Team[]) {
  const limited = limitedHeroes(zone).map(({ held }) => held.cardonlyid);
  return teams.map(asTeamInfo).map((team) => ({
    ...team,
    cardinfos: team.cardinfos?.map((card) =>
      limited.includes(card.cardinfo!.cardonlyid!) ? { ...card, playeronlyid: LIMITED_OWNER.onWire } : card,
    ),
  }));
}

const infoOf = ({ id, zone }: Person, score: number, teams: readonly Team[]): Partly<pbFullDataFormationSummit> => ({
  playerid: id,
  platid: zone.game.platform,
  zoneid: zone.id,
  divisionScore: score,
  division: divisionAt(score).division,
  teaminfo: toldTeams(zone, teams),
});

function tell(player: Player): void {
  const { zone } = player;
  // Must come before the standing is read, or the client would be told last season's score and
  // streak.
  turn(player);
  const { score, streak, highest, claimed } = standingOf(player);
  const { starttime, endtime } = timesOf(zone);
  const limited = limitedHeroes(zone);
  player.send(Cmd.MSG_SUMMIT, {
    isopen: true,
    starttime,
    endtime,
    changeherotime: nextRotation(zone),
    robot: limited.map(({ held }) => shownHero(held)),
    limitHero: limited.map(({ sign, hasBuff }) => ({ intval: sign, boolval: hasBuff })),
    summitinfo: {
      ...infoOf(player, score, teamsOf(player)),
      winningstreak: streak,
      limitheroskill: chosenSkills(player),
    },
    maxhistorydivision: highest,
    rewarddivision: claimed,
    dailyMatchNum: matchesLeft(player),
  });
}

// ---- matches ----

function robotOf({ division }: SummitTpl) {
  // Takes the last robot listed whose division isn't above the player's, so a division without a
  // robot of its own uses one from below.
  const row = robots.all.findLast((robot) => robot.division <= division)!;
  const who = { szName: row.robotName, headId: row.headIcon, level: row.level };
  const sides = robotTeams(row).map((team): Side => {
    const scoreVal = team.reduce((sum, [monster]) => sum + monsters.row(monster!).cp, 0);
    // `monsterSide` takes a team as text: the pairs [12, 3] and [15, 3] become "12_3|15_3".
    return { ...monsterSide(team.map((pair) => pair.join('_')).join('|')), who: { ...who, scoreVal } };
  });
  return { sides, told: { robotid: row.robotId } };
}

/**
 * Gives the sides to fight, and in `told` what the client hears of the rival: a robot's id or a
 * person's teams and looks.
 */
function findRival(player: Player, score: number) {
  const { zone, chance } = player;
  const row = divisionAt(score);
  if (row.division <= Robots.UP_TO || chance.happens(Robots.CHANCE)) return robotOf(row);
  const others = league.ranking(zone).filter(({ person }) => person.id !== player.id);
  // Nearness counts in both directions: for a score of 500, 480 comes before 530, and 530 before
  // 600.
  const near = others.sort((a, b) => Math.abs(a.score - score) - Math.abs(b.score - score)).slice(0, NEAREST);
  for (const { person, score: his } of chance.some(near)) {
    // The rival must field as many teams as the player's division asks for, whatever his own does.
    // Whoever can't is passed over, and if nobody can, a robot steps in.
    const teams = fielded(person, row.teamCnt);
    if (!teams) continue;
    const targetinfo = { ...infoOf(person, his, teams), displayinfo: { simpleinfo: lookOf(person) } };
    return { sides: teams.map(sideOf), told: { targetinfo } };
  }
  return robotOf(row);
}

/**
 * With `isMoni` the match is fought and shown in the same way, but costs no attempt, changes no
 * standing and leaves no record.
 */
function match(player: Player, isMoni: boolean): void {
  const { zone } = player;
  const standing = standingOf(player);
  // Teams, rival and change of score all go by the score before the match.
  const before = standing.score;
  need(isMoni || matchesLeft(player) > 0, SummitCode.NO_MATCHES);
  const teams = need(fielded(player, divisionAt(before).teamCnt), SummitCode.EMPTY_TEAM);
  need(!haveGaps(player, teams), SummitCode.EMPTY_TEAM);
  const rival = findRival(player, before);
  const played = playMatch(teams.map(sideOf), rival.sides, player.chance, player.now);
  const { win } = played;
  if (!isMoni) {
    // The streak is still the one before this match: a first win brings 30, a second 35, the fifth
    // and later ones 50. A loss takes no more than he has, so 12 falls to 0 and never below.
    const change = win
      ? Score.WON + Score.IN_A_ROW * Math.min(standing.streak, Score.LONGEST_ROW)
      : -Math.min(before, Score.LOST);
    todayOf(player).matches++;
    standing.streak = win ? standing.streak + 1 : 0;
    setScore(player, before + change);
    const record = recordOf(zone, played, change);
    note(zone, standing.records, record);
    // Needs the new score on the board already, as his place is looked up after the match. The
    // copy keeps the shared list apart from his own records.
    if (placeIn(league.ranking(zone), player) <= WATCHED) note(zone, topOf(zone.host).records, structuredClone(record));
    earnPoints(player, RewardType.SUMMIT_REWARD, win ? TrackPoints.WON : TrackPoints.LOST);
    did(player, 'fought', { of: MapActType.SUMMIT, win });
    did(player, 'foughtInSummit');
  }
  player.send(Cmd.RET_SUMMIT_FIGHT, {
    ...rival.told,
    isMoni,
    iswin: win,
    fightdata: played.reports,
    fightresult: played.results,
    divisionScore: standing.score,
    division: divisionAt(standing.score).division,
    winningstreak: standing.streak,
    dailyMatchNum: matchesLeft(player),
  });
}

/** Residents at the top have met in pairs earlier today: their matches are played when somebody comes to look. */
function topRecords(zone: Zone): MatchRecord[] {
  const host = zone.host;
  const top = topOf(host);
  // The first to look in a day has the matches played; later ones get the same list.
  if (top.day === host.day) return top.records;
  const chance = host.chance('summit', 'top', host.day);
  const best = league
    .ranking(zone)
    .filter(({ person }) => person instanceof Resident)
    .slice(0, WATCHED);
  // Set before the loop, so a day with too few residents isn't tried again.
  top.day = host.day;
  for (let i = 0; i < TOP_MATCHES; i++) {
    const [one, other] = chance.some(best, 2);
    // in a young zone hardly anybody has the league's level yet
    if (!one || !other) break;
    // The first one's division decides how many teams both bring.
    const { teamCnt } = divisionAt(one.score);
    const [left, right] = [one, other].map(({ person }) => fielded(person, teamCnt)!.map(sideOf));
    // Dated at some moment between the start of the day and now, as if it had been fought before
    // anybody looked.
    const played = playMatch(left!, right!, chance, chance.between(host.startOf(host.day), host.game.clock.seconds));
    // The change is only shown: residents' scores are reckoned from the season's progress, not
    // from matches.
    note(zone, top.records, recordOf(zone, played, played.win ? Score.WON : -Score.LOST));
  }
  return top.records;
}

// ---- what clients ask ----

/** Each gives what its answer says besides yes. */
const OPERATIONS: Readonly<
  Record<number, (player: Player, wish: pbSummitOperate) => Partly<pbSummitOperate> | undefined>
> = {
  // Sends its outcome itself as RET_SUMMIT_FIGHT; the general answer that follows adds nothing but
  // the operation.
  [Cmd.REQ_SUMMIT_TYPE_MATCH]: (player) => void match(player, false),
  [Cmd.REQ_SUMMIT_TYPE_FAKE_MATCH]: (player) => void match(player, true),
  [Cmd.REQ_SUMMIT_TYPE_SKILL](player, { heroSkill }) {
    saveSkills(player, heroSkill);
    // The teams are told again because lent heroes take their skills from what was just saved.
    return { heroSkill, teaminfodetail: toldTeams(player.zone, teamsOf(player)) };
  },
  [Cmd.REQ_SUMMIT_TYPE_REWARD](player, { division }) {
    const { claimed, highest } = standingOf(player);
    const { fpReward } = need(divisions.get(division), SummitCode.NO_DATA);
    // Goes by the highest division ever reached, not the present one. Claims aren't cleared with a
    // season, so a division pays once.
    need(division <= highest, SummitCode.DIVISION_TOO_LOW);
    need(!claimed.includes(division), SummitCode.CLAIMED);
    claimed.push(division);
    reward(player, fpReward);
    return { division };
  },
  [Cmd.REQ_SUMMIT_TYPE_FORMAT](player, { teaminfo }) {
    const standing = standingOf(player);
    // Exactly as many teams as the present division asks for. After a fall `fielded` uses the
    // first ones; after a rise to a division with more teams, matches are refused until he saves
    // again.
    need(teaminfo.length === divisionAt(standing.score).teamCnt, SummitCode.BAD_TEAM);
    const lineUps = teaminfo.map((wish) => lineUpIn(player, wish));
    const teams = lineUps.map((lineUp) => checkTeam(player, lineUp, { type: FmtType.SUMMIT, codes: BAD_TEAM }));
    checkApart(teams, BAD_TEAM);
    // Stored only once every team has passed, so a refused wish leaves the old line-ups in place.
    standing.lineUps = lineUps;
    return { teaminfodetail: toldTeams(player.zone, teams) };
  },
  [Cmd.REQ_SUMMIT_TYPE_OPENUI](player) {
    // his heroes may have grown since he was last told of his teams
    tell(player);
    // Before his first match of a season he has no place, and the 0 goes out as -1.
    return { rank: percentageIn(league.ranking(player.zone), player) || -1 };
  },
  [Cmd.REQ_SUMMIT_TYPE_MY_BRIEFING]: (player) => ({ briefing: asBriefings(player.zone, standingOf(player).records) }),
  [Cmd.REQ_SUMMIT_TYPE_TOP_BRIEFING]: ({ zone }) => ({ briefing: asBriefings(zone, topRecords(zone)) }),
};

/** The summit league: divisions that ask for more and more teams, and heroes that are lent for them. */
export const summit: Feature = {
  after: ['format'],
  funcId: FunID.SUMMIT,
  enter: tell,
  newDay: tell,
  requests: {
    [Cmd.REQ_SUMMIT](player, wish) {
      const { operate } = wish;
      // The operation runs before this answer is sent, so messages of its own reach the client
      // first.
      player.send(Cmd.RET_SUMMIT, { operate, ...need(OPERATIONS[operate], SummitCode.NO_DATA)(player, wish) });
    },
  },
  refused(player, code, cmd, body) {
    // the general failure is beyond what `ret` holds
    if (code === FAILED) player.result(cmd, code);
    else player.send(Cmd.RET_SUMMIT, { operate: (body as pbSummitOperate).operate, ret: code });
  },
  lineUps: { [FmtType.SUMMIT]: lent },
  ranks: { [RankID.SUMMIT]: league.listed(0, (dwValue) => ({ dwValue, dwValue2: divisionAt(dwValue).division })) },

  wishes: {
    '巅峰联赛/积分': {
      hint: '积分',
      grant(player, score = 1) {
        needCount(score, 2 * Score.TOP);
        // Puts him on the season's board as a match would, so season prizes fall due even if he
        // never fights.
        setScore(player, score);
        tell(player);
      },
    },
  },
  veteran(player) {
    // Without this a new player's standing would still be in season 0, and the next `tell` would
    // cut the 780 to 312.
    turn(player);
    setScore(player, Score.VETERANS);
    const standing = standingOf(player);
    // Counts the divisions below his highest as claimed and leaves that one for him to collect.
    standing.claimed = divisions.all.flatMap(({ division }) => (division < standing.highest ? division : []));
    // Copies, so that later changes to the hunting line-ups don't reach the league's.
    standing.lineUps = FmtType.HUNT_NORMAL.map((type) => structuredClone(lineUpOf(player, type)));
  },
};
