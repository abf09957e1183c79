/*
 * Keeps each player's reward tracks in step with their seasons and hands out what their levels
 * hold. `settle` compares the kept tracks with `seasonOf`, closes those that are over through
 * `endSeason` and starts new ones, so it has to run before points are added or state is sent.
 * Points are either a currency in the player's possession or, for some events, the day of the run.
 * Claims, purchases and the sale of the paid part go through `openTrack`, which passes over a
 * track left from another season.
 */
import { TaskType } from '#features/dailyTask/DailyTaskCmd';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { ClaimCode, LockCode, PointsCode, RewardCmd } from '#features/reward/RewardCmd';
import { RewardTpl } from '#features/reward/RewardTpl';
import { LAST_SECONDS, RewardType } from '#features/reward/RewardType';
import {
  currentRows,
  isClaimable,
  isComplete,
  isFreeDue,
  isPaidDue,
  levelsOf,
  pointsSold,
  rowsOfTrack,
  type TrackLevel,
  type TrackState,
} from '#features/reward/trackRules';
import { mailPioneers } from '../dragonVein/miners.ts';
import { mailOverflow } from '../dragonVein/season.ts';
import {
  Coin,
  countOf,
  type Feature,
  FunID,
  type Goods,
  give,
  isOpen,
  kept,
  need,
  needRoom,
  type Player,
  parameter,
  pay,
  reward,
  table,
} from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { countsOfTasks, cpinfosOf } from '../plan.ts';
import { tiers } from '../recharge/index.ts';
import { seasonOf } from './seasons.ts';

const rows = table(RewardTpl).all;
const TYPES = [...new Set(rows.map(({ type }) => type))];
/**
 * Where several rows name the same tier, the type of the last one counts.
 */
const trackOfTier = new Map(rows.map(({ rechargeid, type }) => [rechargeid, type]));

/**
 * The test of the tracks has its own 10 for tasks and victories, so a change to either number here
 * belongs there too.
 */
const POINTS_A_TASK = 10;
const POINTS_A_WIN = 10;

interface Track extends TrackState {
  /** The first day of its season. */
  start: number;
  /** How far he has come, where the days are the points. */
  days?: number;
  /** How far he comes by its end, there or not. */
  lasts?: number;
}

const tracksOf = kept('reward', (): Record<number, Track> => ({}));

const coinOf = (type: number) => rowsOfTrack(type)[0]!.resType;
const pointsOf = (player: Player, { type, days }: Track) => days ?? countOf(player, coinOf(type));

/** The track, if its season runs and its function is open to him. */
function openTrack(player: Player, type: number): Track | undefined {
  const track = tracksOf(player)[type];
  // A kept track may be of a season that is over but not yet settled. Its start then differs from
  // today's, and it counts as closed.
  if (!track || track.start !== seasonOf(player.zone, type)?.start) return undefined;
  const { funId } = rowsOfTrack(type)[0]!;
  return !funId || isOpen(player, funId) ? track : undefined;
}

/** Whether he has bought the paid part of this season. */
export const hasPaidTrack = (player: Player, type: number): boolean => Boolean(openTrack(player, type)?.npay);

const dueOf = (level: TrackLevel): Goods => [
  isFreeDue(level) ? level.tpl.free : [],
  isPaidDue(level) ? level.tpl.rmb : [],
];

function endSeason(player: Player, track: Track): void {
  // A track of days counts its whole season, however long he was away: one from day 10 to day 17
  // ends with 7 points, even if he last came on its third day.
  const points = track.lasts ?? pointsOf(player, track);
  // who never chose his rewards gets those of the first group
  const group = track.group || rowsOfTrack(track.type)[0]!.group;
  const left = levelsOf({ ...track, group }, points).filter(isClaimable);
  if (left.length) {
    // several may end on one day
    const { name } = tiers.row(left[0]!.tpl.rechargeid);
    const text = `本期${name}已经结算，还没有领取的奖励随信奉上。`;
    sendMail(player, { title: `${name}奖励补发`, text, goods: left.map(dueOf) });
  }
  if (track.type === RewardType.DRAGON_VEIN) {
    if (track.npay) mailOverflow(player, points, currentRows(track).at(-1)!.con);
    mailPioneers(player, player.zone.startOf(track.start), track.npay !== 0);
  }
  // Points left over would otherwise count towards the next season. Tracks of days have no
  // currency to take back.
  if (track.days === undefined) pay(player, [coinOf(track.type), points]);
  delete tracksOf(player)[track.type];
}

