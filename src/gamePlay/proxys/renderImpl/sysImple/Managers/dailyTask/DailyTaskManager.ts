import type { Control, Touch } from '#engine';
import type {
  D_A_stDBInfo,
  stSyncAchievementData,
  stSyncDayTargetData,
  stSyncDayTargetDataFull,
} from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AdPos } from '#pf/AdPos';
import { PfApi } from '#pf/PfApi';
import { dailyTaskUI } from '#ui/dailyTaskUI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { isMeant } from '../../isMeant.ts';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { hidePreviewBeside, showPreview } from './chestPreview.ts';
import { DailyTaskCmd, TaskPeriod, TaskType } from './DailyTaskCmd.ts';
import { TaskNotices } from './TaskNotices.ts';
import type { TaskRwdBox } from './TaskRwdBox.ts';
import {
  ACHI_LEV,
  byUrgency,
  chestsOf,
  currentSteps,
  DOUBLES_A_DAY,
  gives,
  isDue,
  placeFor,
  type Step,
  stepsOf,
  type Task,
  tasksOf,
} from './taskRules.ts';

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    [DailyTaskCmd.UPDATE_ACH_INFO]: undefined;
  }
}

/** The tabs of the two periods have their numbers; this one follows. */
const ACHIEVEMENTS_TAB = 2;
const TAB_OF: Record<number, number> = {
  [TaskType.DAILY_TASK]: TaskPeriod.DAY,
  [TaskType.WEEK]: TaskPeriod.WEEK,
  [TaskType.ACHIEVEMENT]: ACHIEVEMENTS_TAB,
};
const PERIODS = [
  { picture: 'img_daily.png', note: '注：日常任务将在每日0点刷新。' },
  { picture: 'img_week.png', note: '注：周常任务将在每周一0点刷新。' },
];
/** The chain about paying. */
const RECHARGE_CHAIN = 48;

const isOpen = (funcId: number) => SysRef.funcopenManager.sysAvailable(funcId);

/** The tasks of the day and the week with their chests, and the achievements. The server keeps all progress. */
export class DailyTaskManager extends ManagerBase<dailyTaskUI> {
  /** By `TaskPeriod`, and by achievement. Each is unknown until the server has told it. */
  private periods?: ReadonlyMap<number, stSyncDayTargetData>;
  private achievements?: ReadonlyMap<number, D_A_stDBInfo>;
  private doublesUsed = 0;
  /** For which a video was watched last, until the server has told of the tasks again. */
  private watchedFor?: number;
  /** The player has just entered, and the server is yet to tell of the tasks. */
  private hasEntered = false;
  private tab: number = TaskPeriod.DAY;
  /** Gives the place of what the player has come for; -1 if it isn't there. */
  private seek?: (tasks: readonly Task[]) => number;
  private readonly notices = new TaskNotices(({ type, tpl }) =>
    this.openOn(TAB_OF[type]!, (tasks) =>
      tasks.findIndex((task) => task.type === type && task.tpl.index === tpl.index),
    ),
  );

  constructor() {
    super(dailyTaskUI, { funcId: FunID.DAILY_TASK, free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(DailyTaskCmd.TASK_INFO, this.takeTasks);
    this.listen(DailyTaskCmd.ACH_INFO, this.takeAchievements);
    this.listen(Session.OFF_LINE, () => this.notices.clear());
    this.listen(Session.ENTERED, () => {
      this.hasEntered = true;
    });
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.FUNC_CONDITION_INITED], this.changed);
    const dots = [
      [RDType.DAILY_TASK_TAB_1, () => this.isAnyDue(TaskPeriod.DAY)],
      [RDType.DAILY_TASK_TAB_3, () => this.isAnyDue(TaskPeriod.WEEK)],
      [RDType.DAILY_TASK_TAB_2, () => MyLogicData.getLevel() >= ACHI_LEV && this.shownSteps().some(isDue)],
    ] as const;
    for (const [type, check] of dots) {
      RDBinder.watch(this, type, () => isOpen(FunID.DAILY_TASK) && check());
      RDBinder.lightAlso(type, RDType.DAILY_TASK);
    }
  }

