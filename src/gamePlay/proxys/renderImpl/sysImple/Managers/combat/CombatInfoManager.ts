import { clock, ease, NOWHERE, tween } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhandou3UI } from '#ui/zhandou3UI';
import { SysRef } from '../../SysRef.ts';
import { AFKRwdManager } from '../campaign/AFKRwdManager.ts';
import type { AutoHuntingTpl } from '../campaign/AutoHuntingTpl.ts';
import { HuntControls } from '../campaign/HuntControls.ts';
import { openCampaignTeams } from '../card/format/campaignTeams.ts';
import { FmtSumPanel } from '../card/format/runtime/FmtSumPanel.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CombatBuffManager } from './CombatBuffManager.ts';
import { BattleSpeed } from './hud/BattleSpeed.ts';

/** The score of a series, with the numbers of the teams that fight; `round` counts from 0 and stands for both. */
export type Played = { res: string } & ({ round: number } | { leftIndex: number; rightIndex: number });

/** The rows of `mydb_jiemianguihua_tbl` that say in which scenes these are seen. */
const RULES = { boxFightInfo: 1, boxChlgInfoB: 2, boxHuntTreasure: 3, boxEndless: 6, imgPlayed: 10, btnClose: 12 };
const BELOW_FURNITURE = -10;
const GP_FAKE_LOADING_LEVEL = 329;
const REALLY_LEAVE = 872;
/** How a new score shows that it is one. */
const SCORE = { swells: 2.2, stays: 900, ms: 300 };

/** The buttons over every battle and over the idle scene. */
export class CombatInfoManager extends ManagerBase<zhandou3UI> {
  /** The player has given up the battle that is ending. */
  disContinue = false;
  /** For how many ms the heroes had hunted when their rewards were claimed. */
  cumulativeTimer = 0;
  private readonly speed = new BattleSpeed();
  private hunt?: HuntControls;
  private score?: Played;
  private isNewScore = false;
  private loading = false;

  constructor() {
    super(zhandou3UI, { atlas: 'zhandou.json', fixUI: true });
  }

