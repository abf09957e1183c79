/*
 * Keeps the client's state of the endless trial and leads a run from its page into each wave. A
 * challenge brings heroes and a line-up, the editor opens on them, and saving it asks for buffs. A
 * chosen buff leads to the request to enter, and the notice of the wave closes page and choice and
 * hands the wave to the battle's panel. Synced data feed the page, the red dots and the getters
 * that others read. A few flags remember between messages what the player is waiting for.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  pbSyncEndlessFightOfflineInfo,
  stEndlessfightIngData,
  stSyncEndlessfightData,
  stSyncHeroList,
} from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { fubenshilianUI } from '#ui/fubenshilianUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { bagCards } from '../card/bagQueries.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { CardFormatCmd } from '../card/format/CardFormatCmd.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { HeroExpdCmd, HeroListType } from '../heroExpd/HeroExpdCmd.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RankCmd } from '../rank/RankCmd.ts';
import { RankType } from '../rank/RankType.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { FunShopManager } from '../shop/FunShopManager.ts';
import { unlockGoods } from '../shop/progress.ts';
import { ShopGate, ShopID } from '../shop/ShopCmd.ts';
import { type BuffChoice, BuffPanel } from './BuffPanel.ts';
import { BuffRwdPanel } from './BuffRwdPanel.ts';
import type { PodiumPlace } from './cells/TopThreeRoleBox.ts';
import { EndlessCmd, EndlessCode, GP_REWARD_STEP } from './EndlessCmd.ts';
import { nextFirstPrize, rankPrize, rewardWaves } from './endlessRules.ts';
import { RankPanel } from './RankPanel.ts';
import { RwdPanel } from './RwdPanel.ts';
import { SupportType } from './SupportCmd.ts';
import { SupportPanel } from './SupportPanel.ts';
import { TrialRoster } from './TrialRoster.ts';
import { TrialDot } from './trialDots.ts';

const Text = { FOUGHT_TODAY: 787, STARTS_AT: 788, WAVE: 796, HELP: 856, ONCE_MORE: 871 };
const Colour = { FOUGHT: '#6fce6c', NOT_YET: '#d93c3c' };
const TAB = 0;
/** Refusals after which a run goes on as it was. */
const HARMLESS: readonly number[] = [
  EndlessCode.UNFINISHED,
  EndlessCode.CHOSEN_ALREADY,
  EndlessCode.NOT_REACHED,
  EndlessCode.CLAIMED_ALREADY,
];

/** The endless trial: wave after wave with one line-up, as far as it gets. The server holds the run. */
export class EndlessPracticeManager extends ManagerBase<fubenshilianUI> {
  /**
   * Undefined until the first sync. The getters then give 0 or an empty list, so others can read
   * them at any time.
   */
  private info?: stSyncEndlessfightData;
  /** The same with the ranking, which most of them leave out. */
  private ranking?: stSyncEndlessfightData;
  /** The run that a login has found between two waves. */
  private unfinished?: pbSyncEndlessFightOfflineInfo;
  private readonly roster = new TrialRoster(FmtType.ENDLESS_PRACTICE);
  /** The player has just asked for the trial: he is shown the next choice, and the battle after it. */
  private _firstEnter = true;
  /** He waits for the editor of line-ups. */
  private _openPanel = false;
  /** A list of heroes has come before the bag that has them. */
  private awaitsBag = false;

  constructor() {
    super(fubenshilianUI, { atlas: 'fuben.json', funcId: FunID.ENDLESS_PRACTICE });
  }

