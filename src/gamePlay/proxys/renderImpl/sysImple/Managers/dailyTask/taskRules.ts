import type { D_A_stDBInfo, stSyncDayTargetData } from '#game/kyr/netconnection/command';
import { TaskType } from './DailyTaskCmd.ts';
import { AchievementTpl } from './tpl/AchievementTpl.ts';
import { DailyTaskTpl } from './tpl/DailyTaskTpl.ts';
import { TaskRwdTpl } from './tpl/TaskRwdTpl.ts';

/** Achievements begin at this level. */
export const ACHI_LEV = 10;
/** The global parameter that says how many rewards a day can be doubled by a video. */
export const DOUBLES_A_DAY = 544;
/** The `panelType` of the achievements that stand in the window. */
const IN_WINDOW = 1;
/** Each period has so many bits for its chests. */
const CHEST_BITS = 4;
/** By period. */
const TYPES = [TaskType.DAILY_TASK, TaskType.WEEK, TaskType.WAR_DAY];

/** A task or a step of an achievement, as it stands. */
export interface Task {
  tpl: DailyTaskTpl | Pick<AchievementTpl, 'index' | 'cnt4Cpl' | 'name' | 'rwd' | 'gameactionID'>;
  /** The `TaskType` of its list. */
  type: number;
  value: number;
  /** Complete, whether claimed or not. */
  canGet: boolean;
  hasGet: boolean;
  /** Its reward has been doubled. */
  look: boolean;
}
export type Step = Task & { tpl: AchievementTpl };

export interface Chest {
  tpl: TaskRwdTpl;
  /** Its flag in `prize`. */
  bit: number;
  canGet: boolean;
  hasGet: boolean;
}

export const isDue = ({ canGet, hasGet }: Task | Chest): boolean => canGet && !hasGet;

/** Progress is told by the name of what is counted, so of two rows with the same name only the later one is a task. */
export function taskRows(period: number): DailyTaskTpl[] {
  const rows = DailyTaskTpl.all.filter(({ panelType }) => panelType === period);
  return [...new Map(rows.map((row) => [row.type, row])).values()];
}

/** Whether a task or a chest of this period gives an item. */
export function gives(period: number, itemId: number): boolean {
  const chests = TaskRwdTpl.all.filter(({ type }) => type === period);
  const rewards = [...taskRows(period).map(({ rwd }) => rwd), ...chests.map(({ showItem }) => showItem)];
  return rewards.flat().some(({ dwBaseId }) => dwBaseId === itemId);
}

export function tasksOf(period: number, record?: stSyncDayTargetData): Task[] {
  return taskRows(period).map((tpl) => {
    const value = record?.infos.find(({ actname }) => actname === tpl.type)?.nVal ?? 0;
    return {
      tpl,
      type: TYPES[period]!,
      value,
      canGet: value >= tpl.cnt4Cpl,
      hasGet: record?.log.includes(tpl.index) ?? false,
      look: record?.gglog.includes(tpl.index) ?? false,
    };
  });
}

export function chestsOf(period: number, { point, prize } = { point: 0, prize: 0 }): Chest[] {
  return TaskRwdTpl.all
    .filter(({ type }) => type === period)
    .map((tpl, position) => {
      const bit = 1 << (period * CHEST_BITS + position);
      return { tpl, bit, canGet: point >= tpl.liveless, hasGet: (prize & bit) !== 0 };
    });
}

/** All steps of the window's achievements. */
export function stepsOf(records: ReadonlyMap<number, Pick<D_A_stDBInfo, 'nVal' | 'nLog'>>): Step[] {
  return AchievementTpl.all
    .filter(({ panelType }) => panelType === IN_WINDOW)
    .map((tpl) => {
      const { nVal = 0, nLog = 0 } = records.get(tpl.index) ?? {};
      return {
        tpl,
        type: TaskType.ACHIEVEMENT,
        value: nVal,
        canGet: nVal >= tpl.cnt4Cpl,
        hasGet: nLog !== 0,
        look: false,
      };
    });
}

/** Of each chain the step whose turn it is: the first that isn't claimed, or else its last. */
export function currentSteps(steps: readonly Step[]): Step[] {
  const current = new Map<number, Step>();
  for (const step of steps) if (current.get(step.tpl.showType)?.hasGet ?? true) current.set(step.tpl.showType, step);
  return [...current.values()];
}

/** What a task gives, and what the later steps of its chain give. */
function rewardsFrom({ tpl, type }: Task): (typeof tpl.rwd)[] {
  const step = type === TaskType.ACHIEVEMENT && AchievementTpl.get(tpl.index);
  if (!step) return [tpl.rwd];
  const chain = AchievementTpl.where({ panelType: IN_WINDOW, showType: step.showType });
  return chain.slice(chain.indexOf(step)).map(({ rwd }) => rwd);
}

/** The place of the task that brings a player soonest to an item; -1 if none does any more. */
export function placeFor(itemId: number, tasks: readonly Task[]): number {
  const steps = tasks.map((task) =>
    task.hasGet ? -1 : rewardsFrom(task).findIndex((rwd) => rwd.some(({ dwBaseId }) => dwBaseId === itemId)),
  );
  return steps.indexOf(Math.min(...steps.filter((step) => step >= 0)));
}

const urgency = (task: Task) => (isDue(task) ? 0 : task.hasGet ? 2 : 1);

/** What can be claimed, what is still to be done, what is over. */
export const byUrgency = (a: Task, b: Task): number => urgency(a) - urgency(b) || a.tpl.index - b.tpl.index;
