// What the draws have in common that bring things rather than heroes.
import { clock } from '#engine';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { isBarred, meansFor } from './drawing.ts';
import { SummonType } from './SummonType.ts';
import { bulkCount, coinOf, coinPrice, itemPrice, type Price, roomShown, roomUnder } from './summonRules.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

/** The hero bag has room for any number of them. */
export const ANY_ROOM = 9999;
const LARGEST_BULK = 100;
const BAG_FULL = 69;

/** How many draws may still be paid with currency today. */
export const paidLeft = ({ dayTime, countType }: SummonTpl): number =>
  roomUnder(dayTime, SysRef.summonMain.getSummonDailyResCntByType(countType));

/** What a bulk draw would be: with items while there are any, else with currency. Where it can be none, the price is that of one. */
export function checkCrazyCost(row: SummonTpl): { count: number; price?: Price } {
  const { items, coins } = meansFor(row);
  const limits = [LARGEST_BULK, roomShown(MyLogicData.data!.bag.leftGrid)];
  const item = itemPrice(row);
  const byItems = item && (items >= item.amount || !coinOf(row));
  const each = byItems ? item : coinPrice(row);
  if (!each) return { count: 0 };
  const count = byItems
    ? bulkCount(items, each.amount, ...limits)
    : bulkCount(coins, each.amount, ...limits, paidLeft(row));
  return { count, price: { id: each.id, amount: each.amount * (count || 1) } };
}

/** One free cell is enough for any number of them. */
export const areThingsBarred = (row: SummonTpl | undefined, counttype: number): boolean =>
  isBarred(row, counttype, MyLogicData.data!.bag.leftGrid ? ANY_ROOM : 0);

/** Draws once, ten times or in bulk. `whenShort` takes the place of the ways to what the player lacks. */
export function drawThings(row: SummonTpl, counttype: number, whenShort?: () => void): void {
  const isBulk = counttype === SummonType.CRAZY;
  const count = isBulk ? checkCrazyCost(row).count : 0;
  if (isBulk && MyLogicData.data!.bag.leftGrid < 1) SendMsgTools.msgByID(BAG_FULL);
  else SysRef.summonMain.reqSummon(counttype, row.type, 0, whenShort, ANY_ROOM, false, count);
}

const effect = { isPlaying: false };

/** An effect plays before what was drawn is shown. Meanwhile nothing else is drawn, on any page: one would hide the other. */
export const isResultDue = (): boolean => effect.isPlaying;

/** Shows what was drawn after so many ms, in which its effect plays. */
export function showDrawn(result: OperResult, after: number, done?: () => void): void {
  effect.isPlaying = true;
  clock.alsoOnce(after, effect, () => {
    effect.isPlaying = false;
    done?.();
    SysRef.summonMain.openItem(result, ANY_ROOM);
  });
}

/** Ten draws could be paid with currency today. */
export function affordsTen(row: SummonTpl): boolean {
  const ten = coinPrice(row, 10);
  return row.dayTime > 0 && paidLeft(row) > 0 && ten !== undefined && meansFor(row).coins >= ten.amount;
}
