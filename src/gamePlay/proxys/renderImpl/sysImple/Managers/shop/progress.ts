import type { ShopGate } from './ShopCmd.ts';
import type { ShopTpl } from './tpl/ShopTpl.ts';

const progress = new Map<number, () => number>();

/**
 * A game mode tells how far the player has come in it, which unlocks goods of the shops. It calls `ShopManager.checkTip` when
 * that changes.
 */
export function unlockGoods(gate: ShopGate, reached: () => number): void {
  progress.set(gate, reached);
}

export const isUnlocked = ({ funReqID, funReqNum }: ShopTpl): boolean => (progress.get(funReqID)?.() ?? 0) >= funReqNum;
