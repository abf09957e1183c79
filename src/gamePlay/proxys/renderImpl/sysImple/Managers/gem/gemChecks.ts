// What the player could do with a gem now. Dots, marks and buttons all ask here.

import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { TplParser } from '#game/resource/pattern/TplParser';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { CoinType } from '../shop/CoinType.ts';
import type { Gem } from './Gem.ts';
import { GP_AWAKENING_VIP } from './GemCmd.ts';
import { type Bill, canPayStar, helpsToAwaken, upgradeBill } from './growthRules.ts';
import { fitsPosition, gemIn, getEquipPos, improves, isSocketOpen, isUnderCap, takesAwakened } from './socketRules.ts';

const bag = () => SysRef.gemManager;

export const serverDay = (): number => MyLogicData.data?.openSrvDay ?? 0;

export const getPosLockState = ({ hero }: Card, socket: number): boolean => isSocketOpen(hero, socket, serverDay());

export const mayWearAwakened = ({ hero }: Card, position: number): boolean =>
  takesAwakened(hero, position, serverDay());

/** Whether the gem may go into the socket. */
export const isMaxByType = (card: Card, socket: number, gem: GemTpl): boolean =>
  getPosLockState(card, socket) && fitsPosition(gem, getEquipPos(socket)) && isUnderCap(card.hero, socket, gem);

/** Whether the bag holds a gem that is worth putting into the socket. */
export function getPosTip(card: Card, socket: number): boolean {
  const { hero } = card;
  const gems = bag().getGemBag();
  return getPosLockState(card, socket) && gems.some(({ tpl }) => improves(hero, socket, tpl));
}

/** The first thing that there is too little of for a bill; 0 if it can be paid. */
export function lackOf({ gems, coin }: Bill): number {
  const material = gems.find(({ lacking }) => lacking);
  if (material) return material.dwBaseId;
  return CoinType.getCoinNum(coin.type) < coin.value ? coin.type : 0;
}

/** What it takes to raise a gem that isn't at the top of its line. */
export const billFor = (gem: GemTpl): Bill => upgradeBill(gem, bag().stockFor(gem, bag().wearer))!;

export function canUpgrade(gem: GemTpl, wearer?: Card): boolean {
  const bill = upgradeBill(gem, bag().stockFor(gem, wearer));
  return gem.upId > 0 && bill !== undefined && !lackOf(bill);
}

export const canStarUp = (gem: GemTpl, wearer?: Card): boolean =>
  canPayStar(gem, bag().stockFor(gem, wearer), CoinType.getItemNum);

export function isAwakeningOpen(tell = false): boolean {
  const byVip = MyLogicData.VipLev >= TplParser.getIns().getGpV(GP_AWAKENING_VIP);
  return byVip || SysRef.funcopenManager.sysAvailable(FunID.GEM_AWAKENING, tell);
}

/** One entry for each copy that could be spent on awakening the gem. */
export function awakeningMaterials(gem: GemTpl, wearer?: Card): Gem[] {
  const stacks = bag().getGemBag();
  const stock = bag().stockFor(gem, wearer);
  return copiesOf(
    stacks.filter(({ tpl }) => helpsToAwaken(tpl, gem)),
    ({ tpl }) => stock(tpl.id),
  );
}

/** Each stack as often as it has copies. There may be thousands, so they share their record. */
export const copiesOf = (stacks: readonly Gem[], count: (stack: Gem) => number): Gem[] =>
  ([] as Gem[]).concat(...stacks.map((stack) => Array<Gem>(count(stack)).fill(stack)));

export const getGemCanAwakening = (gem: GemTpl, wearer?: Card): boolean =>
  gem.awkID > 0 && isAwakeningOpen() && awakeningMaterials(gem, wearer).length >= gem.awkCostCount;

/** Whether anything can be done for a socket. */
export function hasSocketTip(card: Card, socket: number): boolean {
  if (isInCrystal(card)) return false;
  const gem = gemIn(card.hero, socket);
  const canGrow = gem && [canStarUp, canUpgrade, getGemCanAwakening].some((can) => can(gem, card));
  return canGrow || getPosTip(card, socket);
}