  private takeTasks({ infos, ggtimeused }: stSyncDayTargetDataFull): void {
    const all = () => Object.values(TaskPeriod).flatMap((period) => this.tasksOf(period));
    const before = this.periods && all();
    this.periods = new Map(infos.map((record) => [record.tasktype, record]));
    this.doublesUsed = ggtimeused;
    if (before) this.announce(before, all());
    this.changed();
    const { watchedFor, hasEntered } = this;
    this.watchedFor = undefined;
    this.hasEntered = false;
    // many a host lets the line break meanwhile, and the server knows nothing of it, maybe since yesterday
    if (hasEntered && all().some(({ tpl, look }) => tpl.index === watchedFor && !look)) this.claimDouble(watchedFor!);
  }

  private takeAchievements({ infos }: stSyncAchievementData): void {
    const before = this.achievements;
    this.achievements = new Map([...(before ?? []), ...infos.map((record) => [record.nIndex, record] as const)]);
    if (before) this.announce(stepsOf(before), stepsOf(this.achievements));
    this.sendCall(DailyTaskCmd.UPDATE_ACH_INFO);
    this.changed();
  }

  /** Both lists hold the same tasks in the same order. */
  private announce(before: readonly Task[], now: readonly Task[]): void {
    if (this.isOpen || !isOpen(FunID.DAILY_TASK)) return;
    // midnight has taken back what they would tell of
    if (now.some((task, i) => !task.canGet && before[i]!.canGet)) this.notices.clear();
    const hasTab = ({ type }: Task) => type !== TaskType.ACHIEVEMENT || MyLogicData.getLevel() >= ACHI_LEV;
    this.notices.add(now.filter((task, i) => task.canGet && !before[i]!.canGet && hasTab(task)));
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  // ---- what it knows ----

  getAchInfo(nIndex: number): Pick<D_A_stDBInfo, 'nIndex' | 'nVal' | 'nLog'> {
    return this.achievements?.get(nIndex) ?? { nIndex, nVal: 0, nLog: 0 };
  }

  /** How many rewards can still be doubled today. */
  get leftCnt(): number {
    return this.getGpV(DOUBLES_A_DAY) - this.doublesUsed;
  }

  canDouble({ type, hasGet, look }: Task): boolean {
    return type === TaskType.DAILY_TASK && hasGet && !look && PfApi.getMe().supportAd && this.leftCnt > 0;
  }

  private tasksOf(period: number): Task[] {
    return tasksOf(period, this.periods?.get(period));
  }

  private isAnyDue(period: number): boolean {
    return [...this.tasksOf(period), ...chestsOf(period, this.periods?.get(period))].some(isDue);
  }

  private get steps(): Step[] {
    return currentSteps(stepsOf(this.achievements ?? new Map()));
  }

  private shownSteps(): Step[] {
    return this.steps.filter(
      ({ tpl }) => (!tpl.funID || isOpen(tpl.funID)) && (tpl.showType !== RECHARGE_CHAIN || PfApi.getMe().canPay()),
    );
  }

  /** Why whoever looks for an item among the achievements would come in vain, if he would. */
  whyMissing(itemId: number): string {
    if (placeFor(itemId, this.shownSteps()) >= 0) return '';
    const later = this.steps[placeFor(itemId, this.steps)];
    return later ? SysRef.funcopenManager.sysAvailable(later.tpl.funID, false, true) : '已领取';
  }

  // ---- what it shows ----

  private listed(tab: number): Task[] {
    return tab === ACHIEVEMENTS_TAB ? this.shownSteps() : this.tasksOf(tab);
  }

  /** Opens on a tab: 0 daily, 1 weekly, 2 achievements; for whoever comes for an item, where that is to be had. */
  openByType(tab: number, itemId = 0): void {
    this.openOn(tab, (tasks) => placeFor(itemId, tasks));
  }

  private openOn(tab: number, seek: typeof this.seek): void {
    this.seek = seek;
    if (this.openMe()) this.selectTab(tab);
  }

  /** For whoever comes for an item: on the tab that gives it, or else on the daily one. */
  openFor(itemId = 0): void {
    const tab = [TaskPeriod.DAY, TaskPeriod.WEEK].find((period) => gives(period, itemId));
    this.openByType(tab ?? TaskPeriod.DAY, itemId);
  }

  /** Just where he was, unless he has completed something: then he sees first what he can claim for it. */
  override wayBack(): () => void {
    const { tab } = this;
    const open = () => this.openByType(tab);
    const countDue = () => this.listed(tab).filter(isDue).length;
    const [before, goBack] = [countDue(), super.wayBack(open)];
    return () => (countDue() > before ? open() : goBack());
  }

  override initPanel(): void {
    const { tabType, imgTipDaily, imgTipWeek, imgTipAch } = this.view;
    tabType.on('change', this, this.selectTab);
    RDBinder.bindRD(imgTipDaily, RDType.DAILY_TASK_TAB_1);
    RDBinder.bindRD(imgTipAch, RDType.DAILY_TASK_TAB_2);
    RDBinder.bindRD(imgTipWeek, RDType.DAILY_TASK_TAB_3);
  }

  private selectTab(tab: number): void {
    if (tab === this.tab) return;
    if (tab === ACHIEVEMENTS_TAB && MyLogicData.getLevel() < ACHI_LEV) SendMsgTools.message(`成就${ACHI_LEV}级开启`);
    else this.tab = tab;
    if (!this.isOpen) return;
    this.draw();
    this.showBest();
  }

  /** From the top, or from the task for which the player has come. */
  private showBest(): void {
    const { boxPreview, listTask, listAch } = this.view;
    boxPreview.visible = false;
    for (const list of [listTask, listAch]) list.scrollTo(this.seek?.(list.array) ?? 0);
  }

  override afterOpen(): void {
    this.notices.clear();
    this.showBest();
  }

  override afterClose(): void {
    this.tab = TaskPeriod.DAY;
    this.seek = undefined;
  }

  override givenUp(): void {
    this.afterClose();
  }

  override draw(): void {
    const { view, tab } = this;
    const period = PERIODS[tab];
    view.tabType.selectedIndex = tab;
    (view.tabType.items[ACHIEVEMENTS_TAB] as Control).gray = MyLogicData.getLevel() < ACHI_LEV;
    view.boxTasks.visible = period !== undefined;
    view.boxAch.visible = !period;
    view.labTip.text = period?.note ?? '';
    const tasks = this.listed(tab).sort(byUrgency);
    view.listTask.array = period ? tasks : [];
    view.listAch.array = period ? [] : tasks;
    const record = this.periods?.get(tab);
    const chests = period ? chestsOf(tab, record) : [];
    view.listRwd.array = chests;
    if (!period) return;
    const points = record?.point ?? 0;
    view.imgRes.skin = getFullResUrl('uiACBase', period.picture);
    view.labProRwd.text = points;
    view.proRwd.value = Math.min(1, points / (chests.at(-1)?.tpl.liveless ?? 1));
  }

  /** Shows what is in a chest, at the chest. */
  renderSelectBox(chest: TaskRwdBox): void {
    showPreview(chest, this.view.boxPreview, this.view.listPreview);
  }

  override mouse_click(touch: Touch): void {
    hidePreviewBeside(touch, this.view.boxPreview);
  }

  // ---- what it sends ----

  claimOrGo(task: Task): void {
    const { index, gameactionID } = task.tpl;
    if (!isDue(task)) GameAction.workFor(gameactionID, this);
    else if (task.type === TaskType.ACHIEVEMENT) {
      this.request(DailyTaskCmd.REQ_CPL_ACH, { nIndex: index }, DailyTaskCmd.ACH_INFO);
    } else this.request(DailyTaskCmd.REQ_CPL_TASK, { theindex: index }, DailyTaskCmd.TASK_INFO);
  }

  double(task: Task): void {
    // the one that is on its way may have been the day's last
    if (!this.canDouble(task) || this.isOnItsWay(DailyTaskCmd.REQ_CPL_TASK, { useggtime: true })) return;
    if (!isMeant('chosen')) return;
    SysRef.adManager.show(AdPos.DAILY_TASK, '每日任务双倍', () => this.claimDouble(task.tpl.index));
  }

  private claimDouble(theindex: number): void {
    this.watchedFor = theindex;
    this.request(DailyTaskCmd.REQ_CPL_TASK, { useggtime: true, theindex }, DailyTaskCmd.TASK_INFO);
  }

  /** All of a period that its points open. */
  openChests(tasktype: number): void {
    this.view.boxPreview.visible = false;
    this.request(DailyTaskCmd.REQ_GET_LIVELESS, { tasktype }, DailyTaskCmd.TASK_INFO);
  }
}
