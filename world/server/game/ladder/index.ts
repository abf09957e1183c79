/*
 * Answers what players ask of the weekly ladder: rivals, challenges, bought tries, likes, reports
 * and team line-ups. Queries arrive under one command and go through `QUERIES` to a handler, which
 * checks first and changes counts or rungs only afterwards, so that a refusal leaves nothing half
 * done. A fight runs from the offered rungs to a series, then moves the rungs in `conclude`, and
 * only then counts and pays the challenge. Rungs, likes and top reports lie on a board shared by
 * neighbouring zones, while counts, offers and personal reports are kept per player.
 */
import { ChapionShipCmd, CountdownType } from '#features/chapionship/ChapionShipCmd';
import { BuyCode, ChaCode, InfoCode, LadderCmd, NoticeType, RecordType, VoteCode } from '#features/ladder/LadderCmd';
import { challengesLeft, LadderParam, likesLeft, mayJoin, priceOf, purchasesLeft } from '#features/ladder/ladderRules';
import { RewardType } from '#features/reward/RewardType';
import type { Partly, pbHeroInfo, pbQueryTianti } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { arenaStandings } from '../arena/index.ts';
import {
  asItems,
  Coin,
  DAILY,
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  HOUR,
  kept,
  need,
  needCount,
  type Player,
  parameter,
  pay,
  Resident,
  usedAfter,
  WEEKLY,
  type Zone,
} from '../kit/index.ts';
import { earnPoints } from '../reward/index.ts';
import { answering } from './answering.ts';
import {
  asHolder,
  bandOf,
  bands,
  boardOf,
  climb,
  type Holder,
  holderAt,
  idAt,
  NO_RANK,
  rankOf,
  rungCount,
  secondsLeft,
  teams,
  turn,
} from './rungs.ts';
import { asParty, asRecords, challenge, fightSeries, note, type Report, type Series, seenTeam } from './series.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** Also a quick challenge. */
    challengedLadder: Plain;
  }
}

const INS = 2013;
/** How many places the ranking lists, how many may be liked, and whose series everybody may watch. */
const Top = { LISTED: 50, LIKED: 3, WATCHED: 10 };
/** The points of a challenge. A quick one counts as lost. */
const Points = { WON: 10, LOST: 5 };
/** Rivals stand up to this share of the way to the top above a player, and at least so many rungs. */
const Reach = { SHARE: 0.2, LEAST: 10 };
const VETERANS_RANK = 219;

const todayOf = kept(
  'ladder.today',
  () => ({ votetime: 0, fighttime: 0, fightbuytime: 0 }),
  DAILY,
  ({ fighttime, fightbuytime }) => ({ fighttime: usedAfter(parameter(LadderParam.FREE), fightbuytime, fighttime) }),
);
/** `offered` are the rungs of his rivals, drawn while he stood at `drawnAt`. */
const seasonOf = kept('ladder', () => ({ point: 0, offered: [] as number[], drawnAt: 0 }), WEEKLY);
const reportsOf = kept('ladder.reports', (): Report[] => []);
/** Those who have been told that no season runs. */
const waiting = new WeakSet<Player>();

export const ladderPrizes = (): Goods =>
  bands.all.map(({ seaonRwd, weekRwd, dayilyRwd }) => [seaonRwd, weekRwd, dayilyRwd]);

/**
 * A fresh merged object each time. Changes have to go to `todayOf` or `seasonOf`, since anything
 * written here would be lost.
 */
const countsOf = (player: Player) => ({ ...todayOf(player), point: seasonOf(player).point });

// ---- what is told ----

function tellSeason(player: Player): void {
  // Settles the days that have passed, with their prizes, before the player is told of the season
  // that runs now.
  turn(player.zone);
  const nCoutdownval = secondsLeft(player.zone);
  // No seconds are left on Monday before the opening hour. Whoever hears that is remembered, so
  // that `meanwhile` can tell him once the season has opened.
  if (nCoutdownval) waiting.delete(player);
  else waiting.add(player);
  player.send(ChapionShipCmd.ACT_OPEN, { nType: CountdownType.ET_TIANTI, nCoutdownval });
}

