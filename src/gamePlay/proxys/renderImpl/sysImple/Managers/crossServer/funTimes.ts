import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';

/** What the modes that rest between their seasons say meanwhile. */
export const RESTING: Readonly<Record<number, string>> = {
  [FunID.LADDER]: '周一8点开启',
  [FunID.DRAGON_VEIN]: '周二12点开启',
  [FunID.DUAN_COMPETITION]: '跨服段位赛暂未开启',
};

const funTimes = new Map<number | string, { seconds: number; toldAt: number }>();

/** The seconds that a contest has left, by its `FunID`. The hub shows them at once. */
export function setFunTime(seconds: number, key: number | string): void {
  funTimes.set(key, { seconds, toldAt: serverTime() });
  SysRef.csManager.refreshList();
}

export const getFunTime = (key: number | string): number => funTimes.get(key)?.seconds ?? 0;

/** The same without the seconds that have passed since they were told. */
export function getFunTimeLeft(key: number | string): number {
  const told = funTimes.get(key);
  return told ? Math.max(0, told.seconds - (serverTime() - told.toldAt)) : 0;
}
