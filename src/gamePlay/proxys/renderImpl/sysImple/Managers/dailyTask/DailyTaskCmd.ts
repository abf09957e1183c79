/** The commands of tasks and achievements. A claim has no answer of its own: the new state follows. */
export const DailyTaskCmd = {
  MSG_TASK_INFO: '9.6',
  CHANGE_TASK_INFO: '9.7',
  REQ_CPL_TASK: '9.11',
  TASK_INFO: '9.12',
  REQ_GET_LIVELESS: '9.13',
  REQ_CPL_ACH: '9.44',
  ACH_INFO: '9.45',
  REQ_ACH_LIVELESS: '9.46',
  /** The call after each `ACH_INFO`. */
  UPDATE_ACH_INFO: 'updateActInfo',
  MSG_CLAN_TASK: '31.73',
} as const;

/** The three lists of the window, and the two of the guild war. */
export const TaskType = { DAILY_TASK: 1, WEEK: 2, ACHIEVEMENT: 3, WAR_DAY: 4, WAR_SEASON: 5 } as const;

/** The stretch of time of a task or a chest, as tables and messages number it. */
export const TaskPeriod = { DAY: 0, WEEK: 1 } as const;
/** The daily tasks of the guild war are numbered like a third period. */
export const WAR_TASKS = 2;
