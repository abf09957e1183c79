// What the screens that draw have in common: the player's means, and the way from a plan to its result.
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TplParser } from '#game/resource/pattern/TplParser';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { isStillHeld } from '../../hold.ts';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import type { CostBase } from '../Others/runtime/CostBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf } from '../shop/money.ts';
import { GetWayTip } from '../tips/GetWayTip.ts';
import { bringRitual } from './revealEffects.ts';
import { SummonCmd, SummonParam } from './SummonCmd.ts';
import { SummonType } from './SummonType.ts';
import {
  type Bulk,
  capOf,
  coinOf,
  drawsOf,
  itemPrice,
  type Means,
  type Plan,
  type Price,
  priceOf,
} from './summonRules.ts';
import { hasFreeDraw, type SummonState } from './summonState.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

const Text = { TOO_QUICK: 56, AGAIN: 169 };

/** A draw that the player has asked for. */
interface Draw {
  tpl: SummonTpl;
  counttype: number;
  /** The hero or target that he has chosen, where he can. */
  itemid?: number;
}

/** One that is paid with currency: so many draws for so much. */
export type PaidDraw = Draw & { cnt: number; price: number };

export interface Drawn {
  dwBaseId: number;
  dwCount: number;
}

const parameter = (id: number) => TplParser.getIns().getGpV(id);
const isAvailable = (funcId: number) => SysRef.funcopenManager.sysAvailable(funcId);

export const drawState = (): SummonState => SysRef.summonMain.getSummonInfo();

export const freeHeroSlots = (): number => MyLogicData.data!.BagSize - SysRef.cardBagManager.Cards.length;

export const bulkTerms = (): Bulk => ({
  price: parameter(SummonParam.BULK_PRICE),
  most: parameter(SummonParam.LARGEST_BULK),
});

export const mayDrawInBulk = (): boolean =>
  MyLogicData.VipLev >= parameter(SummonParam.BULK_VIP) || isAvailable(FunID.CRAZY_SUMMON);

export const mayDrawWithPoints = (): boolean =>
  MyLogicData.getLevel() >= parameter(SummonParam.POINTS_LEVEL) || isAvailable(FunID.INTEGRAL_SUMMON);

export function meansFor(row: SummonTpl, slots = freeHeroSlots()): Means {
  const { info, count, points, dailyResCnt } = drawState();
  const item = itemPrice(row);
  const coin = coinOf(row);
  return {
    items: item ? CoinType.getItemNum(item.id) : 0,
    coins: row.type === SummonType.INTEGRAL ? points : coin && CoinType.getCoinNum(coin),
    free: hasFreeDraw(row, info[row.countType], serverTime()),
    slots,
    today: count[row.dayType],
    paid: dailyResCnt[row.countType],
  };
}

export function showPrice(box: CostBase, price?: Price): void {
  if (price) box.setItem({ type: price.id, value: price.amount }, CoinType.isCoin(price.id));
  else box.visible = false;
}

/** The hero bag is full: offers the way to the altar on which heroes are given up. */
export function askToMakeRoom(): void {
  SysRef.cardBackMan.tipsOpenMe();
}

/**
 * What a second draw brings would take the place of the first one's result, which a weak phone shows some frames later. Its
 * heroes may also have come before that, and have taken the room for which the next one looks.
 */
export function isTooQuick(): boolean {
  const isComing = ItemGetPanel.getMe().isComing || SysRef.summonMain.isOnItsWay(SummonCmd.REQ_SUMMON);
  // who taps on the same button sees that it is still down
  if (isComing && !isStillHeld()) SendMsgTools.msgByID(Text.TOO_QUICK);
  return isComing;
}

/** Whether the heroes that it brings are turned over, card by card, and not only listed. */
export const hasShow = ({ showAni }: SummonTpl, counttype: number): boolean =>
  showAni > 0 && counttype !== SummonType.CRAZY;

/** With a bulk draw goes what the player holds of its price: the server draws nothing if it knows better. */
export function sendDraw(
  { tpl, counttype, itemid = 0 }: Draw,
  autosacrifice = false,
  held?: { b_useitem: boolean; hadnum: number },
): void {
  if (isTooQuick()) return;
  const body = { choukatype: tpl.type, counttype, herocardid: itemid, autosacrifice, ...held };
  SysRef.summonMain.request(SummonCmd.REQ_SUMMON, body, SummonCmd.RET_SUMMON);
  if (hasShow(tpl, counttype)) bringRitual();
}

/** `whenShort` takes the place of the ways to what the player lacks. */
export function carryOut(plan: Plan, draw: Draw, autosacrifice: boolean, whenShort?: (() => void) | null): void {
  switch (plan.step) {
    case 'send':
      sendDraw(draw, autosacrifice, plan.bulkItems ? { b_useitem: true, hadnum: plan.bulkItems } : undefined);
      break;
    case 'confirm':
      SysRef.summon.tipCost({ ...draw, cnt: plan.cnt, price: plan.price }, autosacrifice);
      break;
    case 'makeRoom':
      askToMakeRoom();
      break;
    case 'refuse':
      SendMsgTools.msgByID(plan.text, [nameOf(plan.lacks ?? coinOf(draw.tpl))]);
      if (!plan.lacks) break;
      if (whenShort) whenShort();
      else if (CoinType.isCoin(plan.lacks)) CoinType.getCoinWay(plan.lacks);
      else GetWayTip.getMe().openID(plan.lacks);
  }
}

export const drawnIn = ({ errItems, operItems }: OperResult): Drawn[] =>
  errItems.map((id, i) => ({ dwBaseId: Number(id), dwCount: Number(operItems[i]) }));

export const againLabel = (counttype: number): string => StrTools.toStr(Text.AGAIN, [drawsOf(counttype)]);

/** Whether today allows no such draw any more. */
export const isCapped = (row: SummonTpl | undefined, counttype: number): boolean =>
  row !== undefined && capOf(row, counttype, meansFor(row)) > 0;

/** Whether there is no such draw now, as the day allows none, or as there is no room for what it brings. */
export const isBarred = (row: SummonTpl | undefined, counttype: number, room = freeHeroSlots()): boolean =>
  room < (counttype === SummonType.TEN ? 10 : 1) || isCapped(row, counttype);

/** What one more such draw costs; nothing while it is free. */
export function nextPrice(row: SummonTpl, counttype: number): Price | undefined {
  const { free, items } = meansFor(row);
  return free && counttype === SummonType.ONE ? undefined : priceOf(row, drawsOf(counttype), items);
}

/** Lists what was drawn from a row. One draw and ten can be repeated from there, for the price that this has by then. */
export function listDrawn(
  row: SummonTpl | undefined,
  items: readonly Drawn[],
  counttype: number,
  run: () => void,
  isFree = false,
): void {
  const again = { label: againLabel(counttype), run, gray: isCapped(row, counttype) };
  const price = row && !isFree ? nextPrice(row, counttype) : undefined;
  const cost = price && { id: price.id, price: price.amount };
  ItemGetPanel.getMe().showPanel(items, counttype === SummonType.CRAZY ? {} : { again, cost });
}