  override initManager(): void {
    SysRef.trainingManager.registerSysMan(FunID.ENDLESS_PRACTICE, this, TrialDot.HUB);
    SysRef.pracMainMan.addPage(TAB, this);
    this.listen(EndlessCmd.MSG_FIGHTTEAM, this.updatePanelData);
    this.listen(HeroExpdCmd.UPDATE_HEROS, this.takeHeroes);
    // The bag is refreshed on many occasions. Only the first refresh after a list of heroes that
    // came too early opens the editor, and the flag is cleared so that later ones don't.
    this.listen(CardCmd.BAG_REFRESH, () => {
      if (this.awaitsBag) this.openAdv();
      this.awaitsBag = false;
    });
    this.listen(CardFormatCmd.MSG_ADVFORMAT, this.takeLineUp);
    this.listen(EndlessCmd.RET_BUFF_LIST, this.takeChoice);
    for (const cmd of [EndlessCmd.RESULT, EndlessCmd.RET_BUFF_LIST, EndlessCmd.CHOOSE_BUFF, EndlessCmd.REQ_ENTER])
      this.onResult(cmd, 'any', this.handleBuffRet);
    this.listen(EndlessCmd.RET_BUFF, this.waveBegins);
    this.listen(EndlessCmd.MSG_FIGHT_CONTINUE, (run) => {
      this.unfinished = run;
    });
    // A run remembered from before must not be taken up after a new entry or a new day. A run that
    // was told before ENTERED is forgotten as well.
    this.listen([Session.ENTERED, Session.NEW_DAY], () => {
      this.unfinished = undefined;
    });
    // The challenge is sent again only while the line-up is being edited with a hired hero in it.
    // The new list of heroes then reaches openAdv, which refreshes the open editor.
    this.listen(Session.NEW_DAY, () => {
      // whom he has hired goes home
      if (this.roster.isEdited && this.roster.hasHired) this.sendRpcNotice(EndlessCmd.REQ_CHALLENGE);
    });
    this.listen(RankCmd.RET_RANK_INFO, (ranking) => {
      if (ranking.type === RankType.ENDLESS && this.isOpen) RankPanel.getMe().showMe(ranking);
    });
    unlockGoods(ShopGate.ENDLESS, () => this.topFloor);
    this.watchDots();
  }

  private watchDots(): void {
    const support = SupportPanel.getMe();
    // Each of these dots also needs the trial to be available to the player, whatever its own
    // condition says.
    const watch = (dot: number, isDue: () => boolean) =>
      RDBinder.watch(this, dot, () => SysRef.funcopenManager.sysAvailable(FunID.ENDLESS_PRACTICE) && isDue());
    watch(TrialDot.ENDLESS_REWARD, () => this.hasReward);
    watch(TrialDot.ENDLESS_FIGHT, () => this.todayTopFloor === 0);
    watch(TrialDot.ENDLESS_SUPPORT, () => support.mayLend);
    RDBinder.lightAlso(TrialDot.ENDLESS_SUPPORT, TrialDot.ENDLESS_DISPATCH);
    // The reward and the fight light the tab, and the tab lights the hub.
    RDBinder.lightAlso(TrialDot.ENDLESS_REWARD, TrialDot.ENDLESS_TAB);
    RDBinder.lightAlso(TrialDot.ENDLESS_FIGHT, TrialDot.ENDLESS_TAB);
    RDBinder.lightAlso(TrialDot.ENDLESS_TAB, TrialDot.HUB);
    // What may be lent isn't part of the synced data, so the support panel has to call for a new
    // check itself. This must be set before the next line, which passes on the function that
    // stands here at that moment.
    support.onChange = () => RDBinder.recheck(this);
    this.listen([UINotice.FUNC_CONDITION_INITED, UINotice.MASTER_LEVEL_CHANGE], support.onChange);
  }

  // ---- what others ask ----

  /** The best wave of all times, that of today, and the one at which today's runs begin. */
  get topFloor(): number {
    return this.info?.TopIndex ?? 0;
  }
  get todayTopFloor(): number {
    return this.info?.dailyTopIndex ?? 0;
  }
  get startFloor(): number {
    return this.info?.dailyBeginIndex ?? 0;
  }

  /** The last wave whose daily reward has been paid. */
  get rwdIndex(): number {
    // When no daily reward has been paid, the wave before today's start counts as the last one
    // paid: a start at 21 gives 20, so that 21 is the first still owed.
    return this.info?.dailyprizeindex || this.startFloor - 1;
  }

  /** The player's place; 0 for none. */
  get rankIndex(): number {
    // A name found at index 0 gives place 1. A name that isn't found gives -1 + 1 = 0, and then
    // the server's own myrank counts.
    return (this.ranking?.rankName.indexOf(LoginInfo.loginRole) ?? -1) + 1 || (this.ranking?.myrank ?? 0);
  }

  /** The waves whose reward for the first time he has taken. */
  get claimed(): readonly number[] {
    return this.info?.firstdoneprize ?? [];
  }

  readonly rankType = RankType.ENDLESS;

  get fightFormat(): (Card | undefined)[] {
    return this.roster.fightFormat;
  }

  get buffPanel(): BuffPanel {
    return BuffPanel.getMe();
  }

  private get hasReward(): boolean {
    const waves = rewardWaves(this.getGpV(GP_REWARD_STEP));
    // The best wave of all times decides here, not today's, so a reward stays due on later days
    // until it is taken.
    return waves.some(({ wave }) => wave <= this.topFloor && !this.claimed.includes(wave));
  }

