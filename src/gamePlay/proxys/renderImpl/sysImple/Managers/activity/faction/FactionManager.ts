/*
 * Runs the page of the faction match, with the period's camp, the rewards left today, the lent
 * heroes and the search for a rival. What the server knows is read from info.factioninfo, which
 * may be null; the countdown is kept here. A tap requests a match, a successful answer starts the
 * countdown, and at its end FactionMatchResultPanel opens with the rival from factiontarget. A
 * rematch takes the same path from the request on.
 */
import { clock } from '#engine';
import type { pbFactionBattleOperate, stFactionSave } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { fuyinUI } from '#ui/fuyinUI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { Card, STRANGER } from '../../card/cardBase/Card.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { AdventureTaskManager, hasTaskToClaim } from '../adventure/AdventureTaskManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { ClosingReminder } from '../base/ClosingReminder.ts';
import { showCampFlag } from './campFlag.ts';
import { FactionCmd, FactionCode, FactionParameter } from './FactionCmd.ts';
import { FactionMatchResultPanel } from './FactionMatchResultPanel.ts';
import { FactionTpl } from './FactionTpl.ts';

const Text = { RULES: 1511, REWARDS_LEFT: 1552, MATCHING: 1585 } as const;

/** Matches against other players, in which heroes of the period's camp are lent to whoever wants them. */
export class FactionManager extends ActivityImpl<fuyinUI> {
  /** The seconds that the search for a rival still takes, while it runs. */
  private secondsLeft?: number;
  /**
   * Filled in initPanel; until then it is empty and the loops over it do nothing.
   */
  private lent: ShownFigure[] = [];
  private readonly reminder = new ClosingReminder(
    this,
    FactionParameter.WARNING_DAYS,
    (days) => `结晶兑换时间不足${days}天注意及时兑换心仪奖励`,
    () => this.Master!.openByType(FunID.FACTION_EXCHAGNGE),
  );

  constructor(id: number, frame: ActFrameManager) {
    super(fuyinUI, id, frame);
  }

  override initManager(): void {
    this.listen(FactionCmd.RET_FACTION_ACT, this.retFactionOperate);
    this.listen([UINotice.MAP_CHANGE, Session.NEW_DAY], this.openAfkShopTips);
    // The panel shows the balances of the coins, which would otherwise go stale while it is open.
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
  }

  // ---- how things stand ----

  get factionInfo(): stFactionSave | null {
    return this.info.factioninfo;
  }

  get campType(): number {
    // Without any info the camp is -1.
    return this.factionInfo?.camptype ?? -1;
  }

  get campTpl(): FactionTpl | undefined {
    return FactionTpl.peek(this.campType);
  }

  /**
   * Counts down: it is what can still be won today, so 0 means that nothing is left, and also that
   * there is no info yet.
   */
  get nowRewardCnt(): number {
    return this.factionInfo?.dayrewardNum ?? 0;
  }

  get rewardsInWords(): string {
    return StrTools.toStr(Text.REWARDS_LEFT, [this.nowRewardCnt, this.getGpV(FactionParameter.REWARDS)]);
  }

  get running(): boolean {
    // Compared with undefined because 0 still counts as running: the search ends one tick after 0
    // is reached, or later if countDown has to wait.
    return this.secondsLeft !== undefined;
  }

  /** The heroes that are lent. */
  get aidCards(): Card[] {
    // Makes new cards at each call, so whoever needs to compare them later must keep one result.
    // The flag and the foreign owner set them apart from the player's own heroes.
    return (this.factionInfo?.robot ?? []).map((record) => {
      const card = new Card(record);
      card.aid = true;
      card.playerOnlyID = STRANGER;
      return card;
    });
  }

  override checkTip(): boolean {
    return hasTaskToClaim(this) || this.nowRewardCnt > 0;
  }

  override infoUpdate(): void {
    if (!this.factionInfo) return;
    // Having info but no row for its camp closes the event, and the steps below are skipped.
    // Having no info at all changes nothing.
    if (!this.campTpl) {
      this.open = false;
      return;
    }
    if (this.isOpen) AdventureTaskManager.getMe().follow(this);
    FactionMatchResultPanel.getMe().redraw();
    this.openAfkShopTips();
  }

  private openAfkShopTips(): void {
    this.reminder.check();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.factionField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    this.lent = [view.boxAid0, view.boxAid1, view.boxAid2].map((box) => new ShownFigure(box));
    view.btnMatch.on('tap', this, this.match);
    view.btnTask.on('tap', this, () => AdventureTaskManager.getMe().showFor(this));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
    view.btnCampIntro.on('tap', this, this.showCampIntro);
  }

