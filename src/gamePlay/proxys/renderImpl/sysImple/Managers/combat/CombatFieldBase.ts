import { clock, sound } from '#engine';
import type { pbFightResult, pbQueryFightResultRet, stRepeatedFightResult } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhandouUI } from '#ui/zhandouUI';
import { SysRef } from '../../SysRef.ts';
import { ChatBriefBox } from '../chat/ChatBriefBox.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { MusicVolume } from '../sound/musicVolume.ts';
import { ChlgFailPanel } from './ChlgFailPanel.ts';
import { ChlgRwdPanel, type RewardInfo } from './ChlgRwdPanel.ts';
import { ChlgCode } from './CombatCmd.ts';
import type { CombatStage } from './CombatStage.ts';
import { Battle } from './field/Battle.ts';
import { openBossHub, showBossHP } from './field/bossHub.ts';
import { Loading } from './field/Loading.ts';
import { stagesOf } from './field/Units.ts';
import { rowRefusal } from './hud/skipping.ts';
import type { InsTpl } from './InsTpl.ts';
import { roundsOf } from './report.ts';
import type { Tower } from './result/Tower.ts';

const RULE_BATTLE_INFO = 2;
const BENEATH_ALL = -1000;
/** How long a closed field keeps its view for the next battle, in ms. */
const KEEP_VIEW = 60_000;

/** A report that a field has taken, and what is to happen at its end. */
interface Held {
  report: pbFightResult;
  insTpl: InsTpl;
  nonCallBack: boolean;
  /** Its end has begun: what the mode does there doesn't end it again. */
  ending?: boolean;
}

/**
 * The battlefield of a mode. It takes a report, loads what that needs, plays it, and asks for the result. A mode is a small
 * subclass: see the README here.
 */
export abstract class CombatFieldBase extends ManagerBase<zhandouUI> {
  /** What is opened, and what is called, when the player leaves a finished battle. */
  endOpenPanel?: { openMe(): unknown };
  endOpenFun?: () => void;
  /** With `false` the next report plays in the view as it is, shown or not. */
  open2Combat = true;
  /** Reports are not played: their result is asked for at once. */
  finishAtStart = false;
  /** Reports and results go to the automatic run. */
  inAutoSkipBattle = false;
  /** Victories offer the next floor of this one. */
  tower?: Tower;
  /** Battles have an exit button, which gives them up. */
  readonly canGiveUp: boolean = false;
  /** Battles begin at a speed that no other mode has. */
  readonly isFastest: boolean = false;
  /** It is the damage that counts: victories name it. */
  protected readonly countsDamage: boolean = false;
  /** The music steps back after each battle, for the panel with its result. */
  protected readonly hushesMusic: boolean = true;
  /** The latest report, for its statistics. */
  lastChlgInfo?: pbFightResult;
  /** Of the latest report: no result is asked for. */
  isReplay = false;
  /** Of the latest report: where the hall of replays goes on after it, 0 if it isn't from there. */
  isVideo = 0;
  /** The battle that runs. */
  battle?: Battle;
  /** The last one, whose winners are seen until the player leaves them or another begins. */
  private lastBattle?: Battle;
  private mode = 0;
  private held?: Held;
  private loading?: Loading;

  constructor() {
    super(zhandouUI, { atlas: 'zhandou.json', single: false, fixUI: true });
  }

  // ---- what modes fill in ----

  /** Enters it as the field of a mode, and `handleChlgRet` for its results unless the mode hears them elsewhere. */
  protected register(mapActType: number, { results = true } = {}): void {
    this.mode = mapActType;
    SysRef.combatChlgManager.registerChlgField(mapActType, this);
    if (results) SysRef.combatChlgManager.registerChlgRetListener(mapActType, this, this.handleChlgRet);
  }

  /** A battle begins. */
  protected handleChlgStart(): void {}

  /** A battle has ended, and is still in `chlgInfo`. The next of a series may be played from here. */
  protected handleChlgFinish(_wasOpen: boolean): void {}

  /** Of modes in which several teams fight one after the other: see `SeriesField`. */
  setFights?(results: readonly stRepeatedFightResult[], insTpl: InsTpl): void;