/** Rungs a little above his own; near the top, also those below. */
function drawRivals(player: Player): void {
  const rank = rankOf(player);
  // Somebody without a rank counts as standing just below the last rung, so his rivals come from
  // the lowest ten.
  const own = rank === NO_RANK ? rungCount() + 1 : rank;
  const reach = rank === NO_RANK ? Reach.LEAST : Math.max(Reach.LEAST, Math.round(own * Reach.SHARE));
  const count = parameter(LadderParam.RIVALS);
  const first = Math.max(1, own - reach);
  // From rung 100 the reach is 20, which gives rungs 80 to 99. From rung 3 it would give only 1
  // and 2, so the list runs on downwards to `count + 1` rungs; the one more makes up for his own,
  // which is filtered out.
  const rungs = Array.from({ length: Math.max(own - first, count + 1) }, (_, i) => first + i);
  const offered = player.chance.some(
    rungs.filter((rung) => rung !== own),
    count,
  );
  Object.assign(seasonOf(player), { offered, drawnAt: rank });
}

/**
 * The first day of the week is `day - weekday + 1`. After 60 hours of it, the top three rungs show
 * 60, 30 and 20 likes on top of those that players gave.
 */
const hoursOfWeek = (zone: Zone) => (zone.game.clock.seconds - zone.startOf(zone.day - zone.weekday + 1)) / HOUR;

/** With those that residents give to whoever is far up. */
const asEntry = (zone: Zone, { rank, face }: Holder): Partly<pbHeroInfo> => ({
  therank: rank,
  display: face,
  votes: (boardOf(zone).likes[face.onlyId] ?? 0) + (rank <= Top.LIKED ? Math.floor(hoursOfWeek(zone) / rank) : 0),
});

function asRival(zone: Zone, rank: number): Partly<pbHeroInfo> {
  const holder = holderAt(zone, rank);
  const emenyTeams = holder.teams('defence').map((side, i) => {
    const { cards, scoreval, godweapon } = seenTeam(side);
    return { formationType: i + 1, cardinfos: cards, fightscoreval: scoreval, godweapons: godweapon };
  });
  return { ...asEntry(zone, holder), emenyTeams };
}

function tell(player: Player): void {
  const { zone, id } = player;
  // Rivals are kept until his rank changes. A new season starts with `drawnAt` 0, which is neither
  // a rung nor `NO_RANK`, so the first look draws some. What is kept is rungs, not people, so each
  // look shows whoever holds them now.
  if (seasonOf(player).drawnAt !== rankOf(player)) drawRivals(player);
  player.send(LadderCmd.RET_INFO, {
    thecode: InfoCode.DONE,
    onlyid: id,
    timeupdate: countsOf(player),
    leftsecs: secondsLeft(zone),
    targets: seasonOf(player).offered.map((rank) => asRival(zone, rank)),
    ...teams.told(player),
  });
}

function tellRanking(player: Player): void {
  const { zone, id } = player;
  const infos = Array.from({ length: Top.LISTED }, (_, i) => asEntry(zone, holderAt(zone, i + 1)));
  // `NO_RANK` is -1, and goes out as 0.
  player.send(LadderCmd.RET_RANK, { onlyId: id, infos, rankval: Math.max(0, rankOf(player)) });
}

const tellTeams = (player: Player) =>
  player.send(LadderCmd.RET_TEAMS, { playeronlyid: player.id, ...teams.told(player) });

// ---- series ----

/** A winner from below takes the rung. The report goes to both, and from the top to everybody. */
function conclude(
  zone: Zone,
  attacker: Holder,
  target: Holder,
  { win, fights }: Series,
  thetime = zone.game.clock.seconds,
): Report {
  // Who wins from 50 against 30 takes 30, and the loser gets 50. Who wins from 5 against 8 stays
  // where he is. A loss moves nobody.
  const climbs = win && (attacker.rank === NO_RANK || target.rank < attacker.rank);
  if (climbs) climb(zone, attacker.face.onlyId, attacker.rank, target.rank);
  // The ranks before and after. Both come from the holders as they were made before the fight, so
  // it doesn't matter that `climb` has already changed the board.
  const partyOf = ({ face, person, rank }: Holder, other: Holder) =>
    asParty(face, !person, rank, climbs ? other.rank : rank);
  const report = {
    attacker: partyOf(attacker, target),
    target: partyOf(target, attacker),
    attackerwin: win,
    thetime,
    fights,
  };
  // Robots have no person and residents keep no reports. Each player gets a copy of his own, so
  // that no two lists share one object.
  for (const { person } of [attacker, target]) {
    if (person && !(person instanceof Resident)) note(zone, reportsOf(person), structuredClone(report));
  }
  if (target.rank <= Top.WATCHED) note(zone, boardOf(zone).topReports, report);
  return report;
}

