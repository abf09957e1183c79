// The dragon's treasure: what is paid in during the event unlocks draws, which give back more diamonds than they cost.
import { TreasureCmd, TreasureCode } from '#features/activity/treasure/TreasureCmd';
import { TreasureTpl } from '#features/activity/treasure/TreasureTpl';
import { controls } from './activity/calendar.ts';
import { during, progressOf, runningFor, tellEvent } from './activity/index.ts';
import {
  Coin,
  countOf,
  did,
  type Feature,
  FunID,
  type Goods,
  kept,
  need,
  type Player,
  pay,
  reward,
  table,
} from './kit/index.ts';
import { role } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** So much came out of a draw. */
    wonTreasure: Plain;
  }
}

const EVENT = FunID.TREASURE;
const steps = table(TreasureTpl);
const treasureOf = kept('treasure', () => ({ won: [] as number[] }), during(EVENT));

function drawsLeft(player: Player): number {
  const run = runningFor(player, EVENT);
  if (!run) return 0;
  const { recharged } = progressOf(player, run);
  return steps.all.filter(({ money }) => money <= recharged).length - treasureOf(player).won.length;
}

/** The client reads the draws that are left as a currency, though nobody gains or pays it. */
function tellDrawsLeft(player: Player): void {
  const more = drawsLeft(player) - countOf(player, Coin.TREASURE);
  if (more > 0) role.keeper!.add(player, Coin.TREASURE, more);
  if (more < 0) role.keeper!.remove!(player, Coin.TREASURE, -more);
}

export const treasure: Feature = {
  after: ['activity', 'role'],
  newDay: tellDrawsLeft,
  afterwards: tellDrawsLeft,
  anyDeed(player, { name }) {
    if (name === 'recharged') tellDrawsLeft(player);
  },
  events: {
    [EVENT]: {
      // the draws that he has paid for and not made, as if each had brought the least
      owes(player) {
        const { length } = treasureOf(player).won;
        const left = steps.all.slice(length, length + drawsLeft(player));
        return left.map(({ cost, min }): Goods => [Number(controls.row(EVENT).orther), min - cost]);
      },
      record(player, run) {
        const { won } = treasureOf(player);
        return {
          value: progressOf(player, run).recharged,
          value2: won.reduce((sum, amount) => sum + amount, 0),
          keyVal: won.map((val, i) => ({ key: i + 1, val })),
        };
      },
    },
  },
  requests: {
    [TreasureCmd.REQ_TREASURE_SUMMON](player) {
      const run = need(runningFor(player, EVENT), TreasureCode.ER_UNKNOW);
      const { won } = treasureOf(player);
      const { cost, min, max } = need(steps.all[won.length], TreasureCode.ER_FULL);
      need(drawsLeft(player) > 0, TreasureCode.ER_NOCOUNT);
      pay(player, [Coin.YB, cost], TreasureCode.ER_NODIAMOND);
      const count = player.chance.between(min, max);
      won.push(count);
      reward(player, [Number(controls.row(EVENT).orther), count]);
      did(player, 'wonTreasure', { count });
      tellEvent(player, run);
      player.result(TreasureCmd.REQ_TREASURE_SUMMON, TreasureCode.ER_SUCC);
    },
  },
};