  handleChlgRet(result: pbQueryFightResultRet, { id }: InsTpl): void {
    if (result.thecode === ChlgCode.EC_SUCC) this.showOutcome(result.win, this.rewardOf(result), id);
  }

  /** Tells in the usual panels how a battle has ended. Without its row it has no name there. */
  showOutcome(win: boolean, reward: RewardInfo, insID?: number): void {
    if (win) ChlgRwdPanel.getMe().showPanel(reward, this.mode, false, insID);
    else ChlgFailPanel.getMe().showPanel(this.mode, insID);
  }

  /** What a victory shows: its loot, and the damage if the mode counts that. */
  protected rewardOf({ items, parm1 }: pbQueryFightResultRet): RewardInfo {
    return { rwds: ItemTool.querySrvItems(items), parm1: (this.countsDamage && parm1) || undefined };
  }

  /** What else the result of the latest battle tells, such as how a series stood. */
  get outcome(): string[] {
    return [];
  }

  /** The player goes on from a defeat, unless he had left its field before. */
  leaveDefeat(): void {}

  /** Whether a battle has the skip button: by its row from a certain round on. */
  get showsSkip(): boolean {
    return !this.insTpl || this.insTpl.skipReqRound <= this.curRound;
  }

  /** Why the battle that runs can't be skipped; nothing if it can. Most modes have a row for that. */
  get skipRefusal(): string | undefined {
    return this.insTpl && rowRefusal(this.insTpl.mapActType);
  }

  /** Opens the long bar for a boss, or without one for all foes together. */
  initBossHub(boss?: Cret): void {
    openBossHub(this.view, boss, this.insTpl?.name ?? '');
  }

  refreshHPNFury(boss: Cret, noTween = false): void {
    showBossHP(this.view, boss, noTween);
  }

  closeBossHub(): void {
    this.view.boxBoss.visible = false;
  }

  /** The bar of a boss, or a panel of the mode, lies over the field where relics would float. */
  get isTopTaken(): boolean {
    return this.view.boxBoss.visible || this.view.bossWorldBoss.visible;
  }

  // ---- what others read ----

  get chlgInfo(): pbFightResult | undefined {
    return this.held?.report;
  }

  get insTpl(): InsTpl | undefined {
    return this.held?.insTpl;
  }

  get combating(): boolean {
    return this.battle !== undefined;
  }

  get resReady(): boolean {
    return this.loading?.resReady ?? false;
  }

  /** 0 before the first. */
  get curRound(): number {
    return this.battle?.driver.round ?? 0;
  }

  get maxRound(): number {
    return this.insTpl?.maxRound ?? 0;
  }

  get totalDmg(): number {
    return this.battle?.results.totalDmg ?? 0;
  }

  /** The places of those who are on the field, by their `tmpid`, also when it is over and they are still seen. */
  get stageDic(): ReadonlyMap<number, CombatStage> {
    return (this.battle ?? this.lastBattle)?.units.stageDic ?? new Map();
  }

  /** What the list of an automatic run calls the battle. */
  nameOf({ name }: InsTpl): string {
    return name;
  }

  getAtkerName(): string {
    return SysRef.othersManager.getPlatformName(this.lastChlgInfo?.leftside?.szName ?? '');
  }

  getTargetName(): string {
    const name = this.lastChlgInfo?.rightside?.szName;
    return name ? SysRef.othersManager.getPlatformName(name) : (this.insTpl?.name ?? '');
  }

  /** For a mode's panel that stays closed while its battle runs: shows that instead, and gives whether there is one. */
  openByCombating(): boolean {
    if (this.combating) SysRef.funEntranceManager.changeUI2CombatMode(this);
    return this.combating;
  }

  // ---- a report ----

