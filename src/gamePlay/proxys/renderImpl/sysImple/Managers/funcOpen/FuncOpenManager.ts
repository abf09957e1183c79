import { type Control, clock, pointer, TextInput } from '#engine';
import { GameStageState } from '#game/display/master/GameStageState';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { Session } from '../../notices.ts';
import { RenderProxy } from '../../RenderProxy.ts';
import { SysRef } from '../../SysRef.ts';
import { StageSucPanel } from '../campaign/StageSucPanel.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { LevCrystalCmd } from '../levCrystal/LevCrystalCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { PracticeTowerCmd } from '../practice/PracticeTowerCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { LABEL_RULES, OPEN_RULES, progress } from './openRules.ts';
import { FuncOpenTpl } from './tpl/FuncOpenTpl.ts';

const awaitsAnswer = () => !RenderProxy.getInstance().requests.rests;
/** Any window would take the loading screen away, and show a city whose pictures are still to come. */
const isLoading = () => KYRRender.displayMaster.getGameStage().getState() === GameStageState.PRELOADING;

interface Func {
  tpl: FuncOpenTpl;
  /** It is open or has been: nobody needs to be told again. */
  opened: boolean;
  isOpen: boolean;
}

const WORLD_LEV_CHANGED = 'worldlevchanged';
/** How often it is looked whether the next guide can start, in ms. */
const GUIDE_SPACE = 500;

/**
 * Says which functions are open to the player, and why the others aren't. Before the server has told how far the player has
 * come, all are closed. A panel names the one that it needs:
 *
 *     super(youjianUI, { funcId: FunID.MAIL });
 */
export class FuncOpenManager extends ManagerBase {
  private static readonly guideConds = new Map<number, () => boolean>();

  private _conditionInited = false;
  private funcs = new Map<number, Func>();
  private readonly openCalls = new Map<number, Set<() => void>>();
  /** What leads to which function, and whether that was closed when it was last looked. */
  private readonly ways = new Map<Control, { funcId: number; closed: boolean }>();
  private guidePool: number[] = [];
  private _workedGuide: number[] = [];
  private savePool = false;

  override initManager(): void {
    const { MASTER_BASE_ATTRI_CHANGE, MASTER_LEVEL_CHANGE, MASTER_CP_CHANGE, VIP_LEV_CHANGE } = UINotice;
    this.listen(LoaderNotice.BASE_LOADING_OK, this.readTable);
    this.listen(CombatCmd.UPDATE_HUNT_INFO, ({ finishedroundindex }) => {
      progress.stage = finishedroundindex;
      this.progressed();
    });
    this.listen(MASTER_BASE_ATTRI_CHANGE, ({ normalformationscore }) => {
      MyLogicData.maxCp = Number(normalformationscore);
      this.progressed();
    });
    this.listen(
      [
        Session.NEW_DAY,
        MASTER_LEVEL_CHANGE,
        MASTER_CP_CHANGE,
        VIP_LEV_CHANGE,
        WORLD_LEV_CHANGED,
        LevCrystalCmd.CRYSTAL_REFRESH,
        PracticeTowerCmd.CLIMBED,
      ],
      this.progressed,
    );
    EventBridge.getMe().on('canPayChange', this, this.awaitFreePlayer);
  }

  private progressed(): void {
    if (this._conditionInited) clock.later(this, this.checkAllSysOpenState);
    else if (MyLogicData.getLevel() && !Number.isNaN(progress.stage)) this.begin();
  }

  /** It is known how far the player has come. */
  get conditionInited(): boolean {
    return this._conditionInited;
  }

  // ---- what is open ----

  /** `true`, or with `showMessage` the reason floats; with `wantReason` it is given, empty when the function is open. */
  sysAvailable(funcId: number, showMessage?: boolean, wantReason?: false): boolean;
  sysAvailable(funcId: number, showMessage: boolean, wantReason: true): string;
  sysAvailable(funcId: number, showMessage = false, wantReason = false): boolean | string {
    const row = this.funcs.get(funcId)?.tpl;
    const rule = row && OPEN_RULES.find(({ closes }) => closes(row));
    const reason = this._conditionInited && rule ? rule.reason(row) : '';
    if (reason && showMessage) SendMsgTools.message(reason);
    return wantReason ? reason : this._conditionInited && !rule;
  }

