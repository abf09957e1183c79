import { DailyTaskCmd, TaskPeriod, TaskType } from '#features/dailyTask/DailyTaskCmd';
import {
  ACHI_LEV,
  chestsOf,
  currentSteps,
  DOUBLES_A_DAY,
  isDue,
  stepsOf,
  taskRows,
} from '#features/dailyTask/taskRules';
import { AchievementTpl } from '#features/dailyTask/tpl/AchievementTpl';
import { DailyTaskTpl } from '#features/dailyTask/tpl/DailyTaskTpl';
import type { Standing } from '#features/funcOpen/conditions';
import { ASKED } from '#features/funcOpen/conditions';
import {
  DAILY,
  type DeedName,
  did,
  type Feature,
  FunID,
  type Goods,
  isOpen,
  kept,
  need,
  needOpen,
  type Player,
  parameter,
  reward,
  standingOf,
  table,
  tally,
  WEEKLY,
} from './kit/index.ts';
import { levelOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** Its reward was claimed. `of` is its `TaskType`. */
    finishedTask: Plain;
    /** `count` points, for the chests of the period `of`. */
    earnedActiveness: Plain;
  }
}

declare module './Feature.ts' {
  interface Feature {
    /** Whether it has set the player this achievement, one of those that stand outside the window of tasks. */
    setsTask?(player: Player, index: number): boolean;
  }
}

const Code = { NOT_YET: 1, CLAIMED: 2, NO_DOUBLES: 3 };
/** What the fields of the messages hold. */
const MOST = 2 ** 31 - 1;

const tasks = table(DailyTaskTpl);
export const achievements = table(AchievementTpl, { counts: '#计数|s' });

/** `undoubled` is what could still be doubled as the day before ended. */
const fresh = () => ({
  point: 0,
  prize: 0,
  log: [] as number[],
  gglog: [] as number[],
  undoubled: [] as number[],
});
type Sheet = ReturnType<typeof fresh>;
const undoubledOf = ({ log, gglog }: Sheet) =>
  gglog.length < parameter(DOUBLES_A_DAY) ? log.filter((index) => !gglog.includes(index)) : [];
/** The place of the guild war's daily tasks, behind those by `TaskPeriod`. */
const WAR = 2;
const PERIODS = [
  {
    sheetOf: kept('dailyTask.today', fresh, DAILY, (last) => ({ undoubled: undoubledOf(last) })),
    when: 'today',
    type: TaskType.DAILY_TASK,
  },
  { sheetOf: kept('dailyTask.week', fresh, WEEKLY), when: 'thisWeek', type: TaskType.WEEK },
  { sheetOf: kept('dailyTask.war', fresh, DAILY), when: 'today', type: TaskType.WAR_DAY },
] as const;
/** `best` is the highest that each standing has been. */
const honoursOf = kept('dailyTask', () => ({ claimed: [] as number[], best: {} as Record<string, number> }));

export const claimedAchievements = (player: Player): number[] => honoursOf(player).claimed;

/** Who has done something since he was last told, and what he was told then. */
const busy = new WeakSet<Player>();
const told = new WeakMap<Player, { tasks: string; steps: Map<number, string> }>();

/** Of a deed such as "summoned", or of one kind of it, "paid_1". */
function countOf(player: Player, what: string, when: Parameters<typeof tally>[2]): number {
  const [name, of = 0] = what.split('_');
  return Math.min(MOST, tally(player, name as DeedName, when, Number(of)));
}

/** How far somebody is with what an achievement counts. */
function reachedOf(player: Player, { counts }: { counts: string }): number {
  if (!(counts in ASKED)) return countOf(player, counts, 'ever');
  const { best } = honoursOf(player);
  best[counts] = Math.min(MOST, Math.max(best[counts] ?? 0, standingOf(player, counts as Standing)));
  return best[counts];
}

function stepRecords(player: Player) {
  const { claimed } = honoursOf(player);
  const values = new Map<string, number>();
  return achievements.all.map((row) => {
    if (!values.has(row.counts)) values.set(row.counts, reachedOf(player, row));
    return {
      nIndex: row.index,
      nVal: Math.min(row.cnt4Cpl, values.get(row.counts)!),
      nLog: Number(claimed.includes(row.index)),
    };
  });
}

function taskRecords(player: Player) {
  const infos = PERIODS.map(({ sheetOf, when }, tasktype) => ({
    ...sheetOf(player),
    tasktype,
    infos: taskRows(tasktype).map(({ type, cnt4Cpl }) => ({
      actname: type,
      nVal: Math.min(cnt4Cpl, countOf(player, type, when)),
    })),
  }));
  return { infos, ggtimeused: infos[TaskPeriod.DAY]!.gglog.length };
}

/** Tells what the player doesn't know yet. */
function tell(player: Player): void {
  busy.delete(player);
  const before = told.get(player);
  const sheets = taskRecords(player);
  const steps = stepRecords(player);
  const now = {
    tasks: JSON.stringify(sheets),
    steps: new Map(steps.map(({ nIndex, nVal, nLog }) => [nIndex, `${nVal} ${nLog}`])),
  };
  told.set(player, now);
  if (now.tasks !== before?.tasks) player.send(DailyTaskCmd.TASK_INFO, sheets);
  const infos = steps.filter(({ nIndex }) => now.steps.get(nIndex) !== before?.steps.get(nIndex));
  if (infos.length) player.send(DailyTaskCmd.ACH_INFO, { infos });
}

