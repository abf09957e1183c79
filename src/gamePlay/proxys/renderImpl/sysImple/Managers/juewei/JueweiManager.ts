/*
 * Keeps the server's record of the player's rank and derives from it the window, the red dots, the
 * entrance and the bonus of the heroes. A new record goes through takeInfo, which sets the bonus
 * and stores the data before changed refreshes the rest; news of achievements goes straight to
 * changed. Tasks are read afresh from the achievements each time, so both sources must have
 * arrived for the picture to be right. Taps only send requests, and the view moves on when the
 * server's next message comes.
 */
import type { Touch } from '#engine';
import { Button } from '#engine';
import type { pbPeerageSync } from '#game/kyr/netconnection/command';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { jueweiUI } from '#ui/jueweiUI';
import { SysRef } from '../../SysRef.ts';
import { riseRows } from '../attr/riseRows.ts';
import { CardTool } from '../card/CardTool.ts';
import { DailyTaskCmd } from '../dailyTask/DailyTaskCmd.ts';
import { AchievementTpl } from '../dailyTask/tpl/AchievementTpl.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { JueweiCmd, JueweiOper } from './JueweiCmd.ts';
import type { PeerageTask } from './JueweiTaskBox.ts';
import type { JueweiTpl } from './JueweiTpl.ts';
import { peerageBonus, peerageRow, peerageRows } from './jueweiRules.ts';

const TASKS_LEFT_TEXT = 87;
/**
 * Together with the list's gap this makes one step between ranks, the unit of the bar and of the
 * scrolling.
 */
const CELL_WIDTH = 109;
const BUBBLE_MARGINS = 50;

/** The player's rank among the peers: its tasks, its daily reward, and what it gives to all of his heroes. */
export class JueweiManager extends ManagerBase<jueweiUI> {
  /**
   * Empty until the first message; until then the level counts as 0 and both red dots stay off.
   */
  private data?: pbPeerageSync;
  /** The rank that was brought into the middle. Who looks at others meanwhile stays there. */
  private centred?: number;

  constructor() {
    super(jueweiUI, { atlas: 'juewei.json', funcId: FunID.JUEWEI, free: true });
  }

  override initManager(): void {
    this.listen(JueweiCmd.MSG_INFO, this.takeInfo);
    this.listen(DailyTaskCmd.UPDATE_ACH_INFO, this.changed);
    FuncOpenManager.bindGuideOtherCond(FunID.JUEWEI, () => !this.data?.dailyprize.includes(this.level));
    RDBinder.watch(this, RDType.JUEWEI_RWD, () => this.isDailyDue);
    RDBinder.watch(this, RDType.JUEWEI, () => this.isDailyDue || this.hasWork);
  }

  private takeInfo(data: pbPeerageSync): void {
    // Only the level is handed over, as peerageBonus reads nothing else of the record.
    CardTool.setOwned(peerageBonus, { simpleinfo: { peeragelevel: data.level } });
    this.data = data;
    this.changed();
  }

  /**
   * Also runs when only achievements change, since tasks decide the button, the entrance and the
   * dots.
   */
  private changed(): void {
    this.redraw();
    this.refreshEntrance();
    RDBinder.recheck(this);
  }

  // ---- what others ask ----

  /** Of a rank, or with `mine` of the player's own. */
  getName(level = 0, mine = false): string {
    return this.rowOf(level, mine)?.name ?? '';
  }

  getRes(level = 0, big = false, mine = false): string {
    return this.rowOf(level, mine)?.[big ? 'res' : 'showRes'] || '';
  }

  private rowOf(level: number, mine: boolean): JueweiTpl | undefined {
    // Before the record has come, even the player's own rank falls back to the given level.
    return peerageRow(mine && this.data ? this.data.level : level);
  }

  // ---- how things stand ----

  private get level(): number {
    return this.data?.level ?? 0;
  }

  private get next(): JueweiTpl | undefined {
    return peerageRow(this.level + 1);
  }

  /** Those for the next rank; at the top the last ones. */
  private get tasks(): PeerageTask[] {
    // An index without an achievement row is dropped, so the counts below cover only tasks that
    // exist.
    return ((this.next ?? peerageRow(this.level))?.task ?? []).flatMap((index) => {
      const tpl = AchievementTpl.peek(index);
      const { nVal, nLog } = SysRef.dailyTaskManager.getAchInfo(index);
      // canGet stays true after the reward is taken, as it only compares progress; hasGet tells
      // the two apart.
      return tpl ? { tpl, val: nVal, canGet: nVal >= tpl.cnt4Cpl, hasGet: nLog !== 0 } : [];
    });
  }

  private get isDailyDue(): boolean {
    // A missing record counts as claimed, so that no dot shows too early.
    const isClaimed = this.data?.dailyprize.includes(this.level) ?? true;
    return !isClaimed && SysRef.funcopenManager.sysAvailable(FunID.JUEWEI);
  }

  private get hasWork(): boolean {
    if (!this.data || !this.next) return false;
    const { tasks } = this;
    // Either a reward waits, or all tasks are fulfilled and the rise itself is due. With one task
    // claimed and another short of its goal, neither holds.
    return tasks.some(({ canGet, hasGet }) => canGet && !hasGet) || tasks.every(({ canGet }) => canGet);
  }

