/*
 * Lets players clear daily dungeons step by step and sweep those already beaten for their prizes.
 * One request serves both: `needStep` finds the dungeon and its row, and then either `fight`
 * starts a battle, whose outcome `challenge` settles later, or `sweep` hands out prizes at once.
 * The difficulty passed is kept for good in `passedOf`, while free and bought entries are counted
 * by day and by dungeon type; `progressOf` joins the three for the client and for the rules.
 */
import { DailyInsCmd, DailyInsCode } from '#features/dailyIns/DailyInsCmd';
import { DailyInsTpl } from '#features/dailyIns/DailyInsTpl';
import { dungeonsOf } from '#features/dailyIns/dailyInsRules';
import { Mode, packSide, teamSide } from './combat/index.ts';
import { powerOf, teamOf } from './format/index.ts';
import {
  Coin,
  Counter,
  DAILY,
  did,
  type Feature,
  FunID,
  kept,
  need,
  needCount,
  needOpen,
  type Player,
  pay,
  reward,
  table,
  times,
} from './kit/index.ts';
import { levelOf } from './role.ts';
import { privilegeOf, VipPrivilegeType } from './vip/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** Beaten or swept, by the dungeon `of`. */
    clearedDungeon: Plain;
  }
}

export const dailyDungeons = table(DailyInsTpl, { foes: '#怪物|s' });
/**
 * The difficulty last cleared, by dungeon type. A type never cleared is missing and reads as 0.
 */
const passedOf = kept('dailyIns', (): Record<number, number> => ({}));
const usedFree = new Counter('dailyIns.free', DAILY);
const bought = new Counter('dailyIns.bought', DAILY);

/**
 * Each type once, in the order in which the table first names it.
 */
const types = [...new Set(dailyDungeons.all.map(({ type }) => type))];

const progressOf = (player: Player) =>
  types.map((nType) => ({
    nType,
    nLevel: passedOf(player)[nType] ?? 0,
    nFree: usedFree.of(player, nType),
    nBuy: bought.of(player, nType),
  }));

const tell = (player: Player) => player.send(DailyInsCmd.MSG_INFO, { datas: progressOf(player) });

const challenge = new Mode<{ id: number }>('dailyIns', {
  busy: DailyInsCode.FIGHTING,
  settle(player, { win, ticket }) {
    const { type, diff, rwd } = dailyDungeons.row(ticket.id);
    // Set without comparing, because a battle starts just one step above what was passed: from 3 a
    // win at difficulty 4 stores 4.
    if (win) passedOf(player)[type] = diff;
    if (win) did(player, 'clearedDungeon', { of: type });
    tell(player);
    return win ? { prize: rwd } : undefined;
  },
});

function needStep(player: Player, nType: number, nLevel: number) {
  const mayBuy = privilegeOf(player, VipPrivilegeType.DAILY_INS);
  // Progress is read afresh on each call, so a later wish in one sweep sees the entries that an
  // earlier one used.
  const dungeon = dungeonsOf(dailyDungeons.all, progressOf(player), mayBuy).find(({ first }) => first.type === nType);
  const row = dailyDungeons.all.find(({ type, diff }) => type === nType && diff === nLevel);
  const found = need(dungeon && row && { dungeon, row }, DailyInsCode.NO_SUCH_DUNGEON);
  // The level asked for is that of the dungeon's first row, whatever difficulty is wanted.
  need(levelOf(player) >= found.dungeon.first.enterLev, DailyInsCode.LEVEL_TOO_LOW);
  return found;
}

/** A first clear takes no entry. */
function fight(player: Player, { id, insID: ins, chlgCP, foes }: (typeof dailyDungeons.all)[number]): void {
  need(powerOf(player) >= chlgCP, DailyInsCode.POWER_TOO_LOW);
  // Comes before the code of success, or a player still in battle would be told it had begun and
  // then be refused.
  challenge.needIdle(player);
  player.result(DailyInsCmd.REQ_CHLG, DailyInsCode.DONE);
  challenge.fight(player, { ins, left: teamSide(teamOf(player)), right: packSide(ins, foes, chlgCP) }, { id });
}

/** Each dungeon is paid all in free entries, or all in diamonds: so nobody buys what he took for free. */
function sweep(player: Player, wishes: readonly { type: number; diff: number; count: number }[]): void {
  const sweeps = wishes.map(({ type, diff, count }) => {
    const { dungeon, row } = needStep(player, type, diff);
    need(diff <= dungeon.passed, DailyInsCode.NO_SUCH_DUNGEON);
    // The limit is the free entries while any are left, else those for sale. With 2 free and 3
    // buyable, a wish for 3 is too many, though one for 2 and then one for 3 would pass.
    needCount(count, dungeon.free || dungeon.buyable, DailyInsCode.NO_ENTRIES);
    (dungeon.free ? usedFree : bought).add(player, count, type);
    return { type, count, price: dungeon.free ? 0 : count * row.price, prize: times(row.rwd, count) };
  });
  // One payment covers the whole sweep: a free dungeon adds 0, and two bought entries at 50 add
  // 100.
  pay(player, [Coin.YB, sweeps.reduce((sum, { price }) => sum + price, 0)], DailyInsCode.NO_DIAMONDS);
  reward(
    player,
    sweeps.map(({ prize }) => prize),
  );
  for (const { type, count } of sweeps) did(player, 'clearedDungeon', { of: type, count });
  tell(player);
}

/** The daily dungeons. Only a battle is answered with the code of success. */
export const dailyIns: Feature = {
  funcId: FunID.DAILYINS,
  closed: DailyInsCode.NOT_OPEN,
  enter: tell,
  newDay: tell,
  requests: {
    [DailyInsCmd.REQ_CHLG](player, { nType, nLevel, num, all }) {
      if (all.length) {
        needOpen(player, FunID.INS_WIPE, DailyInsCode.NOT_OPEN);
        const wishes = all.map(({ val1, val2, val3 }) => ({
          type: Number(val1),
          diff: Number(val2),
          count: Number(val3),
        }));
        return sweep(player, wishes);
      }
      const { dungeon, row } = needStep(player, nType, nLevel);
      // With 3 passed, level 4 without a number is a battle and level 3 without a number is one
      // sweep. Level 4 with a number goes to `sweep`, which refuses it as not yet passed.
      if (nLevel === dungeon.passed + 1 && !num) fight(player, row);
      else sweep(player, [{ type: nType, diff: nLevel, count: num || 1 }]);
    },
  },
  veteran(player) {
    // Falls by one from type to type: 6 for the first, 5 for the second.
    for (const [i, type] of types.entries()) passedOf(player)[type] = 6 - i;
  },
  wishes: {
    '副本/日常副本难度': {
      hint: '已通关的难度',
      grant(player, passed = 0) {
        // 0 wipes the progress; another value must be a difficulty that some dungeon has.
        need(!passed || dailyDungeons.all.some(({ diff }) => diff === passed));
        for (const type of types) passedOf(player)[type] = passed;
        tell(player);
      },
    },
  },
};