  private updatePanelData(info: stSyncEndlessfightData): void {
    this.info = info;
    // A sync without names doesn't overwrite a ranking that has them. The first to come while the
    // page is open is kept even when empty, so that draw can tell an empty ranking from one that
    // hasn't come.
    if (info.rankName.length || (this.isOpen && !this.ranking)) this.ranking = info;
    SysRef.shopManager.checkTip();
    RDBinder.recheck(this);
    this.redraw();
    RwdPanel.getMe().redraw();
    BuffRwdPanel.getMe().redraw();
  }

  // ---- the page ----

  /** Whoever is in the middle of a run, of either trial, is taken there instead. */
  override beforeOpen(): boolean {
    // Resuming acts as well as answers: it may open a choice or send a request. The camp trial is
    // tried first, and the endless one only if that has no run.
    return !(SysRef.campPrac.resume() || this.resume());
  }

  override initPanel(): void {
    const { view } = this;
    view.btnCha.on('tap', this, this.challenge);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnRank.on('tap', this, () => SysRef.rankManager.reqRankInfo(RankType.ENDLESS));
    view.btnSupport.on('tap', this, () => SupportPanel.getMe().openByIndex(SupportType.SUPPORT_ME));
    view.btnRwd.on('tap', this, this.openRwd);
    view.btnShop.on('tap', this, () => FunShopManager.getMe().openByID(ShopID.ENDLESS_PRACTICE));
    RDBinder.bindRD(view.imgTipFriend, TrialDot.ENDLESS_SUPPORT);
    RDBinder.bindRD(view.imgTipFight, TrialDot.ENDLESS_FIGHT);
    RDBinder.bindRD(view.imgTipRwd, TrialDot.ENDLESS_REWARD);
    RDBinder.bindRD(view.imgTipGoods, SysRef.shopManager.getShopRD(ShopID.ENDLESS_PRACTICE));
  }

  override openSource(itemId: number): boolean {
    const isSold = SysRef.shopManager.sells(ShopID.ENDLESS_PRACTICE, itemId);
    if (isSold) FunShopManager.getMe().openByID(ShopID.ENDLESS_PRACTICE, false, itemId);
    return isSold;
  }

  override afterOpen(): void {
    // The next choice of buffs is then shown at once instead of being put off.
    this._firstEnter = true;
    // what a run has earned comes just before the player is led back here
    const earned = ItemGetPanel.getMe();
    if (earned.isOpen) UIStage.getInstance().openByMe(earned.view, earned);
  }

  override askServer(): void {
    this.sendRpcNotice(EndlessCmd.MSG_FIGHTTEAM);
  }

  override draw(): void {
    const { view, topFloor, todayTopFloor, startFloor, rankIndex } = this;
    for (const [i, box] of [view.box0, view.box1, view.box2].entries()) box.dataSource = this.placeAt(i);
    // An undefined rank means that the ranking hasn't come, while 0 means that the player has no
    // place in it.
    RankType.setRankRes(this.ranking && rankIndex, view.labRank);
    view.labTopFloor.text = topFloor;
    view.labTodayTopFloor.text = todayTopFloor;
    view.labTodayTopFloor.color = todayTopFloor ? Colour.FOUGHT : Colour.NOT_YET;
    // Starting at 21 and reaching 25 today makes 25 - 21 + 1 = 5 waves. If the best of today is
    // the starting wave itself, the text stays empty.
    const hasGoneOn = todayTopFloor > 0 && todayTopFloor !== startFloor;
    view.labTodayFloor.text = hasGoneOn ? StrTools.toStr(Text.FOUGHT_TODAY, [todayTopFloor - startFloor + 1]) : '';
    view.labStartFloor.text = StrTools.toStr(Text.STARTS_AT, [startFloor]);
    view.labStartFloor.visible = startFloor > 1;
    view.listRwd.array = nextFirstPrize(topFloor);
    view.listRankRwd.array = rankPrize(rankIndex);
    view.labNoRwd.visible = view.listRwd.array.length === 0;
    view.labNoRankRwd.visible = this.ranking !== undefined && view.listRankRwd.array.length === 0;
  }

  private placeAt(i: number): PodiumPlace | null | undefined {
    // Undefined stands for a ranking that hasn't come, null for a place that nobody holds.
    if (!this.ranking) return undefined;
    const { rankName, rankIndex, rankBodyId } = this.ranking;
    const name = rankName[i];
    const reached = StrTools.toStr(Text.WAVE, [rankIndex[i] ?? 0]);
    return name ? { name, reached, model: rankBodyId[i] ?? 0 } : null;
  }

  override afterClose(): void {
    const { box0, box1, box2 } = this.view;
    for (const box of [box0, box1, box2]) box.dataSource = undefined;
    // A line-up that comes after the page has closed must not open the editor.
    this._openPanel = false;
  }