function tellIfBusy(player: Player): void {
  if (busy.has(player)) tell(player);
}

const isFinished = (player: Player, { type, cnt4Cpl }: DailyTaskTpl, when: Parameters<typeof tally>[2]) =>
  countOf(player, type, when) >= cnt4Cpl;

function claimTask(player: Player, { index, panelType, liveless, rwd }: DailyTaskTpl): Goods {
  const { sheetOf, type } = PERIODS[panelType]!;
  const sheet = sheetOf(player);
  sheet.log.push(index);
  sheet.point += liveless;
  did(player, 'finishedTask', { of: type });
  did(player, 'earnedActiveness', { of: panelType, count: liveless });
  return rwd;
}

function openChests(player: Player, period: number): Goods[] {
  const sheet = need(PERIODS[period]).sheetOf(player);
  const due = chestsOf(period, sheet).filter(isDue);
  for (const { bit } of due) sheet.prize |= bit;
  return due.map(({ tpl }) => tpl.rwd);
}

/** As he would have done himself: it counts for whatever goes by his tasks. */
function claimAll(player: Player, funcId: number, period: number): Goods {
  if (!isOpen(player, funcId)) return [];
  const { sheetOf, when } = PERIODS[period]!;
  const { log } = sheetOf(player);
  const left = taskRows(period).filter((task) => !log.includes(task.index) && isFinished(player, task, when));
  return [left.map((task) => claimTask(player, task)), openChests(player, period)];
}

function claim(player: Player, index: number, doubled: boolean): void {
  const task = need(tasks.get(index));
  const { sheetOf, when, type } = need(PERIODS[task.panelType]);
  need(taskRows(task.panelType).some((row) => row.index === index));
  const sheet = sheetOf(player);
  if (doubled && !sheet.log.includes(index) && sheet.undoubled.includes(index)) {
    // a video counts for the day on which it began
    sheet.undoubled = [];
    reward(player, task.rwd);
  } else if (doubled) {
    need(type === TaskType.DAILY_TASK && sheet.log.includes(index), Code.NOT_YET);
    need(!sheet.gglog.includes(index), Code.CLAIMED);
    need(sheet.gglog.length < parameter(DOUBLES_A_DAY), Code.NO_DOUBLES);
    sheet.gglog.push(index);
    reward(player, task.rwd);
  } else {
    need(!sheet.log.includes(index), Code.CLAIMED);
    need(isFinished(player, task, when), Code.NOT_YET);
    reward(player, claimTask(player, task));
  }
}

/** An achievement that is reached, and is the next of its chain or was set by a feature. */
function dueAchievement(player: Player, index: number): AchievementTpl | undefined {
  if (player.game.features.having('setsTask').some(({ setsTask }) => setsTask(player, index))) {
    const row = achievements.row(index);
    return reachedOf(player, row) >= row.cnt4Cpl ? row : undefined;
  }
  const steps = stepsOf(new Map(stepRecords(player).map((record) => [record.nIndex, record])));
  const step = currentSteps(steps).find(({ tpl }) => tpl.index === index);
  return levelOf(player) >= ACHI_LEV && step?.canGet ? step.tpl : undefined;
}

/** Tasks, their chests and achievements: rows that count what other features say was done. */
export const dailyTask: Feature = {
  funcId: FunID.DAILY_TASK,
  enter(player) {
    told.delete(player);
    tell(player);
  },
  anyDeed: (player) => void busy.add(player),
  // the first deed of each day, after all has begun anew
  deeds: { cameIn: tell },
  afterwards: tellIfBusy,
  unclaimed: [
    { name: '日常任务', period: DAILY, goods: (player) => claimAll(player, FunID.DAILY_TASK, TaskPeriod.DAY) },
    { name: '周常任务', period: WEEKLY, goods: (player) => claimAll(player, FunID.DAILY_TASK, TaskPeriod.WEEK) },
    { name: '公会战日常', period: DAILY, goods: (player) => claimAll(player, FunID.CLAN_BATTLE, WAR) },
  ],

  requests: {
    [DailyTaskCmd.REQ_CPL_TASK](player, { theindex, useggtime }) {
      claim(player, theindex, useggtime);
      tell(player);
    },

    [DailyTaskCmd.REQ_GET_LIVELESS](player, { tasktype }) {
      const prizes = openChests(player, tasktype);
      need(prizes.length, Code.NOT_YET);
      reward(player, prizes);
      tell(player);
    },

    [DailyTaskCmd.REQ_CPL_ACH](player, { nIndex }) {
      const { claimed } = honoursOf(player);
      need(!claimed.includes(nIndex), Code.CLAIMED);
      const tpl = need(dueAchievement(player, nIndex), Code.NOT_YET);
      needOpen(player, tpl.funID, Code.NOT_YET);
      claimed.push(nIndex);
      reward(player, tpl.rwd);
      did(player, 'finishedTask', { of: TaskType.ACHIEVEMENT });
      tell(player);
    },
  },

  /** A chest of each period waits for him. */
  veteran(player) {
    for (const [period, { sheetOf }] of PERIODS.entries()) sheetOf(player).point = chestsOf(period)[0]!.tpl.liveless;
  },
};