  override initManager(): void {
    this.listen(UINotice.UPDATA_PLAYER_STAGE, this.followCampaign);
    this.listen(UINotice.VIP_LEV_CHANGE, this.watchChest);
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.PLAYER_LEVEL_CHANGE], () => this.renderStageInfo());
    this.listen(UINotice.MAP_CHANGE, this.followScene);
    // it calls to a full chest only those who haven't seen the chest since they came in
    RDBinder.watch(this, RDType.AFK_RWD, () => !this._uiInited && SysRef.campaign.afkTime >= SysRef.campaign.maxHuntT);
    const uiStage = UIStage.getInstance();
    uiStage.hideBehindFullScreens(this);
    // the battle is over, and the hint to close its result would lie among them
    uiStage.on('change', this, () => this.hideByCmder(uiStage, uiStage.showsChlgRet));
    AFKRwdManager.getMe();
  }

  // ---- the campaign, whose state is `SysRef.campaign`'s ----

  get stageID(): number {
    return SysRef.campaign.stageID;
  }

  get stageTpl(): AutoHuntingTpl | undefined {
    return SysRef.campaign.stageTpl;
  }

  get autoHunting(): boolean {
    return SysRef.autoHuntingManager.isHunting;
  }

  /** The gold of a minute, and the factor by which the VIP level raises an exchange of it. */
  get GOLDNUM(): number {
    return this.stageTpl?.goldEff ?? 0;
  }
  get vipGold(): number {
    return (MyLogicData.data?.vipTpl?.gold ?? 0) / 10_000 + 1;
  }

  /** All three teams, without a battle. The editor follows the saved line-ups by itself. */
  openFormat(): void {
    openCampaignTeams();
  }

  private followCampaign(): void {
    this.watchChest();
    if (this.isOpen) this.hunt?.tick();
  }

  /** Looks whether the chest is full, and again when it will be. */
  private watchChest(): void {
    const { huntInfo, maxHuntT, afkTime } = SysRef.campaign;
    RDBinder.recheck(this);
    clock.cancel(this, this.watchChest);
    if (huntInfo && afkTime < maxHuntT) clock.once(maxHuntT - afkTime, this, this.watchChest);
  }

  /** What the boss button reads, and where it leads. */
  renderStageInfo(useGuide = true): void {
    this.hunt?.drawBoss(useGuide);
  }

  /** Lets claimed rewards fly to their places; the more minutes they stand for, the more coins. */
  showAni(items: readonly Item[], minutes = -1): void {
    // a quick battle can be fought from anywhere, and elsewhere there is nothing to fly to
    if (!this.showsHunt) ItemGetPanel.getMe().showPanel(items);
    else this.hunt?.showRewards(items, minutes < 0 ? Math.ceil(this.cumulativeTimer / 60_000) : minutes);
  }

  private get showsHunt(): boolean {
    return this.isOpen && this.view.visible && MapSwitchTool.isInAct(MapActType.AUTO_HUNT);
  }

  // ---- what fields and scenes tell it ----

  /** The idle scene has opened or closed, and the chest with it. */
  showChest(): void {
    if (this._uiInited) this.view.boxHuntTreasure.visible = this.autoHunting;
  }

  set hideWLoading(loading: boolean) {
    this.loading = loading;
    if (!this._uiInited) return;
    this.view.boxHideWLoading.visible = !loading;
    this.swellScore();
  }

  set played(score: Played | undefined) {
    this.isNewScore = Boolean(this.score && score && this.score.res !== score.res);
    this.score = score;
    if (!this._uiInited) return;
    const { labRes, imgRes, labTeam1, labTeam2 } = this.view;
    labRes.text = score?.res ?? '';
    for (const part of [imgRes, labTeam1, labTeam2]) part.visible = score !== undefined;
    if (!score) return;
    labTeam1.text = String('round' in score ? score.round + 1 : score.leftIndex);
    labTeam2.text = String('round' in score ? score.round + 1 : score.rightIndex);
    this.swellScore();
  }

  /** Who has won the last battle of a series is told by this alone. */
  private swellScore(): void {
    if (!this.isNewScore || this.loading) return;
    const { labRes } = this.view;
    this.isNewScore = false;
    labRes.scale = SCORE.swells;
    tween(labRes, { scale: 1 }, SCORE.ms, { delay: SCORE.stays, ease: ease.quadIn, replace: true });
  }

  /** Up to this level a battle's loading is shown by a bar that only pretends. */
  get fakeLoadingLev(): number {
    return this.getGpV(GP_FAKE_LOADING_LEVEL);
  }

  /** Shows the buttons that the mode and the round allow, each in its own place: many tap where one comes before it is there. */
  adjustPanel4Act(): void {
    if (!this._uiInited) return;
    const { btnSkip, btnExit } = this.view;
    const field = SysRef.combatChlgManager.curField;
    btnSkip.visible = field?.showsSkip ?? true;
    btnSkip.gray = Boolean(field?.skipRefusal);
    btnExit.visible = field?.canGiveUp ?? false;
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
    this.hunt = new HuntControls(view);
    this.hideWLoading = this.loading;
    this.showChest();
    this.played = this.score;

    // this one closes the battle, not the HUD
    view.btnClose.off('tap', this, this.closeMe);
    view.btnClose.on('tap', this, () => SysRef.combatChlgManager.curField?.checkFinishChlg());
    view.btnSkip.on('tap', this, this.skip);
    view.btnExit.on('tap', this, this.askToLeave);
    view.btnSpeed.on('tap', this, () => this.speed.next());
    view.btnBuff.on('tap', this, () => FmtSumPanel.getMe().openMe());
    view.btnAllBuff.on('tap', this, () => CombatBuffManager.getMe().openMe());
    RDBinder.recheck(this);
  }

  override afterOpen(): void {
    this.speed.refused = false;
    this.hunt?.lift(true);
    this.followScene();
    this.renderStageInfo();
  }

  override afterClose(): void {
    this.hunt?.lift(false);
    this.followScene();
  }

  override hideByCmder(commander: object, hide: boolean): void {
    super.hideByCmder(commander, hide);
    clock.later(this, this.followSight);
  }

  private followScene(): void {
    if (!this._uiInited) return;
    this.view.boxHead.visible = MapSwitchTool.isInAct(MapActType.AUTO_HUNT);
    // a field that is closed while it loads doesn't say that this has ended
    if (!SysRef.combatChlgManager.curField) this.hideWLoading = false;
    this.adjustPanel4Act();
    this.speed.restore(this.isOpen);
    this.followSight();
  }

  private followSight(): void {
    this.hunt?.run(this.showsHunt);
  }

  private skip(): void {
    const field = SysRef.combatChlgManager.curField;
    const refusal = field?.chlgInfo && field.skipRefusal;
    if (refusal) SendMsgTools.message(refusal);
    else field?.checkFinishChlg();
  }

  private askToLeave(): void {
    const leave = SysRef.combatChlgManager.curField?.wayOut();
    MessageBox.showInBattle(StrTools.formatHTMLById(REALLY_LEAVE), () => leave?.());
  }
}