  /** Takes a report and starts it in the way that the field's flags ask for. */
  playReport(report: pbFightResult, insTpl: InsTpl, isReplay = false, video = 0, nonCallBack = false): void {
    this.setCombatInfo(report, insTpl, isReplay, video, nonCallBack);
    const { held } = this;
    if (!held || held.ending) return;
    // behind another mode's battle that may not be left it would wait for ever
    if (this.finishAtStart || SysRef.combatChlgManager.holdsPlayer) this.checkFinishChlg(true);
    else if (!this.open2Combat && this._uiInited) this.startChlgCombat();
    else SysRef.funEntranceManager.changeUI2CombatMode(this);
  }

  /** With `nonCallBack` nothing is asked and nobody is led back at its end: more battles follow. */
  setCombatInfo(report: pbFightResult, insTpl: InsTpl, isReplay = false, video = 0, nonCallBack = false): void {
    if (!roundsOf(report).length) {
      this.checkFinishChlg();
      return;
    }
    this.cleanField();
    const copy = { ...report };
    this.held = { report: copy, insTpl, nonCallBack };
    this.lastChlgInfo = copy;
    this.isReplay = isReplay;
    this.isVideo = video;
    if (insTpl.isPVP) return;
    const nobody = { onlyId: 0, level: 0, camp: 0, headId: 0, scoreVal: 0, headfarmeId: 0 };
    copy.leftside = { ...nobody, ...report.leftside, szName: this.getAtkerName() };
    copy.rightside = { ...nobody, ...report.rightside, szName: this.getTargetName() };
  }

  startChlgCombat(): void {
    const { held } = this;
    if (!held) return;
    this.cleanField();
    this.battle = new Battle(this, held.report, held.insTpl);
    this.handleChlgStart();
    if (this.isOpen) this.checkLoadCombatRes();
    else this.readyGo();
  }

  protected readyGo(): void {
    if (this.battle && !this.battle.begun) this.battle.begin();
  }

  /** Ends the battle now, if there is one: this is the skip. */
  checkFinishChlg(keepField = false, noCallBack = false): void {
    if (!this.held || this.held.ending) return;
    if (!this.isOpen || !this.resReady) this.resetLoading();
    this.finishChlg(keepField, noCallBack);
  }

  /** What the player does who is asked now whether he leaves, and says so. */
  wayOut(): () => void {
    return () => this.giveUp();
  }

  /** The player leaves the battle that runs, which may have ended while he was asked. */
  protected giveUp(): void {
    if (!this.held) return;
    const hud = SysRef.combatInfoManager;
    hud.disContinue = true;
    // how it would have ended isn't seen
    this.cleanField();
    this.checkFinishChlg();
    // a replay asks for no result: the next battle must not be given up in its place
    hud.disContinue = false;
  }

  finishChlg(keepField = false, noCallBack = false): void {
    const { held, isOpen, isReplay, isVideo } = this;
    if (!held || held.ending) return;
    held.ending = true;
    if (this.hushesMusic) sound.music.volume = MusicVolume.RESULT;
    if (!keepField) this.endBattle();
    try {
      if (!noCallBack && !held.nonCallBack) {
        if (!isReplay) this.askResult(held.insTpl);
        else if (!isVideo) this.checkCloseFieldRelative();
      }
      if (isVideo) {
        sound.music.volume = MusicVolume.USUAL;
        SysRef.videoManager.handleVideo(isVideo);
      } else this.handleChlgFinish(isOpen);
    } finally {
      if (this.held === held) this.held = undefined;
      this.releaseViewLater();
    }
  }

  private askResult(insTpl: InsTpl): void {
    const hud = SysRef.combatInfoManager;
    SysRef.combatChlgManager.reqChlgRet(insTpl, hud.disContinue);
    hud.disContinue = false;
  }

  /** Leads the player back from a finished battle: result panels call it as they close. */
  checkCloseFieldRelative(back2Sys = true, skipCurField = true): void {
    sound.music.volume = MusicVolume.USUAL;
    const shown = SysRef.combatChlgManager.curField === this;
    if (shown ? !skipCurField : !back2Sys) return;
    if (shown) SysRef.funEntranceManager.leaveBattle();
    this.endOpenPanel?.openMe();
    this.endOpenFun?.();
  }