  showCampIntro(): void {
    if (this.campTpl) IntroPanel.getMe().showIntro(this.campTpl.strID);
  }

  override renderPanel(): void {
    const { view } = this;
    view.labCnt.text = this.rewardsInWords;
    view.labCamp.text = this.campTpl?.desc ?? '';
    showCampFlag(view.imgCamp, this.campType);
    view.listCoin.array = splitAsInt(this.actControlTpl.orther, '|').map((coin) => ({
      iconType: CoinType.getCoinIcon(coin),
      coinCnt: StrTools.getCurrencyStr(CoinType.getCoinNum(coin)),
    }));
    view.boxMatch.visible = this.running;
    view.labMatch.text = this.secondsLeft ?? '';
    view.imgTaskTip.visible = hasTaskToClaim(this);
    const heroes = this.aidCards;
    // Goes through the figures and not the heroes, so a place without a hero is given undefined
    // and doesn't keep the one from an earlier draw.
    this.lent.forEach((figure, i) => {
      figure.show(heroes[i]?.ModelUI);
    });
  }

  override afterOpen(): void {
    super.afterOpen();
    // During a countdown the rival stays hidden, even if the info already names him; countDown
    // shows him when it is over.
    if (!this.running) this.showRival();
  }

  /**
   * The countdown isn't stopped here. It runs on while the page is closed, and the next opening
   * shows the rival once it has ended.
   */
  override afterClose(): void {
    for (const figure of this.lent) figure.show();
    FactionMatchResultPanel.getMe().closeMe();
  }

  private showRival(): void {
    const rival = this.factionInfo?.factiontarget;
    if (rival) FactionMatchResultPanel.getMe().open(rival);
  }

  // ---- matching ----

  private match(): void {
    // The order matters: a running search is tested first, so that a tap can't reveal the rival
    // early or send a second request. A rival who is already known is shown again, and a new one
    // is requested only when there is none.
    if (this.running) SendMsgTools.msgByID(Text.MATCHING);
    else if (this.factionInfo?.factiontarget) this.showRival();
    else this.operate(FactionCmd.OPT_MATCH);
  }

  rematch(): void {
    this.operate(FactionCmd.OPT_REMATCH);
  }

  /** Nobody fights the new rival unseen. */
  mayFight(): boolean {
    // As long as a rematch request is unanswered the rival on show may be replaced, so fighting is
    // refused with a message until the answer is there.
    const isChanging = this.isOnItsWay(FactionCmd.REQ_FACTION_ACT, { operate: FactionCmd.OPT_REMATCH });
    if (isChanging) SendMsgTools.msgByID(Text.MATCHING);
    return !isChanging;
  }

  operate(operate: number): void {
    this.request(FactionCmd.REQ_FACTION_ACT, { operate });
  }

  private retFactionOperate({ operate, ret }: pbFactionBattleOperate): void {
    SendMsgTools.msgByOper(FactionCmd.RET_FACTION_ACT, ret);
    // The message above is for any answer. Refusals, and answers to other operations such as
    // OPT_FIGHT, go no further and start no countdown.
    if (ret !== FactionCode.MATCHED || (operate !== FactionCmd.OPT_MATCH && operate !== FactionCmd.OPT_REMATCH)) return;
    // Closes the former rival's window, which would otherwise stay up through the search after a
    // rematch.
    FactionMatchResultPanel.getMe().closeMe();
    this.secondsLeft = this.getGpV(FactionParameter.SECONDS);
    clock.loop(1000, this, this.countDown);
    this.redraw();
  }

  private countDown(): void {
    // who reads the rules or his tasks meanwhile isn't torn away, and meets the rival when he is back
    if (!this.secondsLeft && this.isOpen && UIStage.getInstance().panelsAbove(this.view).length) return;
    // From 3 the ticks give 2, 1, 0 and then undefined, so the search takes four ticks and not
    // three. Undefined is what makes running false below.
    this.secondsLeft = this.secondsLeft ? this.secondsLeft - 1 : undefined;
    this.redraw();
    if (this.running) return;
    // Cancelled only at the end, so a tick that returned early above is followed by another try a
    // second later.
    clock.cancel(this, this.countDown);
    // If the page is closed by now, nothing pops up, and afterOpen shows the rival later.
    if (this.isOpen) this.showRival();
  }
}
