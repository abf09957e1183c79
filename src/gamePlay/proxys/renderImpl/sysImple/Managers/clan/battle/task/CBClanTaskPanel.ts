/*
 * Keeps the daily and the seasonal tasks of the guild war, shows them under two tabs and sends the
 * claims for them. Server messages replace today or season and then refresh, and the same two
 * fields feed both the lists and the red dots, so the dots work without the panel being drawn.
 * Claims change nothing locally: the new state comes back through the messages that initManager
 * listens to.
 */
import type { Touch } from '#engine';
import type { pbClanWarSyancSeasontask, stSyncDayTargetData } from '#game/kyr/netconnection/command';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { guildPK23UI } from '#ui/guildPK23UI';
import { SysRef } from '../../../../SysRef.ts';
import { hidePreviewBeside, showPreview } from '../../../dailyTask/chestPreview.ts';
import { DailyTaskCmd, TaskType, WAR_TASKS } from '../../../dailyTask/DailyTaskCmd.ts';
import type { TaskRwdBox } from '../../../dailyTask/TaskRwdBox.ts';
import { byUrgency, chestsOf, isDue, type Task, tasksOf } from '../../../dailyTask/taskRules.ts';
import { FunID } from '../../../funcOpen/FunID.ts';
import { GameAction } from '../../../Others/GameAction.ts';
import { RDBinder } from '../../../redDot/RDBinder.ts';
import { RDType } from '../../../redDot/RDType.ts';
import { ClanCmd } from '../../ClanCmd.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { seasonTasksOf } from './seasonRules.ts';

const Tab = { DAILY: 0, SEASON: 1 };
const Dot = {
  WAR: RDType.genType(FunID.CLAN_BATTLE, 0, 0),
  TASKS: RDType.genType(FunID.CLAN_BATTLE, 1, 0),
  DAILY: RDType.genType(FunID.CLAN_BATTLE, 1, 1),
  SEASON: RDType.genType(FunID.CLAN_BATTLE, 1, 2),
};
/**
 * Lets the season's tasks be listed with a count of 0 before the server has answered. It is a
 * shared object, so season is replaced as a whole and not written into.
 */
const NOTHING_YET: pbClanWarSyancSeasontask = { infos: [], log: 0 };

/** The tasks of the guild war: those of the day with their chests, and those of the season. */
export class CBClanTaskPanel extends WarRoom<guildPK23UI> {
  private today?: stSyncDayTargetData;
  private season = NOTHING_YET;

  constructor() {
    super(guildPK23UI);
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(DailyTaskCmd.TASK_INFO, ({ infos }) => {
      // one that leaves out the war begins its tasks anew, but keeps the points and their chests
      const kept = this.today && { ...this.today, infos: [], log: [] };
      // With nothing known yet, kept is undefined too, and the panel goes on without daily data.
      this.today = infos.find(({ tasktype }) => tasktype === WAR_TASKS) ?? kept;
      this.refresh();
    });
    // a name that is not told keeps its count
    this.listen(DailyTaskCmd.MSG_CLAN_TASK, ({ infos, log }) => {
      // If A stands at 3 and B at 5, and a message tells only A at 4, the result is A at 4 and B
      // at 5. The claim bits in log are taken from the message as they are, without merging.
      const untold = this.season.infos.filter((old) => infos.every(({ behavname }) => behavname !== old.behavname));
      this.season = { infos: [...infos, ...untold], log };
      this.refresh();
    });
    // Both can change whether the player takes part, on which the dots below depend.
    this.listen([UINotice.FUNC_CONDITION_INITED, ClanCmd.CLAN_UPDATED], this.refresh);
    const dots = [
      [Dot.DAILY, () => [...tasksOf(WAR_TASKS, this.today), ...chestsOf(WAR_TASKS, this.today)].some(isDue)],
      [Dot.SEASON, () => seasonTasksOf(this.season).some(isDue)],
    ] as const;
    // Read afresh at each check, since the guild may be joined or left while the dots are being
    // watched.
    const takesPart = () => MyClanData.CalnId !== 0 && SysRef.funcopenManager.sysAvailable(FunID.CLAN_BATTLE);
    for (const [type, check] of dots) {
      RDBinder.watch(this, type, () => takesPart() && check());
      // Each tab's dot also lights those above it, so a task that is due can be noticed from
      // outside the panel.
      RDBinder.lightAlso(type, Dot.TASKS, Dot.WAR, RDType.RIFT);
    }
  }

