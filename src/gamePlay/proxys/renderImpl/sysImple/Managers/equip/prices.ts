// Prices and refunds as the player sees them, and whether he can take a step now.

import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { heldOf } from '../item/holdings.ts';
import { CoinType } from '../shop/CoinType.ts';
import type { Gear } from './gearRules.ts';
import { awakening, type Bill, inscribing, intensifying, type Step, strengthening, upgrading } from './growthRules.ts';

export interface Cost {
  dwBaseId: number;
  held: number;
  count: number;
}

export function costsOf({ items, coin }: Bill): Cost[] {
  const costs = items.map(({ dwBaseId, dwCount }) => ({ dwBaseId, held: heldOf(dwBaseId), count: dwCount }));
  if (coin) costs.push({ dwBaseId: CoinType.getCoinItem(coin[0]), held: CoinType.getCoinNum(coin[0]), count: coin[1] });
  return costs;
}

/** A currency that has no item to stand for it is left out. */
export const itemsOf = (bill: Bill): Item[] =>
  costsOf(bill).flatMap(({ dwBaseId, count }) => (dwBaseId ? { dwBaseId, dwCount: count } : []));

/**
 * Every line must be covered by itself: holding 2 of 3 needed items fails however much currency
 * there is. A currency without an item still counts here, and an empty bill is payable.
 */
export const canPay = (bill: Bill): boolean => costsOf(bill).every(({ held, count }) => held >= count);

/**
 * An undefined step means there is nothing further to raise, hence false. A step of level 30
 * passes from player level 30 on.
 */
export const canTake = (step: Step | undefined): boolean =>
  step !== undefined && step.level <= MyLogicData.getLevel() && canPay(step);

export const isOpen = (funcId: number): boolean => SysRef.funcopenManager.sysAvailable(funcId);

export const checkTipInten = (gear: Gear): boolean => isOpen(FunID.EQUIP_INTEN) && canTake(intensifying(gear));
export const checkTipWake = (gear: Gear): boolean => isOpen(FunID.EQUIP_WAKE) && canTake(awakening(gear));
/**
 * One affordable step among the three is enough.
 */
export const canRaiseGlory = (gear: Gear): boolean =>
  [strengthening, inscribing, upgrading].some((stepOf) => canTake(stepOf(gear)));
