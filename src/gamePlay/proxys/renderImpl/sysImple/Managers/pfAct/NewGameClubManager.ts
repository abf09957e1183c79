/*
 * Gathers the club figures that the host reports and turns them, with the claims kept by
 * PfActManager, into goals that are built anew at each reading. Opening the window asks for
 * permission, then for the figures; takeFigures stores them and refreshTabState sets the dots and
 * repaints. New claims from the server enter at refreshTabState too, so both sources end in the
 * same picture. Likes are the exception: their total lives in the saved data, because the host
 * knows only those of the day.
 */
import { clock } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import type { ClubData, ClubDoor } from '#pf/PfApi';
import { PfApi } from '#pf/PfApi';
import { youxiquan1UI } from '#ui/youxiquan1UI';
import { Logger } from '#vesk/tools/log/Logger';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import type { ClubGoal } from './ClubGoal.ts';
import { isDue, showClaim } from './ClubGoal.ts';
import type { Likes } from './clubRules.ts';
import { ClubFigure, DATA_TYPE_LIST, DAYS_APART, dayOfRound, FIGURE_OF_TASK, ROUND, withLikes } from './clubRules.ts';
import { PfButton, PfRow } from './PfActCmd.ts';
import { pfRow } from './PfActManager.ts';

const DOT = genType(FunID.GAME_CLUB, 0);
const Dot = { NEWCOMER: DOT + 1, DAYS: DOT + 2, TASKS: DOT + 3 };

const keptLikes = () => LoginInfo.savedData.getSaveData(SaveDataEnum.GAME_CLUB_LIKE_COUNT) as Likes | null;

/**
 * Without a goal of its own a row is measured by its maxVal; the day rewards pass theirs, since it
 * follows from their place in the round.
 */
function goalOf(id: number, value: number, goal?: number): ClubGoal {
  const tpl = pfRow(id);
  return { tpl, value, goal: goal ?? tpl.maxVal, isClaimed: SysRef.pfActManager.rwdGot(tpl) };
}

/** The rewards for taking part in the game's club on the host, which tells what the player has done there. */
export class NewGameClubManager extends ManagerBase<youxiquan1UI> {
  private readonly figures = new Map<number, number>();
  private door?: ClubDoor;
  /** The club calls until it has been looked at. */
  private isNew = true;
  private hasCleared = false;

  constructor() {
    super(youxiquan1UI, { atlas: 'pfAct.json', free: true });
  }

  override initManager(): void {
    this.listen(Session.NEW_DAY, () => {
      // Only the figures of the day are dropped. The count of days is not in DATA_TYPE_LIST and
      // stays until the next reply.
      for (const type of DATA_TYPE_LIST) this.figures.delete(type);
    });
    // the day of the server is told after the entry
    this.listen([UINotice.FUNC_CONDITION_INITED, Session.NEW_DAY], this.offer);
  }

  getGameClubVlaue(type: number): number {
    return this.figures.get(type) ?? 0;
  }

  /**
   * Runs at the entry and again on each new day, so a club that opens on a later server day
   * appears without a new login. An undefined clubReqOpenDay becomes NaN, which fails the
   * comparison, and nothing is offered.
   */
  private offer(): void {
    const isOffered =
      LaunchConfig.isSet('showClub') && Number(LaunchConfig.args.clubReqOpenDay) <= MyLogicData.data!.openSrvDay;
    // Made at most once, however often this runs, and only when the club is offered; the other
    // methods must allow for its absence.
    if (isOffered) this.door ??= PfApi.getMe().createClubDoor();
    SysRef.actEntranceManager.setBtnState(PfButton.GAME_CLUB, isOffered, this);
    RDBinder.sendTip(this, DOT, isOffered);
    this.isNew = true;
  }

  private get day(): number {
    return dayOfRound(this.getGameClubVlaue(ClubFigure.DAYS));
  }

  /**
   * Measured by the saved total of likes, not by the day's figure in the map; nothing saved counts
   * as 0.
   */
  private get newcomer(): ClubGoal {
    return goalOf(PfRow.CLUB_NEWCOMER, keptLikes()?.likeCount ?? 0);
  }

  /**
   * The goals are days 3, 6, 9, 12 and 15 of the round. On the 22nd day in all, day is 7, so the
   * first two are reached.
   */
  private get days(): ClubGoal[] {
    return PfRow.CLUB_DAYS.map((id, i) => goalOf(id, this.day, DAYS_APART * (i + 1)));
  }

  private get tasks(): ClubGoal[] {
    return PfRow.CLUB_TASKS.map((id) => goalOf(id, this.getGameClubVlaue(FIGURE_OF_TASK[pfRow(id).index]!)));
  }

  // ---- what the host says ----

  private queryGameClubData(again?: 'again'): void {
    // The dots and the window are refreshed even when the query fails, from the figures already
    // held.
    PfApi.getMe().updateGameClubData(DATA_TYPE_LIST, again, (ok, result) => {
      if (ok && result) this.takeFigures(result);
      if (ok && again) this.view.btnReauthorize.visible = false;
      this.refreshTabState();
    });
  }

