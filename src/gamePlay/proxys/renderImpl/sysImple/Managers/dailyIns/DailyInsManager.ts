/*
 * Keeps the player's progress in the daily dungeons, draws the window and sends fights and sweeps.
 * MSG_INFO replaces the progress, then the window is redrawn and the red dot rechecked. What is
 * drawn or offered is worked out from table, progress and VIP allowance through dungeonsOf and
 * sweepOf. The progress from before a battle is kept besides the latest one: DailyInsField uses it
 * to tell a first clear and then moves it on. Requests leave through one private method, which
 * holds back while another is on its way.
 */
import type { stDailyInsData, stDailyInsQueryIn, stSyncDailyInsData } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { fuben1UI } from '#ui/fuben1UI';
import { SysRef } from '../../SysRef.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import type { Step } from '../training/dungeonSteps.ts';
import { stepsOf } from '../training/dungeonSteps.ts';
import { askToSweep, slideToRecommended } from '../training/showStep.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { vipRows } from '../vip/vipRules.ts';
import { DailyInsCmd } from './DailyInsCmd.ts';
import { DailyInsTpl } from './DailyInsTpl.ts';
import type { Dungeon } from './dailyInsRules.ts';
import { dungeonsOf, invites, sweepOf } from './dailyInsRules.ts';
import { WipeTipPanel } from './WipeTipPanel.ts';

const Text = { OPENS_AT: 50, FREE_LEFT: 523, LEFT: 524, USED_UP: 687, HELP: 2151 };
const DOT = genType(FunID.DAILYINS, 0, 0);

const picture = (name: string) => getFullResUrl('uiAtlasClip', 'richangfuben', name);
const level = () => MyLogicData.getLevel();
const beckons = (dungeon: Dungeon) => invites(dungeon, level(), MyLogicData.getCP());

/** The daily dungeons: each is a ladder of difficulties, which are beaten once and swept from then on. */
export class DailyInsManager extends ManagerBase<fuben1UI> {
  /**
   * Undefined until the first MSG_INFO, which differs from an empty list: the red dot stays off
   * until something has been told.
   */
  private progress?: stDailyInsData[];
  /** As it was before the battle: the new one comes before the result does. */
  private before: stDailyInsData[] = [];
  private tab = 0;

  constructor() {
    super(fuben1UI, { atlas: 'richangfuben.json', funcId: FunID.DAILYINS, friends: () => [SysRef.trainingManager] });
  }

