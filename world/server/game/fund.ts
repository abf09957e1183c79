/*
 * Keeps one record per fund for a player, sells funds against recharge tiers and pays out their
 * rows. A record comes into being when it is first read, and `recordOf` adds what is worked out
 * from it, such as the measure reached and the day of the round. Requests, sales and the change of
 * day judge by that copy, then write to the stored record and tell the player. The end of a round
 * replaces the record whole, so whatever is still owed must be gathered before.
 */
import { ALL_ROWS, FUND_DAYS, FundCmd, FundCode, FundType } from '#features/fund/FundCmd';
import { FundTpl } from '#features/fund/FundTpl';
import {
  DAILY_FUNDS,
  functionOfFund,
  isClaimed,
  isDue,
  isReached,
  paysDaily,
  rowsOfFund,
  tierOnSale,
} from '#features/fund/fundRules';
import { LARGE_CARD } from '#features/monCard/MonCardCmd';
import { BuyCode } from '#features/recharge/RechargeCmd';
import type { stSingleFundInfo } from '#game/kyr/netconnection/command';
import { countedOf } from './activity/index.ts';
import { paidGoals } from './activity/paidGoals.ts';
import {
  type Feature,
  FunID,
  type Goods,
  kept,
  need,
  needOpen,
  type Player,
  parameter,
  reward,
  table,
} from './kit/index.ts';
import { sendMail } from './mail/index.ts';
import { hasMonthCard } from './monCard.ts';
import { nightmareFloorOf } from './practice/emeng.ts';
import { towerFloorOf } from './practice/index.ts';
import { levelOf } from './role.ts';

const rows = table(FundTpl).all;
const TYPES = [...new Set(rows.map(({ type }) => type))];
/**
 * Both tiers of a row lead to its fund, so a purchase at either price finds it. Which of the two
 * is on sale is decided only in `check`.
 */
const fundOfTier = new Map(
  rows.flatMap(
    ({ type, rechargeId, pirceCharge }) =>
      [
        [rechargeId, type],
        [pirceCharge, type],
      ] as const,
  ),
);

/** How far a player has come, for the funds that go by that. */
const MEASURES: Record<number, (player: Player) => number> = {
  [FundType.LEVEL]: levelOf,
  [FundType.PARCTICE]: towerFloorOf,
  [FundType.EM_TOWER]: nightmareFloorOf,
};

interface Fund {
  round: number;
  /**
   * The `sort` of each row already claimed in this round.
   */
  progress: number[];
  /**
   * 0 until the fund is bought. A new round sets it back to 0, so each round must be bought again.
   */
  buyTime: number;
  /** The day of the zone on which its round began. */
  firstDay: number;
}

const fundsOf = kept('fund', (): Record<number, Fund> => ({}));

export const fundPrizes = (): Goods => rows.map(({ itemRwd }) => itemRwd);

function begin(player: Player, type: number, round: number): Fund {
  const fund = { round, progress: [], buyTime: 0, firstDay: player.zone.day };
  fundsOf(player)[type] = fund;
  return fund;
}

/**
 * Reading a fund that the player does not have yet stores it, with round 1 starting today.
 */
const fundOf = (player: Player, type: number) => fundsOf(player)[type] ?? begin(player, type, 1);

/**
 * The copy is shallow: `round` and `buyTime` stay as they were when it was made, but `progress` is
 * the stored array itself. The first day counts as 1: a round begun on day 10 has a `progressDay`
 * of 7 on day 16.
 */
function recordOf(player: Player, type: number): stSingleFundInfo {
  const { firstDay, ...fund } = fundOf(player, type);
  return {
    ...fund,
    fundID: type,
    nowVal: MEASURES[type]?.(player) ?? 0,
    beginTime: player.zone.startOf(firstDay),
    progressDay: player.zone.day - firstDay + 1,
  };
}

const measuresOf = (player: Player) => String(Object.values(MEASURES).map((measure) => measure(player)));
/**
 * What each player was last told, for as long as his object lives. It is not part of the kept
 * state.
 */
const toldMeasures = new WeakMap<Player, string>();

function tell(player: Player, types = TYPES): void {
  player.send(FundCmd.MSG_FUND_INFO, { fundInfo: types.map((type) => recordOf(player, type)) });
}

/**
 * Runs after other work as well, so it compares the joined measures, such as "60,12,3", and sends
 * nothing while they are the same. Funds that pay daily are left out, since their progress does
 * not hang on these measures.
 */
function tellProgress(player: Player): void {
  const measures = measuresOf(player);
  if (toldMeasures.get(player) !== measures)
    tell(
      player,
      TYPES.filter((type) => !paysDaily(type)),
    );
  toldMeasures.set(player, measures);
}

/** The one that is an event pays for the days on which the player was there. */
const dayFund = paidGoals({
  event: FunID.FUNDDAY,
  key: 'fund.days',
  name: '每日基金',
  isEarned: (player, row, run) => countedOf(player, run, row) >= row.key1,
});