  /** For panels: one that may not open says why. */
  panelCanOpen(funcId: number): boolean {
    return this.sysAvailable(funcId, true);
  }

  /** What stands on the button of a closed function. */
  panelOpenDesc(funcId: number): string {
    const row = this.funcs.get(funcId)?.tpl;
    const rule = row && LABEL_RULES.find(({ closes }) => closes(row));
    return rule ? (rule.label ?? rule.reason)(row) : '';
  }

  /** From now on a button that leads to a function is gray for as long as that is closed. */
  dimWay(way: Control, funcId: number): void {
    this.ways.set(way, { funcId, closed: false });
    way.on('destroy', this, () => this.ways.delete(way));
    this.showWays();
  }

  /** Calls once, when the function opens while the player is there. */
  registerFunOpenListener(funcId: number, callback: () => void): void {
    this.openCalls.set(funcId, (this.openCalls.get(funcId) ?? new Set()).add(callback));
  }

  /** Whatever may open a function leads here, once a frame. */
  checkAllSysOpenState(): void {
    if (!this._conditionInited) return;
    let changed = false;
    for (const [id, func] of this.funcs) {
      const isOpen = this.sysAvailable(id);
      changed ||= isOpen !== func.isOpen;
      func.isOpen = isOpen;
      if (isOpen && !func.opened) {
        func.opened = true;
        for (const callback of this.openCalls.get(id) ?? []) callback();
      }
      this.queueGuide(id, func);
    }
    this.showWays();
    // what has opened may have something for the player, and what has closed has nothing
    if (changed) RDBinder.recheckAll();
  }

  private showWays(): void {
    for (const [way, bound] of this.ways) {
      const closed = !this.sysAvailable(bound.funcId);
      // an open one may be gray for reasons of its own
      if (closed !== bound.closed) way.gray = closed;
      bound.closed = closed;
    }
  }

  private readTable(): void {
    const rows = FuncOpenTpl.all.toSorted((a, b) => a.funcID - b.funcID);
    this.funcs = new Map(rows.map((tpl) => [tpl.funcID, { tpl, opened: false, isOpen: false }]));
  }

  private begin(): void {
    this._conditionInited = true;
    // of these nobody needs to be told: whoever asks from now on gets the right answer
    for (const [id, func] of this.funcs) func.opened = func.isOpen = this.sysAvailable(id);
    this.showWays();
    // some dots were looked at while all was still closed
    RDBinder.recheckAll();
    this.sendCall(UINotice.FUNC_CONDITION_INITED);
    this.startFuncGuide();
  }

  // ---- the guides of functions that have opened ----

  /** One more condition for the guide of a function. The first one counts. */
  static bindGuideOtherCond(funcId: number, condition: () => boolean): void {
    if (!FuncOpenManager.guideConds.has(funcId)) FuncOpenManager.guideConds.set(funcId, condition);
  }

  /** Whether the guide that begins with this row still has something to lead to. Only that of a function may have none. */
  static hasReason(guideId: number): boolean {
    const row = FuncOpenTpl.all.find(({ idAfterOpen }) => idAfterOpen === guideId);
    return !row || (FuncOpenManager.guideConds.get(row.funcID)?.() ?? true);
  }

  get getGuidePool(): readonly number[] {
    return this.guidePool;
  }

  /** The guides that have begun, in this login or an earlier one. */
  get workedGuide(): readonly number[] {
    return this._workedGuide;
  }

  /** Finds out anew which guides the player hasn't seen. Roles from before there were any don't get them. */
  startFuncGuide(): void {
    if (!this._conditionInited) return;
    const { savedData } = LoginInfo;
    if (MyLogicData.data!.createRoleDay < 1) savedData.changeData([{ type: SaveDataEnum.SAVE_GUIDE, data: true }]);
    this._workedGuide = (savedData.getSaveData(SaveDataEnum.GUIDE_POOL) as number[] | null) ?? [];
    this.savePool = Boolean(savedData.getSaveData(SaveDataEnum.SAVE_GUIDE));
    this.guidePool = [];
    this.checkAllSysOpenState();
  }

