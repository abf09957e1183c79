// What both sides know of the tasks of plans.
import type { stClimbingPlanInfo } from '#game/kyr/netconnection/command';
import { PanshengjihuaTpl } from './PanshengjihuaTpl.ts';

/** 1 to 3 are the tabs of a day. */
export const PlanTaskType = { PURCHASE: 4, DAILY: 5, WEEKLY: 6 } as const;

export const PlanCode = { DONE: 1, NO_SUCH_TASK: 2, CLAIMED: 3, LACKING: 4, TOO_EARLY: 5, VIP_LOW: 6 } as const;

/** A task with what the server has said of it, if anything. */
export interface PlanTask {
  tpl: PanshengjihuaTpl;
  ins?: stClimbingPlanInfo;
  /** Nothing counts towards it any more. */
  isOver?: boolean;
}

const rowsByEvent = new Map<number, readonly PanshengjihuaTpl[]>();

export function planRowsOf(actID: number): readonly PanshengjihuaTpl[] {
  if (!rowsByEvent.has(actID)) {
    const { all } = PanshengjihuaTpl;
    rowsByEvent.set(
      actID,
      all.filter((row) => row.actID === actID),
    );
  }
  return rowsByEvent.get(actID)!;
}

/** The tasks of an event, in the order of the table. */
export function planTasksOf(actID: number, cpinfos: readonly stClimbingPlanInfo[]): PlanTask[] {
  const states = new Map(cpinfos.map((ins) => [ins.id, ins]));
  return planRowsOf(actID).map((tpl) => ({ tpl, ins: states.get(tpl.id) }));
}

export const isClaimed = ({ ins }: PlanTask): boolean => Boolean(ins?.status);
export const isFinished = (task: PlanTask): boolean =>
  !isClaimed(task) && Number(task.ins?.count ?? 0) >= task.tpl.reqNum;

/** It is finished, or a purchase that costs nothing. */
export const isDue = (task: PlanTask): boolean =>
  isFinished(task) || (!isClaimed(task) && task.tpl.giftID > 0 && task.tpl.reqYB < 1);

/** How long the bar of points is filled: it takes `first` to reach the first chest, and `step` for each of the others. */
export function filledLength(points: number, chests: readonly number[], first: number, step: number): number {
  let length = 0;
  for (const [i, needed] of chests.entries()) {
    const before = chests[i - 1] ?? 0;
    length += ((i ? step : first) * (Math.min(points, needed) - before)) / (needed - before || 1);
    if (points <= needed) return length;
  }
  return Infinity;
}

export const claimedLast = (a: PlanTask, b: PlanTask): number =>
  Number(isClaimed(a)) - Number(isClaimed(b)) || a.tpl.id - b.tpl.id;
