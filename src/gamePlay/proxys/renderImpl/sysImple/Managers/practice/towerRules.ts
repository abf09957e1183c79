// What the towers allow, and what that costs. The world asks the same.
import type { pbTowerRankSingle } from '#game/kyr/netconnection/command';
import type { PracticeTowerRwdTpl } from './PracticeTowerRwdTpl.ts';

const Gp = { FREE: 35, PURCHASES: 36, FIRST_PRICE: 97, PRICE_RISE: 98, TOP_PRICE: 99 };
/** A tower shows so many floors before any is cleared, and from then on so many above the highest cleared one. */
const Shown = { AT_FIRST: 4, AHEAD: 2 };

/** The trial tower's attempts of today. `vipPurchases` is how many more the VIP level lets him buy. */
export function attemptsOf(
  { usedtime, buyedtime }: { usedtime: number; buyedtime: number },
  parameter: (id: number) => number,
  vipPurchases: number,
) {
  const [free, purchases] = [parameter(Gp.FREE), parameter(Gp.PURCHASES) + vipPurchases];
  return {
    free,
    purchases,
    left: Math.max(0, free + buyedtime - usedtime),
    buyable: Math.max(0, purchases - buyedtime),
    price: Math.min(parameter(Gp.FIRST_PRICE) + buyedtime * parameter(Gp.PRICE_RISE), parameter(Gp.TOP_PRICE)),
  };
}

/** The highest floor that a tower shows. */
export const highestShown = (topFloor: number, floorCount: number): number =>
  Math.min(floorCount, topFloor ? topFloor + Shown.AHEAD : Shown.AT_FIRST);

export type TargetRow = Omit<PracticeTowerRwdTpl, 'index'>;

/** A target as it stands for the player, who has cleared `floor`. */
export interface Target<Row extends TargetRow = TargetRow> {
  tpl: Row;
  floor: number;
  canGet: boolean;
  hasGet: boolean;
}

/** Those that can be claimed first, the claimed ones last. */
export function targetsOf<Row extends TargetRow>(
  rows: readonly Row[],
  floor: number,
  isClaimed: (row: Row) => boolean,
): Target<Row>[] {
  return rows
    .map((tpl) => ({ tpl, floor, canGet: floor >= tpl.recommandFloor, hasGet: isClaimed(tpl) }))
    .sort((a, b) => Number(a.hasGet) - Number(b.hasGet) || a.tpl.recommandFloor - b.tpl.recommandFloor);
}

export const isWaiting = ({ canGet, hasGet }: Target): boolean => canGet && !hasGet;

type Climb = Pick<pbTowerRankSingle, 'record' | 'round' | 'triggertime'>;

/** Of two on the same floor, he is ahead who has needed fewer rounds for it, and then who was there first. */
export const byClimb = (a: Climb, b: Climb): number =>
  b.record - a.record || a.round - b.round || a.triggertime - b.triggertime;