  openRwd(): void {
    RwdPanel.getMe().openMe();
  }

  // ---- setting out ----

  private challenge(): void {
    const ask = () => {
      // A line-up or a refusal may answer. takeLineUp uses up the flag set below, and
      // handleBuffRet clears it on a result.
      const answers = [CardFormatCmd.MSG_ADVFORMAT, EndlessCmd.RESULT];
      if (this.request(EndlessCmd.REQ_CHALLENGE, undefined, answers)) this._openPanel = true;
    };
    if (this.todayTopFloor > 0) MessageBox.showMsg(StrTools.formatHTMLById(Text.ONCE_MORE), ask);
    else ask();
  }

  private takeHeroes(list: stSyncHeroList): void {
    if (list.funcType !== HeroListType.ENDLESS_PRAC) return;
    this.roster.take(list);
    // Heroes can't be shown from an empty bag, so the editor waits for the next refresh of it.
    this.awaitsBag = !bagCards().length;
    if (!this.awaitsBag) this.openAdv();
  }

  /** The heroes and the line-up come in either order, and the editor needs both. */
  private takeLineUp(): void {
    if (this._openPanel) this.openAdv();
    this._openPanel = false;
  }

  private openAdv(): void {
    // An open editor is refreshed wherever the player is. A new one opens only on the open page
    // and where the challenge was asked, and saving it goes on to the buffs.
    if (this.roster.isEdited) this.roster.refreshEditor();
    else if (this.isOpen && this.isWhereAsked(EndlessCmd.REQ_CHALLENGE))
      this.roster.openEditor({ reqSaveCallBack: () => this.reqBuffs() });
  }

  // ---- from wave to wave ----

  reqBuffs(): void {
    this.request(EndlessCmd.RET_BUFF_LIST, undefined, EndlessCmd.RESULT);
  }

  reqEnter(): void {
    this.request(EndlessCmd.REQ_ENTER, undefined, [EndlessCmd.RET_BUFF, EndlessCmd.RESULT]);
  }

  /** Who has gone elsewhere isn't disturbed: a buff is chosen for him. */
  private takeChoice(choice: BuffChoice): void {
    // An empty choice is ignored and leaves a remembered run in place.
    if (!choice.buff.length) return;
    this.unfinished = undefined;
    if (this._firstEnter || MapSwitchTool.isInAct(MapActType.ENDLESS_PRACTICE)) this.buffPanel.showPanel(choice);
    else this.buffPanel.putOff(choice);
  }

  private handleBuffRet({ dwRet }: OperResult): void {
    const field = SysRef.endlessPracField;
    this._openPanel = false;
    // Only this code leads on to the wave. _firstEnter has to be read into open2Combat before it
    // is cleared, or the first battle wouldn't be shown. Of the other codes, ALL_DEAD (3) breaks
    // the run off, UNFINISHED (5) is harmless and 0 does nothing.
    if (dwRet === EndlessCode.BUFF_CHOSEN) {
      this.buffPanel.dropPending();
      field.open2Combat = this._firstEnter;
      this._firstEnter = false;
      this.reqEnter();
    } else if (dwRet && !HARMLESS.includes(dwRet)) field.breakOff();
  }

  private waveBegins(wave: stEndlessfightIngData): void {
    this.unfinished = undefined;
    this._firstEnter = false;
    // Dismissing marks the choice as made before it closes, so that closing doesn't choose a buff
    // once more.
    this.buffPanel.dismiss();
    this.closeMe();
    BuffRwdPanel.getMe().info = wave;
    // The answer passes through updatePanelData, which also redraws the battle's panel with fresh
    // counters.
    this.sendRpcNotice(EndlessCmd.MSG_FIGHTTEAM);
  }

  /** Goes on with a run where it stands, and gives whether there is one. */
  resume(): boolean {
    const { unfinished, buffPanel } = this;
    const field = SysRef.endlessPracField;
    // A battle that is still going on comes first, and nothing is asked of the server for it.
    if (field.openByCombating()) return true;
    const choice = buffPanel.pending;
    if (!unfinished && !choice) return false;
    this.unfinished = undefined;
    this._firstEnter = field.open2Combat = true;
    // A choice that was put off is shown again. A remembered run at wave 6 asks for buffs if the
    // next buff is due at 6, and enters the wave directly if it is due at 11.
    if (!unfinished) buffPanel.showPanel(choice!);
    else if (unfinished.curchallengeindex === unfinished.nextRandomBuffIndex) this.reqBuffs();
    else this.reqEnter();
    return true;
  }
}