  private endBattle(): void {
    const { battle } = this;
    if (!this.isOpen || !battle) {
      this.cleanField();
      return;
    }
    if (!battle.driver.isOver) battle.units.skipToEnd();
    battle.rest();
    this.lastBattle = battle;
    this.battle = undefined;
  }

  private cleanField(): void {
    this.lastBattle?.dispose();
    this.battle?.dispose();
    this.lastBattle = this.battle = undefined;
  }

  // ---- the view ----

  override initPanel(): void {
    const { view } = this;
    view.zOrder = BENEATH_ALL;
    MapSwitchTool.bindHideInAct(view.boxChlgInfo, RULE_BATTLE_INFO);
    for (const isFoe of [false, true]) {
      for (const [index, stage] of stagesOf(view, isFoe).entries()) {
        stage.index = index;
        stage.checkInit(isFoe);
        stage.removeCret();
      }
    }
  }

  override beforeOpen(): boolean {
    MapSwitchTool.handleMapChange(this.insTpl);
    return true;
  }

  override afterOpen(): void {
    ChatBriefBox.getMe().hideByCmder(this, true);
    if (!this.battle) this.startChlgCombat();
    else if (!this.loading) this.checkLoadCombatRes();
  }

  /** Until its view has come, what belongs to the city or to a battle that runs would stand in the dark. */
  override openMe(from?: object): boolean {
    const opens = super.openMe(from);
    if (this.isComing) {
      ChatBriefBox.getMe().hideByCmder(this, true);
      SysRef.combatInfoManager.hideWLoading = true;
    }
    return opens;
  }

  /** Closed before its view has come, it has nothing to play its battle on: that is skipped. */
  override closeMe(keep?: unknown): void {
    const wasComing = !this.isOpen && this.held !== undefined && !this.battle;
    if (this.isComing) ChatBriefBox.getMe().hideByCmder(this, false);
    super.closeMe(keep);
    if (!wasComing) return;
    if (SysRef.combatChlgManager.curField === this) MapSwitchTool.handleMapChange();
    this.checkFinishChlg(true);
  }

  /** The battle goes on unseen. */
  override afterClose(): void {
    this.lastBattle?.dispose();
    this.lastBattle = undefined;
    this.resetLoading();
    this.readyGo();
    MapSwitchTool.handleMapChange();
    ChatBriefBox.getMe().hideByCmder(this, false);
    this.releaseViewLater();
  }

  /** Every mode has a view of its own, and a player passes through many of them. */
  private releaseViewLater(): void {
    if (!this.isOpen) clock.once(KEEP_VIEW, this, this.releaseIdleView);
  }

  private releaseIdleView(): void {
    if (!this._uiInited || this.isOpen || this.held || this.battle) return;
    // it is out of the view while that is closed
    this.view.boxAniRoot.destroy();
    this.releaseView();
  }

  // ---- loading ----

  private checkLoadCombatRes(): void {
    const { view, battle } = this;
    if (!battle) return;
    const showProgress = (share: number) => {
      view.progLoading.value = share;
    };
    const isBeginner = MyLogicData.getLevel() <= SysRef.combatInfoManager.fakeLoadingLev;
    const former = this.loading;
    this.loading = new Loading(battle, isBeginner, showProgress, () => this.finishLoading());
    former?.release();
    view.imgField.skin = getFullResUrl('map', battle.insTpl.mapRes, `${battle.insTpl.mapRes}.jpg`);
    showProgress(0);
    this.showLoading(true);
  }

  protected finishLoading(): void {
    const { view } = this;
    view.boxField.addChildAt(view.boxAniRoot, 1);
    this.showLoading(false);
    if (this.battle?.begun === false) Object.assign(view.imgFightStartMask, { visible: true, alpha: 1 });
    this.readyGo();
  }

  private resetLoading(): void {
    this.loading?.release();
    this.loading = undefined;
    if (!this._uiInited) return;
    this.view.boxAniRoot.removeSelf();
    this.showLoading(false);
  }

  private showLoading(loading: boolean): void {
    this.view.imgLoadingBg.visible = loading;
    if (this.isOpen) SysRef.combatInfoManager.hideWLoading = loading;
  }
}