  /** Some hosts allow guides only after the login. */
  private awaitFreePlayer(): void {
    if (this.guidePool.length && SysRef.guideManager.enabled) clock.loop(GUIDE_SPACE, this, this.guideWhoIsFree);
  }

  /** Nobody is called away from a battle, or from a window such as the one that the guide before has led to. */
  guideWhoIsFree(): void {
    if (this.isFree) this.checkAwaitSysGuide();
  }

  /**
   * No battle and no window is before the player, no finger on the screen, and nothing that he has asked for is on its way. After a
   * lost line the server first has to tell in which lesson it broke.
   */
  get isFree(): boolean {
    return !this.isOccupied && !SysRef.levChange.celebrates && !UIStage.getInstance().isBusy;
  }

  private get isOccupied(): boolean {
    const { curField, tellsResult } = SysRef.combatChlgManager;
    const isFighting = curField !== undefined || tellsResult;
    return isFighting || pointer.isDown || awaitsAnswer() || isLoading() || !LoginInfo.savedData.isKnown;
  }

  /** A guide will begin as soon as the player is free. */
  get hasGuideWaiting(): boolean {
    // the level that opens a function may have come in this very frame
    clock.flush(this, this.checkAllSysOpenState);
    const { enabled, isAstray } = SysRef.guideManager;
    return isAstray || (this.guidePool.length > 0 && enabled);
  }

  /**
   * One thing after the other: a battle, how it went, the new level that it brought, a guide. Nothing comes in between by
   * itself, nor while the player writes.
   */
  private get isTaken(): boolean {
    const { guideManager, levChange } = SysRef;
    const isLed = levChange.celebrates || guideManager.running || this.hasGuideWaiting;
    return this.isOccupied || isLed || TextInput.focused?.displayed === true;
  }

  /** Whether a question that the player hasn't asked for may lie down over what he has before him. */
  get mayInterrupt(): boolean {
    return !this.isTaken && UIStage.getInstance().mayBeCovered;
  }

  /** The same for what has time: no window is open, nor has just been. */
  get mayOffer(): boolean {
    const stage = UIStage.getInstance();
    return !this.isTaken && !stage.isBusy && !stage.isRestless;
  }

  /** Starts the next guide if none runs. Gives whether it did. */
  checkAwaitSysGuide(): boolean {
    const guides = SysRef.guideManager;
    // a victory is read first, also one that is yet to be told, and then a new level: their panels ask as they close
    const { combatChlgManager, levChange } = SysRef;
    if (combatChlgManager.awaitsResult || StageSucPanel.getMe().isOpen || levChange.celebrates) return false;
    if (!this.guidePool.length) clock.cancel(this, this.guideWhoIsFree);
    else if (guides.enabled && !guides.running && !guides.isAstray && !SysRef.stageField.combating) {
      UIStage.getInstance().bottomBar?.changeUI2HomeMode(true);
      guides.pushGuide(this.shiftGuide());
      return true;
    }
    return false;
  }

  /** Takes the next guide, and remembers for good that the player has had it. */
  shiftGuide(): number {
    const id = this.guidePool.shift() ?? 0;
    this._workedGuide = [...this._workedGuide, id];
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.GUIDE_POOL, data: this._workedGuide }]);
    return id;
  }

  pushGuide(id: number): void {
    if (this.guidePool.includes(id)) return;
    this.guidePool.push(id);
    this.awaitFreePlayer();
  }

  private queueGuide(funcId: number, { opened, tpl: { idAfterOpen } }: Func): void {
    if (!opened || !this.savePool || !idAfterOpen || this._workedGuide.includes(idAfterOpen)) return;
    if (FuncOpenManager.guideConds.get(funcId)?.() ?? true) this.pushGuide(idAfterOpen);
  }
}
