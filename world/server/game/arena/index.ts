/*
 * Runs the arena of a zone, where players take points from each other's defences and from robots.
 * A request's query type picks an entry of SERVICES, whose handler answers the player. A fight
 * goes from challenge through battles, which composes and shows it, to arenaStandings, which moves
 * the points, and then to note, which keeps the replay and writes the records. Points, fights,
 * wins and the opened chest lie in the standings, while the drawn rivals, the records and the news
 * flag are kept here for each player. Handlers count on the player having joined the standings
 * first.
 */
import { ArenaBoxType, ArenaCmd, ArenaGp, ArenaType, LogResult, QueryType } from '#features/arena/ArenaCmd';
import { RankID } from '#features/rank/RankID';
import { RewardType } from '#features/reward/RewardType';
import { ShopGate } from '#features/shop/ShopCmd';
import type {
  Partly,
  pbFightTarget,
  pbRaceFightLog,
  pbRaceFightResult2Game,
  stQueryRaceInfo,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { compose, type Fought, Mode, type Side, teamSide } from '../combat/index.ts';
import { FmtType, teamOf } from '../format/index.ts';
import {
  Coin,
  Counter,
  DAILY,
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  HOUR,
  isOpen,
  kept,
  lookOf,
  need,
  needOpen,
  type Person,
  type Player,
  parameter,
  pay,
  Resident,
  type Zone,
} from '../kit/index.ts';
import { Refusal } from '../kit/refusals.ts';
import { asEntry } from '../rank/rankings.ts';
import { earnPoints } from '../reward/index.ts';
import { exhibitions, FightType, keepBattle, relist } from '../video/index.ts';
import { privilegeOf, VipPrivilegeType } from '../vip/index.ts';
import { allPrizes, fightPrize, leftInChests, openChest, prizesByPlace } from './prizes.ts';
import { robotPoints, robotSide, robots } from './robots.ts';
import { type Contender, pointsMoved, Standings } from './Standings.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    foughtInArena: Plain;
    wonInArena: Plain;
  }
}

type Query = stQueryRaceInfo;

/**
 * Sent when the arena isn't open to the player, unless the service names a code of its own, as the
 * fight does.
 */
const CLOSED = 1;
const FightCode = { CLOSED: 2, NOBODY: 3, NO_TICKET: 5, BUSY: 10, NO_TEAM: 16, HE_HAS_NO_TEAM: 4 };

/** Its row of "mydb_fightins_tbl". */
const INS = 2003;
const RIVALS = 5;
/**
 * Cuts robots and people alike. The list under ranks drops the robots after the cut, so it can be
 * shorter than this.
 */
const LISTED = 100;
const LOGGED = 20;
const TrackPoints = { WON: 10, LOST: 5 };
const FOR_A_LIKE: Goods = [Coin.GOLD, 5000];
const VETERAN = { place: 45, fights: 8, wins: 6, tickets: 12 };

export const arenaStandings = new Standings('arena', {
  title: '竞技场',
  funcId: FunID.ARENA,
  robots: robotPoints,
  ...prizesByPlace(ArenaType.ARENA),
  unopened: leftInChests(ArenaBoxType.ARENA),
});

/**
 * Rivals are kept as ids only, so that their points and places are looked up afresh whenever they
 * are told.
 */
const arenaOf = kept('arena', () => ({ rivals: [] as Id[], logs: [] as Partly<pbRaceFightLog>[], hasNews: false }));
const challenges = new Counter('arena.challenges', DAILY);

const prizeOf = (win: boolean) => fightPrize(ArenaType.ARENA, win);

export const arenaPrizes = (): Goods => allPrizes(ArenaType.ARENA, ArenaBoxType.ARENA);

/** The points have moved by the time the battle is shown; its prize waits for its end. */
const battles = new Mode<Partly<pbRaceFightResult2Game>>('arena', {
  busy: FightCode.BUSY,
  // The prize follows iswin on the ticket, which challenge fills in after the fight is composed; a
  // missing value counts as a loss.
  settle: (_player, { ticket }) => ({ prize: prizeOf(Boolean(ticket.iswin)) }),
  answer(player, { ticket }, { items }) {
    player.send(ArenaCmd.RET_ARENE_FIGHT, { ...ticket, items });
    tell(player);
  },
});

// ---- what is told ----

function asTarget({ id, points: racepoint, person }: Contender): Partly<pbFightTarget> {
  // A robot has no person behind it, so it goes out under botid with its name from the table, and
  // without onlyid or looks.
  if (!person) return { botid: Number(id), name: robots.row(id).name, racepoint };
  const look = lookOf(person);
  const { name, sex } = person;
  return { onlyid: id, name, sex, lev: look.lev, fightscore: look.fightscore?.[0], racepoint, simpledisplayinfo: look };
}

