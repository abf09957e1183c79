import type { stBadge } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { BadgeTpl } from '#game/resource/pattern/BadgeTpl';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { isSlotOpen, SlotSystem, slotRows } from '../../fate/heroSlots.ts';
import type { FateGridTpl } from '../../fate/tpl/FateGridTpl.ts';
import type { Card } from '../cardBase/Card.ts';
import { canAwaken, creatNewBadge, levelOfBadge, wornOf } from './badgeRules.ts';

const Text = { TYPE_NAMES: 2068, ROTATIONS: 2073 } as const;

/** A badge as an item, for icons and tips. */
export interface Badge extends stBadge, Omit<Item, keyof stBadge> {
  lev: number;
  badgeTpl?: BadgeTpl | null;
}

export function initBadgeObj({ onlyId, expVal, baseId, starVal }: stBadge): Badge {
  const record = { onlyId, expVal, baseId, starVal };
  const badge = { ...record, dwBaseId: baseId, dwCount: 1, lev: levelOfBadge(record), notInBag: true };
  readItemTemplate(badge);
  return badge;
}

/** One that is only shown, and is nobody's. */
export const sampleBadge = (baseId: number, more: Partial<stBadge> = {}): Badge =>
  initBadgeObj({ ...creatNewBadge(baseId, -1), ...more });

export const badgesOn = ({ badges }: Card): Badge[] => wornOf(badges).map(initBadgeObj);

const ofType = (text: number, type: number) => StrTools.toStr(text).split('|')[type - 1] ?? '';
export const nameOfSocket = (type: number): string => ofType(Text.TYPE_NAMES, type);
export const rotationOfSocket = (type: number): number => Number(ofType(Text.ROTATIONS, type));

export interface BadgeSocket {
  lock: boolean;
  itemObj?: Badge;
  type: number;
  gridTpl: FateGridTpl;
}

export const socketsOf = ({ hero, badges }: Card): BadgeSocket[] =>
  slotRows(SlotSystem.BADGE).map((gridTpl, i) => ({
    lock: !isSlotOpen(gridTpl, hero),
    itemObj: badges[i]?.onlyId ? initBadgeObj(badges[i]) : undefined,
    type: gridTpl.pos,
    gridTpl,
  }));

/** By quality, then level, then stars. */
const isBetter = (one: Badge, than?: Badge) =>
  !than || (one.baseInfo!.quality - than.baseInfo!.quality || one.lev - than.lev || one.starVal - than.starVal) > 0;

/** Whether the bag holds a better badge of a type than that, or any at all. */
export const hasBetter = (bag: readonly Badge[], type: number, than?: Badge): boolean =>
  bag.some((one) => one.badgeTpl?.type === type && isBetter(one, than));

/** Whether the bag holds a better badge for a socket, or the copies to awaken the one in it. */
export const socketHasTip = ({ lock, itemObj, type }: BadgeSocket, bag: readonly Badge[]): boolean =>
  (!lock && hasBetter(bag, type, itemObj)) || canAwaken(itemObj, bag);
