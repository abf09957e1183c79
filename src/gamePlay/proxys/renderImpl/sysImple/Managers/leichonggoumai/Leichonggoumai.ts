/*
 * Runs a recharge event with a single goal, from its entrance button to the claim. Everything
 * shown is derived from `goal`, which pairs the period's template row with the first task the
 * server reports. The event counts as open only while that goal exists and is unclaimed, and the
 * methods that assert `goal!` lean on this. The red dot depends on the goal and on a saved day,
 * which opening the panel updates.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { leichonggoumaiUI } from '#ui/leichonggoumaiUI';
import { SysRef } from '../../SysRef.ts';
import { type Goal, goalOf } from '../activity/activityRules.ts';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { claimRow } from '../activity/sendActOperate.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { GameAction } from '../Others/GameAction.ts';
import { ShownFigure } from '../Others/ShownFigure.ts';
import { RDType } from '../redDot/RDType.ts';

const Text = { GO: 21, CLAIM: 457 };
const TO_RECHARGE = 31;
const CITY_COUNTDOWN = 1;
/** Money is shown as the colour diamonds that it buys: so many hundredths of a yuan are one. */
const A_DIAMOND = 10;

/** One large reward for what is paid while the event runs. Once it is claimed, the event is gone for the player. */
export class Leichonggoumai extends ActivityImpl<leichonggoumaiUI> {
  private figure!: ShownFigure;

  constructor() {
    super(leichonggoumaiUI, FunID.Leichonggoumai);
  }

  override initManager(): void {
    this.listen(UINotice.UPDATE_OTHER_DATA, this.refreshTip);
  }

  /** Of this period. */
  private get goal(): Goal | undefined {
    // `seqId` counts from 1 and the rows from 0, so period 3 reads row 2. Without a row or a task
    // there is no goal.
    const row = this._actTpl[this.info.seqId - 1];
    const [task] = this.info.taskinfo;
    return row && task && goalOf(row, task);
  }

  /**
   * An accessor overridden with a setter alone would read as undefined, so the getter has to be
   * passed on as well.
   */
  override get open(): boolean {
    return super.open;
  }
  override set open(open: boolean) {
    // Opening is refused without a goal, since undefined is not false, and also once the reward
    // has been claimed.
    super.open = open && this.goal?.hasGet === false;
  }

  override infoUpdate(): void {
    // Closes the event when the news brings a claimed goal or none at all; an unclaimed goal
    // leaves the state as it was.
    if (this.goal?.hasGet !== false) this.open = false;
  }

  override get rdType(): readonly number[] {
    return [RDType.Leichonggoumai];
  }

  override get endTimerType(): number {
    return CITY_COUNTDOWN;
  }

  override renderBtn(): void {
    super.renderBtn();
    // `open` is tested first, so the goal is not touched while the event is closed. A row without
    // a picture keeps the button's skin.
    const picture = this.open && this.goal!.tpl.key4;
    if (picture) SysRef.actEntranceManager.setbtnskin('btnleichonggoumai', `ui/zhujieperson/${picture}.png`);
  }

  /** It also asks to be looked at once a day. */
  override checkTip(): boolean {
    const seenOn = LoginInfo.savedData.getSaveData(SaveDataEnum.LCGM);
    // Lit while the reward can be claimed, and otherwise until the panel has been opened on the
    // current server day.
    return this.goal!.canGet || seenOn !== MyLogicData.data!.openSrvDay;
  }

  override initPanel(): void {
    const { btnGet, show, boxFigure } = this.view;
    this.figure = new ShownFigure(boxFigure);
    show.on('tap', this, () => SysRef.combatChlgManager.reqPreviewIns(this.goal!.tpl.key2));
    btnGet.on('tap', this, () => {
      const { tpl, canGet } = this.goal!;
      if (canGet) claimRow(tpl);
      else GameAction.workFor(TO_RECHARGE);
    });
  }

  override afterOpen(): void {
    super.afterOpen();
    // The day must be saved before the tip is refreshed, or `checkTip` would still find the old
    // day and keep the dot lit.
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.LCGM, data: MyLogicData.data!.openSrvDay }]);
    this.refreshTip();
  }

  override renderPanel(): void {
    const { view } = this;
    const { tpl, val, canGet } = this.goal!;
    view.bg.skin = getFullResUrl('uiCommon', `${tpl.orther}.png`);
    this.figure.show(tpl.key3);
    view.labDesc.text = tpl.desc;
    view.listRwd.array = tpl.rwd;
    // Both numbers are divided for display: 300 paid of 600 reads as 30 of 60. The bar below needs
    // no division, as the ratio is the same, but it is capped at 1 for those who paid more.
    view.labCount.text = StrTools.progress(val / A_DIAMOND, tpl.key1 / A_DIAMOND);
    view.proCount.value = Math.min(1, val / tpl.key1);
    view.btnGet.label = StrTools.toStr(canGet ? Text.CLAIM : Text.GO);
    view.imgTip.visible = canGet;
  }
}