/** Ends the seasons that are over and begins those of today. Tells whether there were any. */
function settle(player: Player): boolean {
  const tracks = tracksOf(player);
  let changed = false;
  for (const type of TYPES) {
    const season = seasonOf(player.zone, type);
    // a look back at yesterday finds what has begun since
    if (season && season.start < (tracks[type]?.start ?? season.start)) continue;
    if (tracks[type]?.start !== season?.start) {
      changed = true;
      if (tracks[type]) endSeason(player, tracks[type]);
      if (!season) continue;
      const grades = [...new Set(rowsOfTrack(type).map(({ grade }) => grade))];
      // The grades take turns: with three of them, turn 4 gives 4 % 3 = 1, the second grade.
      const step = grades[season.turn % grades.length]!;
      tracks[type] = { type, step, start: season.start, nawardlog: 0, nawardfreelog: 0, npay: 0, group: 0 };
    }
    // Runs on every settling, also within a season, as the day moves on. That alone isn't reported
    // as a change.
    if (season?.points) Object.assign(tracks[type]!, { days: season.points, lasts: season.end - season.start });
  }
  return changed;
}

function tell(player: Player): void {
  const { zone } = player;
  // Settling first drops tracks without a season, which the `!` on the season's end below relies
  // on.
  settle(player);
  const info = Object.values(tracksOf(player)).map(({ start, days: _, lasts: __, ...state }) => ({
    ...state,
    ver: zone.startOf(start),
    nresettime: zone.startOf(seasonOf(zone, state.type)!.end),
    lock: state.group !== 0,
  }));
  player.send(RewardCmd.MSG_INFO, { info });
}

export { tell as tellTracks };

/** A mode gives points of its track. They count until the season ends. */
export function earnPoints(player: Player, type: number, points: number): void {
  // The old season has to be closed first, or `endSeason` would take these points away with the
  // old ones. Without a running track they are dropped.
  if (settle(player)) tell(player);
  if (tracksOf(player)[type]) give(player, [coinOf(type), points]);
}

/**
 * Sets one bit for each level, so order 3 adds 8. The paid bit is set just for paid levels, which
 * lets someone who buys later still claim the paid half of levels whose free half he has taken.
 * Orders must stay below 32, as the shift wraps there.
 */
function markClaimed(track: Track, levels: readonly TrackLevel[]): void {
  for (const { tpl, pay: isPaid } of levels) {
    track.nawardfreelog |= 1 << tpl.order;
    if (isPaid) track.nawardlog |= 1 << tpl.order;
  }
}

/**
 * Narrows the orders step by step, so that each refusal names its own reason. One good level is
 * enough: of orders 1, 2 and 3, with 1 taken and 3 not reached, 2 is still handed out.
 */
function claim(player: Player, type: number, orders: readonly number[]): void {
  const track = need(openTrack(player, type), ClaimCode.NO_SUCH_TRACK);
  const meant = levelsOf(track, pointsOf(player, track)).filter(({ tpl }) => orders.includes(tpl.order));
  need(meant.length, ClaimCode.NO_DATA);
  const reached = meant.filter(({ canGet }) => canGet);
  need(reached.length, ClaimCode.NOT_REACHED);
  const due = reached.filter(isClaimable);
  need(due.length, ClaimCode.TAKEN);
  // Comes before the marks, so that a full bag leaves the levels claimable.
  needRoom(player, due.map(dueOf), ClaimCode.BAG_FULL);
  markClaimed(track, due);
  reward(player, due.map(dueOf));
  tell(player);
}