/** Two residents at the top have met earlier today: it is played when somebody comes to look. */
function topReports(zone: Zone): Report[] {
  const reports = boardOf(zone).topReports;
  if (reports[0] && zone.dayOf(reports[0].thetime) === zone.day) return reports;
  const chance = zone.chance('ladder', zone.day);
  const top = Array.from({ length: Top.WATCHED }, (_, i) => holderAt(zone, i + 1));
  const pair = chance.some(
    top.filter(({ person }) => person instanceof Resident),
    2,
  );
  // The better placed of the two defends, so a win always moves the attacker up. With fewer than
  // two residents among the first ten, one is undefined and nothing is played.
  const [target, attacker] = pair.sort((a, b) => a.rank - b.rank);
  if (target && attacker) {
    const moment = chance.between(zone.startOf(zone.day), zone.game.clock.seconds);
    const [left, right] = [attacker.teams('attack'), target.teams('defence')];
    // This is a real result: a win changes the rungs that everybody sees, though somebody only
    // asked for reports. The moment lies between the start of today and now, and dates the report
    // as well.
    conclude(zone, attacker, target, fightSeries(zone, INS, left, right, chance, moment), moment);
  }
  return reports;
}

function needChallenge(player: Player): void {
  // Only checks, and changes nothing, so both kinds of challenge can call it first. Between two
  // seasons `secondsLeft` is 0, which refuses here.
  need(secondsLeft(player.zone), ChaCode.NOT_READY);
  need(mayJoin(arenaStandings.placeOf(player), parameter), ChaCode.ARENA_RANK);
  need(challengesLeft(countsOf(player), parameter), ChaCode.NO_CHALLENGES);
}

/** Counts a challenge, and gives what it brings at the player's place; without one, at the last. */
function countChallenge(player: Player, win: boolean) {
  const points = win ? Points.WON : Points.LOST;
  // `bandOf` finds nothing for a player without a rank or below the last band; both get the prize
  // of the last band.
  const { weekRwd } = bandOf(rankOf(player)) ?? bands.all.at(-1)!;
  todayOf(player).fighttime++;
  seasonOf(player).point += points;
  give(player, weekRwd);
  earnPoints(player, RewardType.LADDER_REWARD, points);
  did(player, 'challengedLadder');
  player.send(LadderCmd.RET_CNT, countsOf(player));
  return asItems(weekRwd);
}

function fight(player: Player, rival: Id): void {
  const { zone } = player;
  needChallenge(player);
  need(rival && rival !== player.id, ChaCode.NO_RIVAL);
  // The client names a person, but the offer holds rungs. If that person no longer holds any of
  // the offered ones, the player is told that the ranks have changed.
  const rung = seasonOf(player).offered.find((rank) => idAt(zone, rank) === rival);
  const target = holderAt(zone, need(rung, ChaCode.RANKS_CHANGED));
  const attacker = asHolder(player, rankOf(player));
  const sides = attacker.teams('attack');
  // Teams made from his usual ones may lack heroes, so that all of them have fighters is checked
  // here, before anything is played or counted.
  need(
    sides.every(({ fighters }) => fighters.length),
    ChaCode.NO_TEAMS,
  );
  const series = challenge(player, INS, sides, target.teams('defence'));
  const report = conclude(zone, attacker, target, series);
  const { person } = target;
  // his rivals stay: he may be lining up against one
  if (person && !(person instanceof Resident) && person.entered) tellRanking(person);
  // Has to follow `conclude`: the prize goes by the rank that he holds now, so a winner is paid
  // for the rung he has just taken.
  const prizeitem = countChallenge(player, series.win);
  player.send(LadderCmd.RET_CHA, {
    myInfo: report.attacker,
    tarInfo: report.target,
    results: series.results,
    prizeitem,
  });
}

function fightQuickly(player: Player): void {
  needChallenge(player);
  // No rung moves and no report is written, but a try is used up and the prize of his rank is
  // given. The counts go out before this answer, as the argument is worked out first.
  player.send(LadderCmd.RET_CHA, { thecode: ChaCode.QUICK_DONE, prizeitem: countChallenge(player, false) });
}