  override initManager(): void {
    SysRef.trainingManager.registerSysMan(FunID.DAILYINS, this, DOT);
    this.listen(DailyInsCmd.MSG_INFO, this.updateInfo);
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.VIP_LEV_CHANGE, UINotice.MASTER_CP_CHANGE], this.changed);
    FuncOpenManager.bindGuideOtherCond(FunID.DAILYINS, () => !this.progress?.some(({ nLevel }) => nLevel > 0));
    RDBinder.watch(this, DOT, () => {
      const isOpen = this.progress !== undefined && SysRef.funcopenManager.sysAvailable(FunID.DAILYINS);
      return isOpen && this.dungeons.some(beckons);
    });
  }

  /**
   * Computed anew at each read, so a Dungeon that a caller keeps is a snapshot and doesn't follow
   * later messages.
   */
  private get dungeons(): Dungeon[] {
    const mayBuy = SysRef.vipManager.getSPValueByType(VipPrivilegeType.DAILY_INS);
    return dungeonsOf(DailyInsTpl.all, this.progress ?? [], mayBuy);
  }

  private get dungeon(): Dungeon {
    return this.dungeons[this.tab]!;
  }

  hasPassed(insID: number): boolean {
    const row = this.dungeons.flatMap(({ rows }) => rows).find((row) => row.insID === insID);
    // With nLevel 3, difficulties 1 to 3 have been passed and 4 hasn't. An insID found in no
    // dungeon gives false, as no nType matches an undefined type.
    return this.before.some(({ nType, nLevel }) => nType === row?.type && nLevel >= row.diff);
  }

  updatePreInfo(): void {
    // Both fields now share one array, which works because updateInfo replaces the progress and
    // never edits it.
    this.before = this.progress ?? [];
  }

  // ---- what it hears ----

  private updateInfo({ datas }: stSyncDailyInsData): void {
    // The first message fills both, so that what was passed in earlier sessions isn't taken for a
    // first clear.
    if (!this.progress) this.before = datas;
    this.progress = datas;
    this.changed();
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.dailyInsField.openByCombating() && super.beforeOpen();
  }

  override initPanel(): void {
    const { view } = this;
    SysRef.trainingManager.leadBack(view.btnClose);
    view.listTab.selectHandler = (index) => this.choose(index);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnFree.on('tap', this, () => this.sweep(this.dungeon, this.dungeon.free));
    view.btnAuto.on('tap', this, this.sweepTheRest);
    view.checkAuto.on('change', this, this.redraw);
  }

  override afterOpen(): void {
    slideToRecommended(this.view.listIns);
  }

  override turnToSource(itemId: number): void {
    // Takes the first dungeon that the player's level opens and that gives the item at some
    // difficulty; without one the tab stays.
    const tab = this.dungeons.findIndex(
      ({ first, rows }) => level() >= first.enterLev && rows.some(({ rwd }) => ItemTool.isAmong(itemId, rwd)),
    );
    if (tab >= 0) this.turnTo(tab);
  }

  private choose(index: number): void {
    const enterLev = this.dungeons[index]?.first.enterLev;
    if (enterLev === undefined) return;
    // The mark on the chosen tab comes from this.tab in draw, not from the list's selection, so a
    // locked tab never looks chosen.
    this.view.listTab.selectedIndex = -1;
    if (level() < enterLev) SendMsgTools.msgByID(Text.OPENS_AT, [enterLev]);
    else this.turnTo(index);
  }

  private turnTo(tab: number): void {
    this.tab = tab;
    this.draw();
    slideToRecommended(this.view.listIns);
  }

  override draw(): void {
    const { view, dungeons, dungeon } = this;
    const { first, rows, passed, free, buyable } = dungeon;
    view.listTab.array = dungeons.map((one, i) => ({
      icon: picture(one.first.tabIcon),
      words: one.first.tabName,
      selected: { visible: i === this.tab },
      mask: { visible: level() < one.first.enterLev },
      ball: { visible: beckons(one) },
    }));
    view.imgBg.skin = picture(first.res);
    const steps = stepsOf(rows, passed, ({ chlgCP }) => MyLogicData.getCP() >= chlgCP);
    if (!passed) steps[0]!.isRecommended = true; // also while it is too strong
    view.listIns.array = steps;

    // With free entries left, or at VIP 0, the text gives the free count; otherwise it gives what
    // can be bought.
    const buys = !free && MyLogicData.VipLev > 0;
    view.htmlTime.html = StrTools.formatHTMLById(buys ? Text.LEFT : Text.FREE_LEFT, [buys ? buyable : free]);
    // Set before sweepsAll is read below, which counts the tick only while imgAuto is visible.
    view.imgAuto.visible = SysRef.funcopenManager.sysAvailable(FunID.INS_WIPE);
    view.btnFree.disabled = !free || !passed;
    view.btnAuto.label = this.sweepsAll ? '一键扫荡' : free ? '免费扫荡' : '钻石扫荡';
    view.btnAuto.disabled = !(this.sweepsAll ? dungeons : [dungeon]).some((one) => sweepOf(one).count);
  }

  private get sweepsAll(): boolean {
    return this.view.imgAuto.visible && this.view.checkAuto.selected;
  }

  /** Whether the dungeon that is shown can be swept once more today, be it for a price. */
  get maySweep(): boolean {
    return this.dungeon.free + this.dungeon.buyable > 0;
  }

  // ---- what it sends ----

  /** Fights the next difficulty, or sweeps a passed one once. */
  enter({ tpl: { type, diff, price }, state }: Step<DailyInsTpl>): void {
    const { free, buyable } = this.dungeon;
    const send = () => this.send({ nType: type, nLevel: diff });
    const question = `是否花费<span style='color:#61889f'>${price}钻石</span>扫荡一次`;
    // The next difficulty is sent without a question even when no free entry is left; only a sweep
    // asks about its price. With 11 VIP rows, players below level 10 are pointed to a higher
    // level, and those at 10 are told that all is used up.
    if (free || state === 'next') send();
    else if (buyable) MessageBox.showMsg(question, send);
    else if (MyLogicData.VipLev < vipRows().length - 1) SendMsgTools.message('提升VIP可获得更多次数');
    else SendMsgTools.msgByID(Text.USED_UP);
  }

  /** An entry is being used that still counts as free here: another one could be paid for unasked. */
  private mustWait(): boolean {
    return this.isOnItsWay(DailyInsCmd.REQ_CHLG);
  }

  private sweepTheRest(): void {
    if (this.mustWait()) return;
    // Kept for the callback, so that a confirmation sweeps the dungeon and the count he was asked
    // about, even if he has changed the tab since.
    const { dungeon } = this;
    // With difficulty 3 passed, no free entry and 2 to buy at 50 each, this is 2 for 100; with 1
    // free entry it is 1 for 0.
    const { count, price } = sweepOf(dungeon);
    if (this.sweepsAll) WipeTipPanel.getMe().open(this.dungeons.filter((one) => sweepOf(one).count));
    else askToSweep(count, price, () => this.sweep(dungeon, count));
  }

  private sweep(dungeon: Dungeon, num: number): void {
    this.send({ nType: dungeon.first.type, nLevel: dungeon.passed, num });
  }

  /**
   * Puts all dungeons into one request, since send would hold back a second one while the first is
   * on its way.
   */
  sweepAll(dungeons: readonly Dungeon[]): void {
    const all = dungeons.map((one) => ({
      val1: one.first.type,
      val2: one.passed,
      val3: sweepOf(one).count,
    }));
    this.send({ all });
  }

  private send(body: Partial<stDailyInsQueryIn>): void {
    // Checked here too because a confirmation may come long after its question; a request that
    // meets another on its way is dropped without a message.
    if (!this.mustWait()) this.request(DailyInsCmd.REQ_CHLG, body, DailyInsCmd.MSG_INFO);
  }
}