/**
 * Sends the whole arena screen. The player's own place is read with a non-null assertion, so he
 * must stand in the ranking by then, and join is called before the ranking is read.
 */
function tell(player: Player): void {
  const { zone, now, id } = player;
  const { points, fights, wins, chest } = arenaStandings.join(player);
  const ranking = arenaStandings.ranking(zone);
  // Targets come out in the order of the ranking, not in the order drawn, and a rival who no
  // longer stands in it is left out.
  const { rivals } = arenaOf(player);
  const seasonfinish = arenaStandings.endOf(zone);
  player.send(ArenaCmd.RET_ARENA_INFO, {
    rankindex: ranking.find((one) => one.id === id)!.place,
    racepoint: points,
    weekprizeindex: chest,
    lefttime: seasonfinish - now,
    seasonfinish,
    targets: ranking.filter((one) => rivals.includes(one.id)).map(asTarget),
    fighttime: fights,
    dayfreetime: challenges.of(player),
    querywin: wins,
  });
}

/**
 * The season is turned before the check, so that this happens even when the player who comes in
 * has no arena yet.
 */
function welcome(player: Player): void {
  arenaStandings.turn(player.zone);
  if (!isOpen(player, FunID.ARENA)) return;
  tell(player);
  if (arenaOf(player).hasNews) player.send(ArenaCmd.RET_RECORD);
}

/**
 * Each query for the screen draws anew. Other calls of tell reuse the stored ids, so the rivals
 * stay the same after a fight until the screen is asked for again.
 */
function drawRivals(player: Player): void {
  arenaOf(player).rivals = arenaStandings.rivalsOf(player, RIVALS).map(({ id }) => id);
  tell(player);
}

function tellRanking(player: Player): void {
  const { zone } = player;
  const ranking = arenaStandings.ranking(zone);
  const infos = ranking.slice(0, LISTED).map((one) => {
    const listed = arenaStandings.asListed(zone, one, FmtType.HUNT_DEF);
    // The fields of a robot come from its table row instead, laid over what asListed gives.
    if (one.person) return listed;
    const { name, fightscore, lev, sex, head: headId, bodyId } = robots.row(one.id);
    return { ...listed, name, fightscore, lev, sex, headId, bodyId };
  });
  const onlyids = [...arenaStandings.likedBy(player)];
  // Looks in the full ranking and not in the cut list, so a player at place 150 still gets his
  // likes.
  const mytimes = arenaStandings.likesOf(zone, ranking.find(({ id }) => id === player.id)!);
  player.send(ArenaCmd.RET_ARENE_RANK, { infos, onlyids, mytimes, worshiptime: onlyids.length });
}

// ---- fights ----

const defenceOf = (person: Person): Side => teamSide(teamOf(person, FmtType.HUNT_DEF));

const keep = (zone: Zone, fought: Fought, left: number, right: number) =>
  keepBattle(zone, FightType.ARENA, fought, { left: { racerank: left }, right: { racerank: right } });

/** Keeps a fight for replays, and writes it into the records of the players among the two. */
function note(zone: Zone, fought: Fought, attacker: Contender, defender: Contender, changepoing: number): void {
  const { fightindex, timetick: thetime, leftPlayer, rightPlayer } = keep(zone, fought, attacker.place, defender.place);
  const { win } = fought.outcome;
  for (const { person } of [attacker, defender]) {
    // Robots and residents get no records; the replay itself is kept whoever fought.
    if (!person || person instanceof Resident) continue;
    const attacks = person === attacker.person;
    const [own, other] = attacks ? [leftPlayer!, rightPlayer!] : [rightPlayer!, leftPlayer!];
    // Each pair is indexed by the attacker's win, 0 or 1. When the attacker loses, index 0 gives
    // him ATTACK_LOST and the defender DEFENCE_WON.
    const results = attacks
      ? [LogResult.ATTACK_LOST, LogResult.ATTACK_WON]
      : [LogResult.DEFENCE_WON, LogResult.DEFENCE_LOST];
    const state = arenaOf(person);
    const log = {
      fightindex,
      thetime,
      changepoing,
      resulttype: results[Number(win)],
      myname: own.name,
      myonlyid: own.onlyid,
      mylevel: own.level,
      myheadId: own.headid,
      myheadframeid: own.headfarmeid,
      targetname: other.name,
      targetonlyid: other.onlyid,
      targetlevel: other.level,
      targetheadId: other.headid,
      targetheadframeid: other.headfarmeid,
      targetbotid: defender.person ? 0 : Number(defender.id),
    };
    // The newest record goes to the end and the oldest falls out beyond 20.
    state.logs = relist(zone, state.logs, [...state.logs, log].slice(-LOGGED), (one) => [Number(one.fightindex)]);
    // The attacker is shown his own battle, so only the defender gets the news. The flag makes
    // welcome send the notice again until the records are read.
    if (attacks) continue;
    state.hasNews = true;
    person.send(ArenaCmd.RET_RECORD);
  }
}

