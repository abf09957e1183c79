/*
 * Sells fates by climbing a ladder of rungs, each with its own price, jackpot and chance to go up.
 * The rung is kept apart from the daily record, which holds the free try and the luck bought. A
 * request goes through operate to a single try, a long run or a purchase of luck, and the outcome
 * is sent back with the rung reached. Single tries and long runs share one loop, which gathers
 * prices and fates first and settles them together at the end.
 */
import { DivineAct, DivineCmd, DivineCode, FateParam } from '#features/fate/FateCmd';
import { luckyRung, rungs } from '#features/fate/fateRules';
import type { pbDivineOptRet } from '#game/kyr/netconnection/command';
import {
  Coin,
  canPay,
  DAILY,
  did,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  give,
  kept,
  need,
  type Player,
  parameter,
  pay,
  refuse,
} from '../kit/index.ts';
import { vipOf } from '../role.ts';
import { privilegeOf, VipPrivilegeType } from '../vip/index.ts';
import { roomOf } from './bag.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    divined: Plain;
  }
}

type Outcome = Partial<pbDivineOptRet>;

/** How many one super divination makes at most. */
const MOST_AT_ONCE = 100;
/**
 * The sucRate of a rung is in parts of this: 2500 makes a chance of 0.25.
 */
const CERTAIN = 10_000;

const ladderOf = kept('divination', () => ({ rung: 0 }));
const todayOf = kept('divination.today', () => ({ usedFree: false, luck: 0 }), DAILY);

export const divinedThings = (): Goods => rungs().flatMap(({ jackpot }) => jackpot.map(([id]): Goods => [id!, 1]));

function tell(player: Player): void {
  const { usedFree, luck } = todayOf(player);
  player.send(DivineCmd.MSG_BAG_INFO, { curdivineindex: ladderOf(player).rung, ntimestoday: luck, freenum: usedFree });
}

/** Asks one diviner after the other, for as long as the player can pay and has room. Who doesn't climb begins anew. */
function divine(player: Player, most: number): Outcome {
  const [ladder, today, { chance }] = [ladderOf(player), todayOf(player), player];
  // Room is reckoned once, before the loop, as the fates reach the bag only after it.
  const count = Math.min(most, roomOf(player));
  need(count > 0, DivineCode.BAG_FULL);
  const fates: number[] = [];
  const prices: [number, number][] = [];
  while (fates.length < count) {
    const { costDiv, jackpot, sucRate } = rungs()[ladder.rung]!;
    // The first try of the day costs 0 of the rung's coin, whichever rung it is on.
    const price: [number, number] = [costDiv[0]!, today.usedFree ? costDiv[1]! : 0];
    // Nothing is paid until the loop ends, so the new price is tested together with those
    // gathered. With 250 in hand and prices of 0, 100, 100 and 100, the fourth try stops the loop.
    if (!canPay(player, [...prices, price])) break;
    prices.push(price);
    today.usedFree = true;
    fates.push(chance.pick(jackpot, ([, weight]) => weight!)[0]!);
    // The rung moves within the loop, so the next try has another price and jackpot. A miss on
    // rung 3 leads to 0, not 2.
    ladder.rung = chance.happens(sucRate / CERTAIN) ? ladder.rung + 1 : 0;
  }
  // Reached with no fates only if the first price was too high, and then neither the free try nor
  // the rung has been touched.
  need(fates.length, DivineCode.TOO_POOR);
  pay(player, prices);
  give(player, [fates.map((id): Goods => [id, 1]), [Coin.LADDER, fates.length * parameter(FateParam.POINTS)]]);
  did(player, 'divined', { count: fates.length });
  const cost = prices.reduce((sum, [, amount]) => sum + amount, 0);
  // Tells where the last try ended: any rung above 0 counts as climbed.
  return { fates, cost, errcode: ladder.rung ? DivineCode.CLIMBED : DivineCode.STAYED };
}

function divineAll(player: Player): Outcome {
  // Either is enough: the zone is past the day, or the player has the VIP level. On the day itself
  // it is still closed.
  const mayAsk = player.zone.day > parameter(FateParam.SUPER_DAY) || vipOf(player) >= parameter(FateParam.SUPER_VIP);
  need(mayAsk, DivineCode.CLOSED);
  // The code comes after the spread, so it replaces the one for the last try.
  return { ...divine(player, MOST_AT_ONCE), errcode: DivineCode.SUPER_DONE };
}

/** Who stands that high already keeps his diamonds. */
function buyLuck(player: Player, wanted: number): Outcome {
  const { id, costFate } = need(luckyRung(), DivineCode.WRONG_RUNG);
  need(vipOf(player) >= parameter(FateParam.LUCK_VIP), DivineCode.CLOSED);
  // The client must name the very rung on offer, and the player must stand below it.
  need(wanted === id && ladderOf(player).rung < id, DivineCode.WRONG_RUNG);
  need(todayOf(player).luck < privilegeOf(player, VipPrivilegeType.FATE_BUY), DivineCode.NO_LUCK_LEFT);
  pay(player, [costFate[0]!, costFate[1]!], DivineCode.TOO_POOR);
  todayOf(player).luck++;
  // The row's id serves as the rung, which divine uses as an index into rungs().
  ladderOf(player).rung = id;
  return { errcode: DivineCode.LUCKY };
}

function operate(player: Player, opttype: number, param: number): Outcome {
  if (opttype === DivineAct.DIVINE) return divine(player, 1);
  if (opttype === DivineAct.CRAZY) return divineAll(player);
  return opttype === DivineAct.GET_LUCK ? buyLuck(player, param) : refuse(DivineCode.FAILED);
}

/** Where fates come from. They go straight into their bag: nothing is kept aside to be taken or sold. */
export const divination: Feature = {
  funcId: FunID.FATE,
  closed: DivineCode.CLOSED,
  enter: tell,
  newDay: tell,
  requests: {
    [DivineCmd.REQ_DIVINATE](player, { opttype, param }) {
      const outcome = operate(player, opttype, param);
      // The rung is read after operate has run, so it is the new one.
      player.send(DivineCmd.RET_DIVINATE, { ...outcome, opttype, curdivineindex: ladderOf(player).rung });
    },
  },
  refused(player, code) {
    player.send(DivineCmd.RET_DIVINATE, {
      errcode: code === FAILED ? DivineCode.FAILED : code,
      curdivineindex: ladderOf(player).rung,
    });
  },
  veteran: (player) => void give(player, [Coin.EXPERIENCE, 60_000]),
};
