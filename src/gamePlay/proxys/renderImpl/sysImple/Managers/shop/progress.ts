import { SysRef } from '../../SysRef.ts';
import { ShopGate } from './ShopCmd.ts';
import type { ShopTpl } from './tpl/ShopTpl.ts';

/** How far the player has come in the game modes that unlock goods. Each calls `ShopManager.checkTip` when that changes. */
const PROGRESS: Readonly<Record<number, () => number>> = {
  [ShopGate.TOWER]: () => SysRef.practiceTower.topFloor,
  [ShopGate.ARENA_WINS]: () => SysRef.arenaManager.sucCount,
  [ShopGate.ENDLESS]: () => SysRef.endlessPractice.topFloor,
  [ShopGate.GEM_STARS]: () => SysRef.gemInsManager.curStarCnt,
  [ShopGate.EMENG_TOWER]: () => SysRef.emengTowerMan.topFloor,
};

export const isUnlocked = ({ funReqID, funReqNum }: ShopTpl): boolean => (PROGRESS[funReqID]?.() ?? 0) >= funReqNum;