  // ---- what it shows ----

  private refreshEntrance(): void {
    const tasks = this.data ? this.tasks : [];
    // The first unclaimed task, or the first of all when each is claimed. Without tasks the
    // entrance is left as it was.
    const task = tasks.find(({ hasGet }) => !hasGet) ?? tasks[0];
    const badges = { res: this.getRes(0, true, true), showRes: this.getRes(0, false, true) };
    if (task) SysRef.actEntranceManager.refreshJuewei(badges, task);
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipRwd, RDType.JUEWEI_RWD);
    view.btnDaily.on('tap', this, this.reqGet);
    for (const control of [view.btnUp, view.boxTitle]) control.on('tap', this, this.reqUp);
  }

  override afterOpen(): void {
    this.view.imgBubble.visible = false;
  }

  override draw(): void {
    const { view, level, next, tasks, data } = this;
    // Needs a table row for the present level, 0 included.
    const row = peerageRow(level)!;
    const claimed = tasks.filter(({ hasGet }) => hasGet).length;
    view.imgBadge.resID = row.res || '';
    view.labName.text = row.name;
    view.listAttr.array = riseRows(row.attrArr, next?.attrArr ?? '最高爵位');
    view.btnDaily.skin = getFullResUrl(
      'uiClip',
      'juewei',
      data?.dailyprize.includes(level) ? 'sbtn_ylq.png' : 'sbtn_mrjl.png',
    );
    view.listDaily.array = row.dailyRwd;
    view.imgBubble.width = view.listDaily.width + BUBBLE_MARGINS;
    view.listTask.array = tasks;
    // Being fulfilled isn't enough: each reward must have been claimed. An empty task list passes,
    // as 0 equals 0.
    view.btnUp.visible = next !== undefined && claimed === tasks.length;
    view.labHint.visible = !view.btnUp.visible;
    view.labHint.text = next ? `领取全部任务奖励后可晋升为${next.name}` : '已是最高爵位';
    // The test for tasks avoids a division by zero.
    this.drawLevels(next && tasks.length ? claimed / tasks.length : 0);
  }

  /** `done` is the share of the way to the next rank. */
  private drawLevels(done: number): void {
    const { view, level, next } = this;
    // Rank 0 counts as reached from the start; the others are read from the bits of gradeprize by
    // their level.
    const levels = peerageRows().map((tpl) => ({
      tpl,
      got: tpl.level === 0 || BitTools.getBit(this.data?.gradeprize ?? 0, tpl.level) === 1,
    }));
    const step = CELL_WIDTH + view.listLevels.spaceX;
    const steps = next ? level + 1 : level;
    view.listLevels.array = levels;
    // The groove runs from the first cell to the last, one step fewer than there are cells.
    view.imgGroove.width = (levels.length - 1) * step;
    view.barLevels.width = steps * step;
    // At level 3 with one of four tasks claimed, the bar is 4 steps wide and filled to 3.25 / 4,
    // so it ends a quarter of the way to rank 4.
    view.barLevels.value = (level + done) / steps;
    // A redraw at the same rank must not pull the list from where the player has scrolled it.
    if (this.centred === level) return;
    this.centred = level;
    // Aims at the first rank not yet reached, or at the present one when none is left.
    const ahead = levels.findIndex(({ got }) => !got);
    const middle = (ahead < 0 ? level : ahead) * step + CELL_WIDTH / 2;
    // With a gap of 11 a step is 120, so cell 4 has its middle at 534.5; a panel 600 wide then
    // scrolls to 234.5.
    view.pLevels.horizontal.value = middle - view.pLevels.width / 2;
  }

  override afterClose(): void {
    // Forgotten on closing, so that the next opening centres again.
    this.centred = undefined;
  }

  override mouse_click({ target }: Touch): void {
    // Buttons are spared, or the tap that opens the bubble could hide it again.
    if (!(target instanceof Button)) this.view.imgBubble.visible = false;
  }

  // ---- what it sends ----

  claimOrGo({ tpl, canGet }: PeerageTask): void {
    if (canGet) this.request(DailyTaskCmd.REQ_CPL_ACH, { nIndex: tpl.index }, DailyTaskCmd.ACH_INFO);
    else GameAction.workFor(tpl.gameactionID, this);
  }

  private reqUp(): void {
    // Checked here as well, because boxTitle takes taps even while btnUp is hidden.
    if (this.tasks.some(({ hasGet }) => !hasGet)) SendMsgTools.msgByID(TASKS_LEFT_TEXT);
    else this.request(JueweiCmd.REQ_OPER, { eType: JueweiOper.RANK_UP });
  }

  private reqGet(): void {
    const { view } = this;
    // Once claimed, the same button shows what the daily reward holds instead of asking again.
    if (this.data?.dailyprize.includes(this.level)) view.imgBubble.visible = view.listDaily.array.length > 0;
    else this.request(JueweiCmd.REQ_OPER, { eType: JueweiOper.DAILY_REWARD });
  }
}