function buy(player: Player): void {
  need(secondsLeft(player.zone), BuyCode.NOT_READY);
  need(purchasesLeft(countsOf(player), parameter), BuyCode.NO_PURCHASES);
  // The price goes by the purchases made so far, so it is read before the count goes up. If paying
  // is refused, the count stays as it was.
  pay(player, [Coin.YB, priceOf(countsOf(player), parameter)], BuyCode.NO_DIAMONDS);
  todayOf(player).fightbuytime++;
  player.send(LadderCmd.RET_BUYTIME, { onlyId: player.id, retInfo: countsOf(player) });
}

function like(player: Player, id: Id): void {
  const { zone } = player;
  need(likesLeft(countsOf(player), parameter), VoteCode.NO_LIKES);
  need(id !== player.id, VoteCode.OTHER);
  // Goes by who stands on the first three rungs at this moment, not by the list that the client
  // last saw.
  need(Array.from({ length: Top.LIKED }, (_, i) => idAt(zone, i + 1)).includes(id), VoteCode.NOT_AT_TOP);
  const { likes } = boardOf(zone);
  // Likes belong to the person, not to the rung: they go along when he moves, and end with the
  // season's board.
  likes[id] = (likes[id] ?? 0) + 1;
  const votetime = ++todayOf(player).votetime;
  player.send(LadderCmd.RET_VOTE, { targetonlyid: id, votetime, retInfo: countsOf(player) });
}

function tellReports(player: Player, whose: number): void {
  const reports = whose === RecordType.TOP ? topReports(player.zone) : reportsOf(player);
  player.send(LadderCmd.RET_RECS, { recs: asRecords(player.zone, reports) });
}

const QUERIES: Readonly<Record<number, (player: Player, query: pbQueryTianti) => void>> = {
  [NoticeType.REQ_UI]: tell,
  // `answering` turns a refusal into the answer that the client waits for. The queries without it
  // let a refusal pass on to the game server.
  [NoticeType.REQ_CHA]: (player, { parm3 }) => answering(player, LadderCmd.RET_CHA, () => fight(player, parm3)),
  [NoticeType.REQ_RIVAL](player) {
    // Draws anew even if his rank is the same. `tell` then finds `drawnAt` up to date and doesn't
    // draw a second time.
    drawRivals(player);
    tell(player);
  },
  [NoticeType.BUY_TIME]: (player) => answering(player, LadderCmd.RET_BUYTIME, () => buy(player)),
  [NoticeType.REQ_VOTE]: (player, { parm3 }) => answering(player, LadderCmd.RET_VOTE, () => like(player, parm3)),
  [NoticeType.REQ_AUTO]: (player) => answering(player, LadderCmd.RET_CHA, () => fightQuickly(player)),
  [NoticeType.REQ_RANK]: tellRanking,
  [NoticeType.REQ_RECORD]: (player, { parm1 }) => tellReports(player, parm1),
};

function place(player: Player, rank: number): void {
  // Closes the old season first; otherwise a later `turn` could wipe the rung just given along
  // with the old board.
  turn(player.zone);
  climb(player.zone, player.id, rankOf(player), rank);
}

/** The ladder across the servers, on which a winner takes the loser's rung. */
export const ladder: Feature = {
  funcId: FunID.LADDER,
  enter: tellSeason,
  newDay: tellSeason,
  meanwhile(player) {
    // `tellSeason` takes him off the waiting list once the season runs, so the opening is
    // announced once.
    if (waiting.has(player) && secondsLeft(player.zone)) tellSeason(player);
  },

  requests: {
    // A query type without a handler is refused with the general failure.
    [LadderCmd.REQ_INFO]: (player, query) => need(QUERIES[query.querytype])(player, query),
    [LadderCmd.REQ_EMENY_TEAMS](player, { emenyTeams }) {
      teams.saveDefence(player, emenyTeams);
      tellTeams(player);
    },
    [LadderCmd.REQ_ATTACK_TEAMS](player, { attackTeams }) {
      teams.saveAttack(player, attackTeams);
      tellTeams(player);
    },
  },

  wishes: {
    '跨服天梯/名次': {
      hint: '名次',
      grant(player, rank = 1) {
        needCount(rank, rungCount());
        place(player, rank);
        tell(player);
      },
    },
  },
  veteran: (player) => place(player, VETERANS_RANK),
};