/**
 * All refusals come before the challenge is counted, and the ticket is the last of them, so a
 * refused fight costs nothing.
 */
function challenge(player: Player, { onlyid, parm1: botid }: Query): void {
  const { zone } = player;
  // Nobody can challenge himself. An empty onlyid falls through to botid, which names a robot.
  const rival = need(onlyid !== player.id && arenaStandings.find(zone, onlyid || botid), FightCode.NOBODY);
  // The attacker brings his usual team, while a person who defends stands with his HUNT_DEF team.
  const left = teamSide(teamOf(player));
  const right = rival.person ? defenceOf(rival.person) : robotSide(robots.row(rival.id));
  need(left.fighters.length, FightCode.NO_TEAM);
  need(right.fighters.length, FightCode.HE_HAS_NO_TEAM);
  battles.needIdle(player);
  const free = parameter(ArenaGp.FREE) + privilegeOf(player, VipPrivilegeType.ARENA_FREE);
  // The count doesn't include this challenge yet. With 5 free ones and 2 more by privilege, counts
  // 0 to 6 are free, and the eighth challenge, at count 7, costs a ticket.
  if (challenges.of(player) >= free) pay(player, [parameter(ArenaGp.TICKET), 1], FightCode.NO_TICKET);
  challenges.add(player);

  // Read before the points move, because the final points below are reckoned from the old ones.
  const own = arenaStandings.find(zone, player.id)!;
  const { szName: targetname, onlyId: targetonlyid, level: targetlev, headId: headid, headfarmeId } = right.who!;
  player.send(ArenaCmd.RET_FIGHT, { targetname, targetonlyid, botid: rival.person ? 0 : botid });
  const result = { targetname, targetonlyid, targetlev, headid, targetheadframe: headfarmeId };
  const fought = battles.fight(player, { ins: INS, left, right }, result);
  const { win } = fought.outcome;
  const moved = arenaStandings.fought(player, rival, win);
  // The outcome is known only after battles.fight, so it is written into the object already handed
  // over; a new object would leave that one without it. If 12 points move between 1000 and 990,
  // the finals are 1012 and 978.
  Object.assign(result, {
    iswin: win,
    myfinalracepoint: own.points + moved,
    mychangeracepoint: moved,
    targetfinalracepoint: rival.points - moved,
    targetchangeracepoint: moved,
  } satisfies Partly<pbRaceFightResult2Game>);
  note(zone, fought, own, rival, moved);
  // A rival's screen changes only if points moved, and robots and residents have none to refresh.
  if (moved && rival.person && !(rival.person instanceof Resident)) tell(rival.person);
  did(player, 'foughtInArena');
  if (win) did(player, 'wonInArena');
  earnPoints(player, RewardType.ARENA_REWARD, win ? TrackPoints.WON : TrackPoints.LOST);
}

// ---- requests ----

/** One command asks for everything, and each query has an answer of its own, which also carries its refusals. */
interface Service {
  serve(player: Player, query: Query): void;
  answer: (typeof ArenaCmd)['RET_ARENA_INFO' | 'RET_FIGHT' | 'RET_BOX_RWD' | 'RET_WORSHIP'];
  closed?: number;
}

/**
 * The answer of an entry is used here for refusals only; on success the handler sends its own
 * messages, which may be other commands.
 */
const SERVICES: Record<number, Service> = {
  [QueryType.REQ_UI_INFO]: { serve: drawRivals, answer: ArenaCmd.RET_ARENA_INFO },
  [QueryType.REQ_RANK_INFO]: { serve: tellRanking, answer: ArenaCmd.RET_ARENA_INFO },
  [QueryType.REQ_FIGHT]: { serve: challenge, answer: ArenaCmd.RET_FIGHT, closed: FightCode.CLOSED },
  [QueryType.REQ_BOX_RWD]: {
    answer: ArenaCmd.RET_BOX_RWD,
    // openChest writes the id into the season row it is given, so tell has to come after it to
    // send the new weekprizeindex.
    serve(player, { parm1: id }) {
      player.send(ArenaCmd.RET_BOX_RWD, {
        items: openChest(player, ArenaBoxType.ARENA, id, arenaStandings.join(player)),
      });
      tell(player);
    },
  },
  [QueryType.REQ_LOG]: {
    answer: ArenaCmd.RET_ARENA_INFO,
    serve(player) {
      // Reading the records ends the notice that welcome would otherwise repeat.
      arenaOf(player).hasNews = false;
      player.send(ArenaCmd.RET_LOG, { infos: arenaOf(player).logs });
    },
  },
  [QueryType.REQ_WORSHIP]: {
    answer: ArenaCmd.RET_WORSHIP,
    serve(player, { onlyid }) {
      // The like comes first: if it is refused, no gold is given, and the count sent afterwards is
      // up to date.
      arenaStandings.like(player, onlyid, parameter(ArenaGp.LIKES));
      const worshiptime = arenaStandings.likedBy(player).length;
      player.send(ArenaCmd.RET_WORSHIP, { targetonlyid: onlyid, worshiptime, prizeitems: give(player, FOR_A_LIKE) });
    },
  },
};