/** The reward tracks of all modes. The client's README of the tracks tells how to add one. */
export const rewardTracks: Feature = {
  enter: tell,
  newDay: tell,
  // an event may have been begun out of turn
  afterwards: (player) => settle(player) && tell(player),
  deeds: {
    finishedTask(player, { of, count }) {
      if (of === TaskType.DAILY_TASK) earnPoints(player, RewardType.DAILY_REWARD, POINTS_A_TASK * count);
    },
    wonInExpedition: (player, { count }) => earnPoints(player, RewardType.WAR_REWARD, POINTS_A_WIN * count),
  },
  events: {
    [FunID.OPTIONAL_WARORDER]: {
      counts: countsOfTasks,
      record: (player, run) => ({ cpinfos: cpinfosOf(player, run) }),
    },
  },
  requests: {
    [RewardCmd.REQ_ALL]: (player, { type, order }) => claim(player, type, order),
    [RewardCmd.REQ_RWD](player, { type, order }) {
      claim(player, type, [order]);
      player.result(RewardCmd.REQ_RWD, ClaimCode.CLAIMED);
    },
    [RewardCmd.REQ_BUY](player, { nType }) {
      const track = need(openTrack(player, nType), PointsCode.NOT_NOW);
      const first = need(currentRows(track)[0], PointsCode.NOT_NOW);
      need(first.buyResPrice, PointsCode.NOT_FOR_SALE);
      need(!isComplete(levelsOf(track, pointsOf(player, track)), parameter), PointsCode.NOT_FOR_SALE);
      const left = player.zone.startOf(seasonOf(player.zone, nType)!.end) - player.now;
      // Such points are sold only in the last `LAST_SECONDS` of the season. The abyss waits
      // whatever its `limitType` says.
      const waitsForTheEnd = first.limitType !== 0 || nType === RewardType.ABYSM;
      need(!waitsForTheEnd || left <= parameter(LAST_SECONDS), PointsCode.NOT_NOW);
      pay(player, [Coin.YB, first.buyResPrice], PointsCode.NOT_ENOUGH);
      reward(player, [first.resType, Math.floor(pointsSold(first))]);
      player.send(RewardCmd.REQ_BUY, { nType, nRet: PointsCode.BOUGHT });
    },
    [RewardCmd.Lock_Gift](player, { type, group }) {
      const track = need(type === RewardType.SELF_SELECT && openTrack(player, type), LockCode.NO_SUCH_TRACK);
      need(!track.group, LockCode.FAILED);
      // Tries the group on a copy, as the choice is final once it is kept.
      need(currentRows({ ...track, group }).length, LockCode.NO_SUCH_GROUP);
      track.group = group;
      tell(player);
      player.result(RewardCmd.Lock_Gift, LockCode.LOCKED);
    },
  },
  refused(player, code, cmd) {
    if (cmd === RewardCmd.REQ_BUY) player.send(cmd, { nRet: code });
    else player.result(cmd, code);
  },
  seller: {
    sells: (tier) => trackOfTier.has(tier),
    check(player, tier, count) {
      const track = need(openTrack(player, trackOfTier.get(tier)!), BuyCode.NOT_ON_SALE);
      // Each grade may have its own tier, and only that of the current one is on sale.
      need(currentRows(track)[0]?.rechargeid === tier, BuyCode.NOT_ON_SALE);
      need(!track.npay && count === 1, BuyCode.LIMIT_REACHED);
    },
    deliver(player, tier) {
      const track = openTrack(player, trackOfTier.get(tier)!)!;
      track.npay = 1;
      // Only the goods of the purchase itself. The paid rewards of the levels become claimable
      // through `npay`.
      reward(player, currentRows(track)[0]!.actRwd);
      tell(player);
    },
  },
  veteran(player) {
    settle(player);
    for (const track of Object.values(tracksOf(player))) {
      const [, , , fourth, fifth] = rowsOfTrack(track.type);
      if (track.days !== undefined || !fourth || !fifth) continue;
      // Halfway between two levels: with 400 and 500 he gets 450, past the fourth and short of the
      // fifth.
      give(player, [fourth.resType, Math.floor((fourth.con + fifth.con) / 2)]);
      // Has to precede `markClaimed`, so that the levels are worked out with the paid part bought.
      if (track.type === RewardType.WAR_REWARD) track.npay = 1;
      markClaimed(track, levelsOf(track, fourth.con).slice(0, 2));
    }
  },
  wishes: {
    '战令/积分': {
      hint: '战令类型和积分，例如 1 500',
      grant: (player, type = RewardType.DAILY_REWARD, points = 100) => earnPoints(player, type, points),
    },
  },
};