  // ---- what it shows ----

  openPanel(): void {
    this.openMe();
  }

  override initPanel(): void {
    const { tabType, imgTipDaily, imgTipSeason } = this.view;
    tabType.on('change', this, this.selectTab);
    RDBinder.bindRD(imgTipDaily, Dot.DAILY);
    RDBinder.bindRD(imgTipSeason, Dot.SEASON);
  }

  override preOpen(): void {
    this.view.tabType.selectedIndex = Tab.DAILY;
  }

  override afterClose(): void {
    SysRef.clanBattleManager.clearState();
  }

  /**
   * The season is asked for each time its tab is chosen; the redraw meanwhile uses what is already
   * known.
   */
  private selectTab(tab: number): void {
    if (tab === Tab.SEASON) SysRef.clanBattleManager.ask(CBOptType.ET_TASK);
    this.view.listTask.scrollTo(0);
    this.redraw();
  }

  override draw(): void {
    const { view, today } = this;
    const { boxProgress, listTask } = view;
    const isDaily = view.tabType.selectedIndex === Tab.DAILY;
    const chests = chestsOf(WAR_TASKS, today);
    const points = today?.point ?? 0;
    // A preview left open would belong to a chest as it was before this redraw.
    view.imgPreview.visible = false;
    boxProgress.visible = isDaily;
    // Without the bar the list moves up into its place; with it, the list starts one row gap below
    // the bar.
    listTask.top = boxProgress.top! + (isDaily ? boxProgress.height + listTask.spaceY : 0);
    listTask.array = (isDaily ? tasksOf(WAR_TASKS, today) : seasonTasksOf(this.season)).sort(byUrgency);
    view.listRwd.array = chests;
    view.labProRwd.text = points;
    // The last chest marks the full bar: if it needs 100 points, 60 fill it to 0.6 and 130 stop at
    // 1. Without chests the divisor is 1, which avoids a division by undefined.
    view.proRwd.value = Math.min(1, points / (chests.at(-1)?.tpl.liveless ?? 1));
  }

  renderSelectBox(chest: TaskRwdBox): void {
    showPreview(chest, this.view.imgPreview, this.view.listShowItem);
  }

  override mouse_click(touch: Touch): void {
    hidePreviewBeside(touch, this.view.imgPreview);
  }

  // ---- what it sends ----

  claimOrGo(task: Task): void {
    const { index, gameactionID } = task.tpl;
    // A task that is not due leads to where it can be worked on, so only due ones go on to a
    // claim. Seasonal and daily claims use different requests, each paired with the message that
    // carries its kind of state.
    if (!isDue(task)) GameAction.workFor(gameactionID, this);
    else if (task.type === TaskType.WAR_SEASON) {
      this.request(
        ClanBattleCmd.REQ_CLAN_WAN_OPT,
        { etype: CBOptType.ET_TASK_PRIZE, parm1: index },
        DailyTaskCmd.MSG_CLAN_TASK,
      );
    } else this.request(DailyTaskCmd.REQ_CPL_TASK, { theindex: index }, DailyTaskCmd.TASK_INFO);
  }

  /**
   * Sends the kind of task and no single chest, so the request does not say which chest was
   * tapped.
   */
  openChests(tasktype: number): void {
    this.request(DailyTaskCmd.REQ_GET_LIVELESS, { tasktype }, DailyTaskCmd.TASK_INFO);
  }
}