/** The arena of one zone: points are taken from the defences of others. */
export const arena: Feature = {
  after: ['format', 'mail'],
  enter: welcome,
  newDay: welcome,
  deeds: {
    reachedLevel(player) {
      // Serves players whose level has just opened the arena; once someone has a season row,
      // further levels do nothing here.
      if (!arenaStandings.seasonOf(player)) welcome(player);
    },
  },

  requests: {
    [ArenaCmd.REQ_ARENA_INFO](player, query) {
      // An unknown query type fails outside the try, since there is no answer command to carry its
      // refusal.
      const { serve, answer, closed = CLOSED } = need(SERVICES[query.querytype]);
      try {
        needOpen(player, FunID.ARENA, closed);
        // Joining before any handler lets challenge and tellRanking look up the player's own row
        // without a check.
        arenaStandings.join(player);
        serve(player, query);
      } catch (error) {
        // Only refusals become codes for the player; other errors go on to the caller.
        if (!(error instanceof Refusal)) throw error;
        player.send(answer, { thecode: error.code });
      }
    },
  },

  shopGates: { [ShopGate.ARENA_WINS]: (player) => arenaStandings.seasonOf(player)?.wins ?? 0 },
  ranks: {
    [RankID.ARENA]: {
      list: (zone) =>
        arenaStandings
          .ranking(zone)
          .slice(0, LISTED)
          .flatMap(({ person, points }) =>
            person ? [{ person, entry: asEntry({ person, score: { dwValue: points } }) }] : [],
          ),
    },
  },
  exhibits: {
    [FightType.ARENA](zone, chance) {
      const setupOf = (one: Person, other: Person) => ({
        ins: INS,
        left: teamSide(teamOf(one)),
        right: defenceOf(other),
      });
      const places = new Map(arenaStandings.ranking(zone).map(({ id, place }) => [id, place]));
      const placeOf = ({ who }: Side) => places.get(who!.onlyId!)!;
      // Only residents with a place take part, which is what lets placeOf assert that it finds
      // one.
      const residents = zone.residents.filter(({ id }) => places.has(id));
      for (const fought of exhibitions(zone, chance, setupOf, residents))
        keep(zone, fought, placeOf(fought.setup.left), placeOf(fought.setup.right));
    },
  },

  wishes: {
    '竞技场/积分': {
      hint: '积分',
      grant(player, points) {
        arenaStandings.putAt(player, points);
        tell(player);
      },
    },
  },

  veteran(player) {
    const { zone } = player;
    const { place, fights, wins, tickets } = VETERAN;
    arenaStandings.turn(zone);
    // Takes one point more than the holder of place 45, at index 44: if he has 300, the veteran
    // gets 301. There must be at least 45 contenders.
    const points = arenaStandings.ranking(zone)[place - 1]!.points + 1;
    Object.assign(arenaStandings.join(player), { points, fights, wins });
    give(player, [parameter(ArenaGp.TICKET), tickets]);
  },
  veteransPast(player) {
    const { zone, id, now } = player;
    const people = arenaStandings.ranking(zone).filter(({ person }) => person);
    const at = people.findIndex((one) => one.id === id);
    const own = people[at]!;
    // those below him came last; he has been to those above
    for (const [hours, step] of [
      [26, -2],
      [22, 3],
      [5, -1],
      [1, 1],
    ] as const) {
      const other = people[at + step]!;
      const [attacker, defender] = step < 0 ? [own, other] : [other, own];
      const sides = { left: teamSide(teamOf(attacker.person!)), right: defenceOf(defender.person!) };
      const fought = compose({ ins: INS, ...sides }, player.chance, now - hours * HOUR);
      // These points only go into the records; the standings aren't touched.
      const moved = fought.outcome.win ? pointsMoved(attacker.points, defender.points) : 0;
      note(zone, fought, attacker, defender, moved);
    }
  },
};
