import { clock, NOWHERE, type Touch } from '#engine';
import type { pbAdventureInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { zhandou3UI } from '#ui/zhandou3UI';
import { SysRef } from '../../SysRef.ts';
import { AFKAreaMapManager } from '../campaign/AFKAreaMapManager.ts';
import { AFKRwdManager } from '../campaign/AFKRwdManager.ts';
import type { AutoMapTpl } from '../campaign/AutoMapTpl.ts';
import { AdventureOptType } from '../campaign/CampaignCmd.ts';
import {
  beginsChapter,
  chapterOf,
  chestSteps,
  HuntParameter,
  isCompleted,
  longestIdleSeconds,
  stageOf,
} from '../campaign/campaignRules.ts';
import { IdleChest } from '../campaign/IdleChest.ts';
import { RewardFly } from '../campaign/RewardFly.ts';
import { campaignTeamsStand, openCampaignTeams } from '../card/format/campaignTeams.ts';
import { FmtSumPanel } from '../card/format/runtime/FmtSumPanel.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import type { AutoHuntingTpl } from './AutoHuntingTpl.ts';
import { CombatBuffManager } from './CombatBuffManager.ts';
import { CombatCmd } from './CombatCmd.ts';
import { BattleSpeed } from './hud/BattleSpeed.ts';
import { skipRefusal } from './hud/skipping.ts';

/** The score of a series, with the numbers of the teams that fight; `round` counts from 0 and stands for both. */
export type Played = { res: string } & ({ round: number } | { leftIndex: number; rightIndex: number });

/** The rows of `mydb_jiemianguihua_tbl` that say in which scenes these are seen. */
const RULES = { boxFightInfo: 1, boxChlgInfoB: 2, boxHuntTreasure: 3, boxEndless: 6, imgPlayed: 10, btnClose: 12 };
const BELOW_FURNITURE = -10;
const GP_FAKE_LOADING_LEVEL = 329;
/** Where the buttons of a battle stand, from the right. */
const PLACES = [615, 516, 411] as const;
const TRIALS: readonly number[] = [MapActType.ENDLESS_PRACTICE, MapActType.CAMP_PRACTICE];
const Text = { REALLY_LEAVE: 872, EMPTY_TEAM: 1798 };
const TICK = 480;

/** The buttons over every battle and over the idle scene. It also keeps how far the player has come in the campaign. */
export class CombatInfoManager extends ManagerBase<zhandou3UI> {
  /** The campaign as the server has last told it. */
  huntInfo?: pbAdventureInfo;
  /** The player has given up the battle that is ending. */
  disContinue = false;
  /** For how many ms the heroes had hunted when their rewards were claimed. */
  cumulativeTimer = 0;
  private readonly speed = new BattleSpeed();
  private chest?: IdleChest;
  private fly?: RewardFly;
  private score?: Played;
  private hunting = false;
  private loading = false;
  private leadsToMap = false;

  constructor() {
    super(zhandou3UI, { atlas: 'zhandou.json', fixUI: true });
  }

  override initManager(): void {
    this.listen(CombatCmd.UPDATE_HUNT_INFO, this.takeHuntInfo);
    this.listen(CombatCmd.RET_CHLG_OPER, ({ thecode }) => SendMsgTools.msgByOper(CombatCmd.RET_CHLG_OPER, thecode));
    this.listen(UINotice.VIP_LEV_CHANGE, this.watchChest);
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.PLAYER_LEVEL_CHANGE], () => this.renderStageInfo());
    this.listen(UINotice.MAP_CHANGE, this.followScene);
    // it calls to a full chest only those who haven't seen the chest since they came in
    RDBinder.watch(this, RDType.AFK_RWD, () => !this._uiInited && this.afkTime >= this.maxHuntT);
    UIStage.getInstance().hideBehindFullScreens(this);
    AFKRwdManager.getMe();
  }

  private takeHuntInfo(info: pbAdventureInfo): void {
    this.huntInfo = info;
    this.watchChest();
    if (this.isOpen) this.tick();
    this.renderStageInfo();
    this.sendCall(UINotice.UPDATA_PLAYER_STAGE);
  }

  /** Looks whether the chest is full, and again when it will be. */
  private watchChest(): void {
    RDBinder.recheck(this);
    clock.cancel(this, this.watchChest);
    const left = this.maxHuntT - this.afkTime;
    if (this.huntInfo && left > 0) clock.once(left, this, this.watchChest);
  }

  // ---- the campaign ----

  /** Where the heroes hunt, and whose boss is next. */
  get stageID(): number {
    return this.huntInfo?.curroundindex ?? -1;
  }

  get stageTpl(): AutoHuntingTpl | undefined {
    return stageOf(this.stageID);
  }

  get mapTpl(): AutoMapTpl | undefined {
    return chapterOf(this.stageTpl?.mapID ?? 0);
  }

  get vipTpl(): VIPTpl | undefined {
    return VIPTpl.peek(MyLogicData.VipLev);
  }

  /** After so many ms the chest is full. */
  get maxHuntT(): number {
    return 1000 * longestIdleSeconds(this.getGpV, this.vipTpl);
  }

  /** The ms of hunting that lie in the chest. */
  get afkTime(): number {
    const passed = this.huntInfo ? 1000 * (serverTime() - this.huntInfo.starttick) : 0;
    return Math.max(0, Math.min(passed, this.maxHuntT));
  }

  /** The gold of a minute, and the factor by which the VIP level raises an exchange of it. */
  get GOLDNUM(): number {
    return this.stageTpl?.goldEff ?? 0;
  }
  get vipGold(): number {
    return (this.vipTpl?.gold ?? 0) / 10_000 + 1;
  }

  /** Whether there is a boss left, and the player's level lets him at it. */
  get bossIsOpen(): boolean {
    const { huntInfo, stageTpl } = this;
    return Boolean(huntInfo && stageTpl && !isCompleted(huntInfo) && MyLogicData.getLevel() >= stageTpl.bossChlgLev);
  }

  /** The tutorial leads into a new chapter by way of the map. */
  get openNextChapterGuide(): boolean {
    const guided = SysRef.guideManager.running;
    return guided && this.stageTpl !== undefined && beginsChapter(this.stageTpl);
  }

  /** Asks the server for something of the campaign: an `AdventureOptType`. */
  reqOperation(opttype: number, param = 0): void {
    this.request(CombatCmd.REQ_CHLG_OPER, { opttype, param }, CombatCmd.RET_CHLG_OPER);
  }

  /** On to the next boss, by way of the line-ups only if it takes another number of teams. */
  reqChlgBoss(): void {
    const takesOtherTeams = this.stageTpl?.fmtCnt !== stageOf(this.stageID - 1)?.fmtCnt;
    // why a boss isn't open, the server says
    if (takesOtherTeams && this.bossIsOpen) this.reqFmtBoss();
    else this.reqOperation(AdventureOptType.AOT_ELITEFIGHT);
  }

  reqFmtBoss(): void {
    const teamCnt = this.stageTpl?.fmtCnt;
    if (SysRef.stageField.openByCombating() || !teamCnt) return;
    const reqSaveCallBack = () => {
      if (campaignTeamsStand(teamCnt)) this.reqOperation(AdventureOptType.AOT_ELITEFIGHT);
      else SendMsgTools.msgByID(Text.EMPTY_TEAM);
    };
    openCampaignTeams({ teamCnt, isChlg: true, reqSaveCallBack });
  }

  /** All three teams, without a battle. The editor follows the saved line-ups by itself. */
  openFormat(): void {
    openCampaignTeams();
  }

  private challenge(): void {
    SysRef.stageField.open2Combat = true;
    // once the map has led back, the button reads as usual and does as it reads
    if (!this.leadsToMap) {
      this.reqFmtBoss();
      return;
    }
    SysRef.autoHuntingManager.refreshFieldBg();
    AFKAreaMapManager.getMe().openMe();
  }

  renderStageInfo(useGuide = true): void {
    const { huntInfo, stageTpl } = this;
    if (!this._uiInited || !huntInfo || !stageTpl) return;
    const show = (label: string, disabled = false) => Object.assign(this.view.btnChlg, { label, disabled });
    this.leadsToMap = useGuide && this.openNextChapterGuide;
    if (this.leadsToMap) show('下一章节');
    else if (isCompleted(huntInfo)) show('已通关', true);
    else if (this.bossIsOpen) show('开始战役');
    else show(`${stageTpl.bossChlgLev}级解锁`, true);
  }

  /** Lets claimed rewards fly to their places; the more minutes they stand for, the more coins. */
  showAni(items: readonly Item[], minutes = -1): void {
    // a quick battle can be fought from anywhere, and elsewhere there is nothing to fly to
    if (!this.showsHunt) ItemGetPanel.getMe().showPanel(items);
    else this.fly?.show(items, minutes < 0 ? Math.ceil(this.cumulativeTimer / 60_000) : minutes);
  }

  private get showsHunt(): boolean {
    return this.isOpen && this.view.visible && MapSwitchTool.isInAct(MapActType.AUTO_HUNT);
  }

  /** The chest's time runs only while somebody sees it. */
  private followTime(): void {
    clock.cancel(this, this.tick);
    if (!this.showsHunt) return;
    clock.loop(TICK, this, this.tick);
    this.tick();
  }

  private tick(): void {
    const { afkTime } = this;
    this.chest?.show(afkTime, this.maxHuntT);
    AFKRwdManager.getMe().afkTimer = afkTime;
  }

  // ---- what fields and scenes tell it ----

  /** Whether the idle scene is open. */
  get autoHunting(): boolean {
    return this.hunting;
  }
  set autoHunting(hunting: boolean) {
    this.hunting = hunting;
    if (this._uiInited) this.view.boxHuntTreasure.visible = hunting;
  }

  set hideWLoading(loading: boolean) {
    this.loading = loading;
    if (this._uiInited) this.view.boxHideWLoading.visible = !loading;
  }

  set played(score: Played | undefined) {
    this.score = score;
    if (!this._uiInited) return;
    const { labRes, imgRes, labTeam1, labTeam2 } = this.view;
    labRes.text = score?.res ?? '';
    for (const part of [imgRes, labTeam1, labTeam2]) part.visible = score !== undefined;
    if (!score) return;
    labTeam1.text = String('round' in score ? score.round + 1 : score.leftIndex);
    labTeam2.text = String('round' in score ? score.round + 1 : score.rightIndex);
  }

  /** Up to this level a battle's loading is shown by a bar that only pretends. */
  get fakeLoadingLev(): number {
    return this.getGpV(GP_FAKE_LOADING_LEVEL);
  }

  /** Shows the buttons that the mode and the round allow, from the right and without a gap. */
  adjustPanel4Act(): void {
    if (!this._uiInited) return;
    const { btnSkip, btnExit, btnSpeed } = this.view;
    const field = SysRef.combatChlgManager.curField;
    const isDue = !field?.insTpl || field.insTpl.skipReqRound <= field.curRound;
    btnSkip.visible = isDue || (MapSwitchTool.isInAct(MapActType.GEM) && Boolean(SysRef.gemInsManager.data?.cnt));
    btnExit.visible = TRIALS.includes(MapSwitchTool.mapActID);
    btnSpeed.x = PLACES[btnSkip.visible ? 1 : 0];
    btnExit.x = PLACES[btnSkip.visible ? 2 : 1];
  }

  // ---- speed ----

  /** From 0, for ×1. */
  get combatSpeed(): number {
    return this.speed.index;
  }

  setCombatSpeed(index: number, keep: boolean, force = false, ignoreRate = false): void {
    this.speed.set(index, keep, force, ignoreRate);
  }

  get speedRate(): number {
    return this.speed.rate;
  }
  set speedRate(rate: number) {
    if (rate === this.speed.rate) return;
    this.speed.rate = rate;
    this.speed.set(Math.max(0, this.speed.index), false, true);
  }

  togglePause(): void {
    this.speed.togglePause();
  }

  // ---- the screen ----

  override initPanel(): void {
    const { view } = this;
    view.zOrder = BELOW_FURNITURE;
    view.hitArea = NOWHERE;
    for (const [name, rule] of Object.entries(RULES))
      MapSwitchTool.bindHideInAct(view[name as keyof typeof RULES], rule);
    this.speed.bind(view.imgSpeed);
    this.chest = new IdleChest(view, chestSteps(this.getGpS(HuntParameter.CHEST_STEPS)));
    this.fly = new RewardFly(view);
    this.hideWLoading = this.loading;
    this.autoHunting = this.hunting;
    this.played = this.score;

    // this one closes the battle, not the HUD
    view.btnClose.off('tap', this, this.closeMe);
    view.btnClose.on('tap', this, () => SysRef.combatChlgManager.curField?.checkFinishChlg());
    view.btnSkip.on('tap', this, this.skip);
    view.btnExit.on('tap', this, this.askToLeave);
    view.btnSpeed.on('tap', this, () => this.speed.next());
    view.btnBuff.on('tap', this, () => FmtSumPanel.getMe().openMe());
    view.btnAllBuff.on('tap', this, () => CombatBuffManager.getMe().openMe());

    view.btnChlg.on('tap', this, this.challenge);
    view.btnQuickHunt.on('tap', this, () => SysRef.openMe('quickHuntManager'));
    view.btnBianqiang.on('tap', this, () => SysRef.openMe('bianqiang'));
    view.btnBianqiang.visible = PfApi.getMe().canPay();
    view.imgTreasure.on('tap', this, this.openChest);
    RDBinder.bindRD(view.imgTipQuickHunt, RDType.QUICK_HUNT);
    RDBinder.recheck(this);
  }

  override afterOpen(): void {
    this.speed.refused = false;
    this.fly?.lift(true);
    this.followScene();
    this.renderStageInfo();
  }

  override afterClose(): void {
    this.fly?.lift(false);
    this.followScene();
  }

  override hideByCmder(commander: object, hide: boolean): void {
    super.hideByCmder(commander, hide);
    clock.later(this, this.followTime);
  }

  private followScene(): void {
    if (!this._uiInited) return;
    this.view.boxHead.visible = MapSwitchTool.isInAct(MapActType.AUTO_HUNT);
    // a field that is closed while it loads doesn't say that this has ended
    if (!SysRef.combatChlgManager.curField) this.hideWLoading = false;
    this.adjustPanel4Act();
    this.speed.restore(this.isOpen);
    this.followTime();
  }

  private openChest(touch: Touch): void {
    touch.stop();
    AFKRwdManager.getMe().open(this.stageTpl);
  }

  private skip(): void {
    const field = SysRef.combatChlgManager.curField;
    const refusal = field?.chlgInfo && skipRefusal(field, MapSwitchTool.mapActID);
    if (refusal) SendMsgTools.message(refusal);
    else field?.checkFinishChlg();
  }

  private askToLeave(): void {
    const field = SysRef.combatChlgManager.curField;
    MessageBox.showInBattle(StrTools.formatHTMLById(Text.REALLY_LEAVE), () => {
      // the battle may have ended under the question
      if (!field?.chlgInfo) return;
      this.disContinue = true;
      field.checkFinishChlg();
      // a replay asks for no result: the next battle must not be given up in its place
      this.disContinue = false;
    });
  }
}
