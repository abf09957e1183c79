import { HundredCmd, HundredType } from '#features/activity/hundred/HundredCmd';
import { HundredTpl } from '#features/activity/hundred/HundredTpl';
import { activationTier, type HundredState, Received, rewardsOf } from '#features/activity/hundred/hundredRules';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { controls } from '../activity/calendar.ts';
import { type Feature, FunID, kept, MINUTE, need, type Player, reward, table, tally } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { levelOf } from '../role.ts';

const rows = table(HundredTpl);
const ResetCode = { DONE: 1, REWARDS_LEFT: 2 };

/** For so many days an activation holds. Then the next round can be bought. */
const LASTS = 14;

const giftOf = kept('hundred', () => ({
  /** How often it was activated, and on which day last. */
  times: 0,
  since: 0,
  /** Of how many activations nothing is left to claim. */
  settled: 0,
  /** Online since then, up to `countedTo`. */
  seconds: 0,
  countedTo: 0,
  /** How often the gathering of heroes has begun anew. */
  resets: 0,
  gets: [] as number[],
}));

/** The rounds of a kind take turns. */
const roundOf = (type: number, turn: number) =>
  (turn % Math.max(1, ...rows.all.flatMap((row) => (row.type === type ? row.round : [])))) + 1;

const secondsOf = (player: Player) => {
  const { seconds, countedTo } = giftOf(player);
  return seconds + (player.line ? player.now - countedTo : 0);
};

/** With each sign of life: perhaps nobody hears when he leaves. */
function countTime(player: Player): void {
  const gift = giftOf(player);
  if (gift.times) Object.assign(gift, { seconds: secondsOf(player), countedTo: player.now });
}

function stateOf(player: Player) {
  const { times, since, resets, gets } = giftOf(player);
  const { zone } = player;
  const isalive = times > 0 && zone.day < since + LASTS;
  const heroes = rows.all.filter(({ type }) => type === HundredType.HEROES);
  return {
    isalive,
    round: roundOf(HundredType.DRAWS, isalive ? times - 1 : times),
    round2: roundOf(HundredType.HEROES, resets),
    endTime: isalive ? zone.startOf(since + LASTS) : 0,
    daycount: isalive ? zone.day - since + 1 : 0,
    olminute: isalive ? Math.floor(secondsOf(player) / MINUTE) : 0,
    heros: [...new Set(heroes.map(({ condition1 }) => condition1))].map((itemid) => ({
      itemid,
      itemcount: tally(player, 'gotHero', 'ever', itemid),
    })),
    gets: gets.map((itemid) => ({ itemid })),
  } satisfies HundredState & { endTime: number };
}

const tell = (player: Player) => player.send(HundredCmd.EIGHTEEN_GOODMANNERS, stateOf(player));

function forget(player: Player, type: number): void {
  const gift = giftOf(player);
  gift.gets = gift.gets.filter((id) => rows.row(id).type !== type);
}

/** What was paid for isn't lost with the activation: it comes by mail. */
function settle(player: Player): void {
  const gift = giftOf(player);
  const state = stateOf(player);
  if (gift.settled === gift.times || state.isalive) return;
  gift.settled = gift.times;
  const round = roundOf(HundredType.DRAWS, gift.times - 1);
  const atItsEnd = {
    ...state,
    isalive: true,
    round,
    daycount: LASTS,
    olminute: Math.floor(secondsOf(player) / MINUTE),
  };
  const left = rewardsOf(atItsEnd, HundredType.DRAWS).filter(({ received }) => received === Received.DUE);
  const text = '本期百抽豪礼已经到期，还没有领取的奖励随信奉上。';
  if (left.length) sendMail(player, { title: '百抽豪礼奖励补发', text, goods: left.map(({ tpl }) => tpl.rwd) });
}

function activate(player: Player): void {
  const gift = giftOf(player);
  forget(player, HundredType.DRAWS);
  Object.assign(gift, { times: gift.times + 1, since: player.zone.day, seconds: 0, countedTo: player.now });
}

/** The hundred draws, which are bought once and come by the day and by the minute; and the gathering of heroes. */
export const hundred: Feature = {
  enter(player) {
    giftOf(player).countedTo = player.now;
    settle(player);
    tell(player);
  },
  afterwards: countTime,
  newDay(player) {
    settle(player);
    tell(player);
  },
  veteran: activate,
  requests: {
    [HundredCmd.EIGHTEEN_GOODMANNERS_RECEIVE](player, { id: type }) {
      const due = rewardsOf(stateOf(player), type).filter(({ received }) => received === Received.DUE);
      need(due.length);
      giftOf(player).gets.push(...due.map(({ tpl }) => tpl.id));
      reward(
        player,
        due.map(({ tpl }) => tpl.rwd),
      );
      tell(player);
      player.send(HundredCmd.EIGHTEEN_GOODMANNERS_RECEIVE, { id: type });
    },
    [HundredCmd.REQ_HERO_RESET](player) {
      const state = stateOf(player);
      const isComplete = rewardsOf(state, HundredType.HEROES).every(({ received }) => received === Received.CLAIMED);
      // the heroes that he has gathered stay counted, so each round is there once
      need(isComplete && roundOf(HundredType.HEROES, state.round2) > state.round2, ResetCode.REWARDS_LEFT);
      giftOf(player).resets++;
      tell(player);
      player.result(HundredCmd.REQ_HERO_RESET, ResetCode.DONE);
    },
  },
  refused(player, code, cmd) {
    if (cmd === HundredCmd.REQ_HERO_RESET) return player.result(cmd, code);
    tell(player);
    player.send(HundredCmd.EIGHTEEN_GOODMANNERS_RECEIVE, {});
  },
  seller: {
    sells: (tier) => tier === activationTier(),
    check(player, _, count) {
      need(levelOf(player) >= controls.row(FunID.HUNDRED_GIFT).level, BuyCode.NOT_ON_SALE);
      need(count === 1 && !stateOf(player).isalive, BuyCode.LIMIT_REACHED);
    },
    deliver(player) {
      activate(player);
      tell(player);
    },
  },
};