/** A fund that pays daily begins anew when its days are over. What was left of it comes by mail. */
function beginDay(player: Player): void {
  for (const type of TYPES.filter(paysDaily)) {
    const info = recordOf(player, type);
    // The last day still belongs to the round: with a limit of 7, day 7 goes on and day 8 ends it.
    if (info.progressDay <= parameter(FUND_DAYS)) continue;
    // Gathered before `begin`, which throws away the purchase and the claims that `isDue` is asked
    // about.
    const goods = rowsOfFund(type, info.round)
      .filter((row) => isDue(info, row))
      .map(({ itemRwd }) => itemRwd);
    const name = DAILY_FUNDS[type]!;
    const text = `本期${name}已经到期，还没有领取的奖励随信奉上。`;
    if (goods.length) sendMail(player, { title: `${name}奖励补发`, text, goods });
    // Goes on to the next round that has rows, or back to the first: with rows for rounds 1 to 3,
    // round 3 is followed by 1. This happens whether or not the fund was bought.
    begin(player, type, rowsOfFund(type, info.round + 1).length ? info.round + 1 : 1);
  }
  dayFund.settle(player);
  // The message below holds all funds, so the measures are noted as told and `tellProgress` does
  // not repeat them.
  toldMeasures.set(player, measuresOf(player));
  tell(player);
}

/** Funds are bought once a round, and pay for each level, floor or day: also for those before the purchase. */
export const fund: Feature = {
  enter: beginDay,
  newDay: beginDay,
  afterwards: tellProgress,
  deeds: { reachedLevel: tellProgress },
  requests: {
    [FundCmd.REQ_FUND](player, { fundID, progress }) {
      need(TYPES.includes(fundID), FundCode.NO_SUCH_FUND);
      const info = recordOf(player, fundID);
      const all = rowsOfFund(fundID, info.round);
      need(info.buyTime, FundCode.NOT_BOUGHT);
      // A single row gets its own reason for a refusal. A request for all rows skips this and
      // fails only if nothing is due.
      if (progress !== ALL_ROWS) {
        const row = need(
          all.find(({ sort }) => sort === progress),
          FundCode.BAD,
        );
        need(isReached(info, row), FundCode.TOO_LOW);
        need(!isClaimed(info, row), FundCode.TAKEN);
      }
      const due = all.filter((row) => isDue(info, row) && [ALL_ROWS, row.sort].includes(progress));
      need(due.length, FundCode.NOTHING);
      // This is the stored array, held on to so that its length can still be compared with the
      // rows of the old round.
      const claimed = fundOf(player, fundID).progress;
      claimed.push(...due.map(({ sort }) => sort));
      reward(
        player,
        due.map(({ itemRwd }) => itemRwd),
      );
      // Funds that go by a measure move on once the last row is claimed: with 10 rows, the tenth
      // claim opens the next round, unbought. Without a next round the finished record stays.
      // Daily funds change rounds in `beginDay` alone.
      const hasNext = !paysDaily(fundID) && rowsOfFund(fundID, info.round + 1).length > 0;
      if (claimed.length === all.length && hasNext) begin(player, fundID, info.round + 1);
      tell(player, [fundID]);
    },
  },
  seller: {
    // The map takes both price columns as they are, so a 0 in either would be a key there and must
    // not count as a tier.
    sells: (tier) => tier !== 0 && fundOfTier.has(tier),
    check(player, tier, count) {
      const type = fundOfTier.get(tier)!;
      const info = recordOf(player, type);
      const first = need(rowsOfFund(type, info.round)[0], BuyCode.NOT_ON_SALE);
      needOpen(player, functionOfFund(type), BuyCode.NOT_ON_SALE);
      // `sells` accepts both tiers of a fund, so the one that does not apply to this record is
      // turned away here.
      need(tierOnSale(info, first) === tier, BuyCode.NOT_ON_SALE);
      need(
        !paysDaily(type) || (hasMonthCard(player, LARGE_CARD) && info.progressDay <= parameter(FUND_DAYS)),
        BuyCode.NOT_ON_SALE,
      );
      need(!info.buyTime && count === 1, BuyCode.LIMIT_REACHED);
    },
    deliver(player, tier) {
      const type = fundOfTier.get(tier)!;
      fundOf(player, type).buyTime = player.now;
      tell(player, [type]);
    },
  },
  events: { [FunID.FUNDDAY]: dayFund.rules },
  veteran(player) {
    const { now, zone } = player;
    Object.assign(fundOf(player, FundType.LEVEL), { buyTime: now, progress: [1, 2, 3] });
    // A `firstDay` seven days back makes today day 8 of the round, with the first five rows
    // claimed.
    Object.assign(fundOf(player, FundType.INDULGENCE), {
      buyTime: now,
      progress: [1, 2, 3, 4, 5],
      firstDay: zone.day - 7,
    });
  },
};