  private takeFigures({ dataList = [], isSuccess, signInDays = 0 }: ClubData): void {
    for (const { dataType, value } of dataList) if (dataType) this.figures.set(dataType.type, value);
    // A failed sign-in query counts as 0 days, so no day reward becomes due by it.
    this.figures.set(ClubFigure.DAYS, isSuccess ? signInDays : 0);
    // Must follow the loop above, which stores the likes it reads. With 10 kept, 2 of them from
    // today, a report of 3 makes 11; the same report again adds nothing.
    const data = withLikes(keptLikes(), MyLogicData.data!.openSrvDay, this.getGameClubVlaue(ClubFigure.LIKES));
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.GAME_CLUB_LIKE_COUNT, data }]);

    const { days } = this;
    // A new round begins, say, at 16 days, which is day 1 again. The first goal is day 3, so a
    // reward claimed by now belongs to the round before and its claim has to be cleared. The first
    // round is left out because its day 1 has no more than 15 days behind it.
    if (signInDays <= ROUND || this.day !== 1 || this.hasCleared || !days.some(({ isClaimed }) => isClaimed)) return;
    // Set before the request, so that further replies on the same day don't send it again.
    this.hasCleared = true;
    SysRef.pfActManager.clearPrize(days.map(({ tpl }) => tpl.index));
  }

  // ---- what it shows ----

  refreshTabState(): void {
    // Claims can arrive before the window has been built; then neither dots nor window are
    // touched.
    if (!this._uiInited) return;
    const due = {
      [Dot.NEWCOMER]: isDue(this.newcomer),
      [Dot.DAYS]: this.days.some(isDue),
      [Dot.TASKS]: this.tasks.some(isDue),
    };
    for (const [type, isOn] of Object.entries(due)) RDBinder.sendTip(this, Number(type), isOn);
    // The dot of the entrance stays on while the club has not been looked at, even with nothing to
    // claim.
    RDBinder.sendTip(this, DOT, this.isNew || Object.values(due).includes(true));
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipsMengXin, Dot.NEWCOMER);
    RDBinder.bindRD(view.imgTipsSignIn, Dot.DAYS);
    RDBinder.bindRD(view.imgTipsTask, Dot.TASKS);
    view.listMengXinRwd.array = this.newcomer.tpl.rwd;
    view.btnReauthorize.visible = false;
    view.btnReauthorize.on('tap', this, () => this.queryGameClubData('again'));
    view.btnMengXinGet.on('tap', this, () => SysRef.pfActManager.operByIndex(this.newcomer.tpl.index));
    view.tabClubSys.selectedIndex = 0;
    view.tabClubSys.on('change', this, this.redraw);
    EventBridge.getMe().on('sceneChange', this, () => this.isOpen && this.queryGameClubData());
  }

  override afterOpen(): void {
    // Read before it is cleared, and cleared before the refresh: the hint still shows this once,
    // while the entrance dot already goes by due rewards alone.
    this.view.imgTipEnterClub.visible = this.isNew;
    this.isNew = false;
    this.refreshTabState();
    // Placed anew each frame, since the host's button does not move with ours. placeDoor relies on
    // the door being there.
    if (this.door) clock.frameLoop(1, this, this.placeDoor);
    PfApi.getMe().mayReadClub((isAllowed) => {
      Logger.getMe().info(isAllowed ? '已授权，直接获取游戏圈数据' : '未授权，打开设置界面');
      this.view.btnReauthorize.visible = !isAllowed;
      if (isAllowed) this.queryGameClubData();
    });
  }

  override afterClose(): void {
    clock.cancel(this, this.placeDoor);
    // Called without a rectangle, as placeDoor does when our button is not seen.
    this.door?.();
  }

  /** The host's own button lies over ours, also while the window grows. */
  private placeDoor(): void {
    const { btnEnterClub } = this.view;
    const { width, height } = btnEnterClub;
    this.door!(btnEnterClub.seen ? { ...btnEnterClub.toGlobal({ x: 0, y: 0 }), width, height } : undefined);
  }

  override draw(): void {
    const { view, newcomer, day } = this;
    const { tabClubSys } = view;
    view.item1.visible = !newcomer.isClaimed;
    // The newcomer tab vanishes with its claim, so its page must not stay selected.
    if (newcomer.isClaimed && tabClubSys.selectedIndex === 1) tabClubSys.selectedIndex = 0;
    for (const [i, page] of [view.boxClub, view.boxMengXin, view.boxSignIn, view.boxTask].entries()) {
      page.visible = i === tabClubSys.selectedIndex;
    }
    view.labLikeCount.text = `(${Math.min(newcomer.value, newcomer.goal)}/${newcomer.goal})`;
    showClaim(view.btnMengXinGet, newcomer);
    view.labLoginDay.text = this.getGameClubVlaue(ClubFigure.DAYS);
    // The bar runs from the first mark to the last: day 9 gives (9 - 3) / (15 - 3) = 0.5, and days
    // 0 to 3 give 0.
    view.proSingInVal.value = Math.max(0, day - DAYS_APART) / (ROUND - DAYS_APART);
    view.listSingInRwd.array = this.days;
    for (const [i, mark] of [view.imgSign0, view.imgSign1, view.imgSign2, view.imgSign3, view.imgSign4].entries()) {
      mark.gray = day < DAYS_APART * (i + 1);
    }
    view.listTaskRwd.array = this.tasks;
  }
}
