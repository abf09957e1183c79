/*
 * Holds the chieftain's last sync and derives from it the window, the red dot, the entry among the
 * limited functions and the countdown. A sync sets the shared state first and then runs announce,
 * which refreshes the displays and sets a timer for the next change. Taps go out through operate.
 * It also reports outbid auctions and keeps the dots of the two auction tabs, whose pages are
 * other managers.
 */
import { clock } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type { DailyClanBossSync, pbAutionFailNotice } from '#game/kyr/netconnection/command';
import { weekdayOf } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guildshouling1UI } from '#ui/guildshouling1UI';
import { SysRef } from '../../../SysRef.ts';
import { getTpl } from '../../card/heroTables.ts';
import { ModelType } from '../../card/ModelType.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { LimitFunPanel } from '../../funEntrance/LimitFunPanel.ts';
import { AuctionType, MarketCmd, MarketStatus } from '../../market/MarketCmd.ts';
import { goodsOf } from '../../market/marketRules.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { SubMsgManager, SubMsgSlot } from '../../Seting/SubMsgManager.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { ClanCmd } from '../ClanCmd.ts';
import { ClanRoom, NoGuildText } from '../ClanRoom.ts';
import { ClanDot, takesPartIn } from '../clanDots.ts';
import { asked, timeUntil } from '../clanWords.ts';
import { ClanLeaderCmd } from './ClanLeaderCmd.ts';
import { ClanLeaderRankPanel } from './ClanLeaderRankPanel.ts';
import { ChieftainGp, ClanLeaderTpl, hoursOf, Operate } from './chieftainRules.ts';

const Text = { TAKEN: 20, HELP: 1303 };
const CHIEFTAIN_TAB = 0;
/** Above this level a player is offered a daily reminder. */
const REMINDER_LEVEL = 20;

/** The chieftain whom all guilds fight each day. Its window is also the frame of the two auctions. */
export class ClanLeaderManager extends ClanRoom<guildshouling1UI> {
  protected override readonly noGuildText = NoGuildText.FOR_BATTLES;
  private sync: DailyClanBossSync | null = null;
  /** When he comes, or goes. */
  private deadline = 0;
  /**
   * Kept by market status, apart from the view, so that each draw can set the tab dots again.
   */
  private readonly marketDots = new Map<number, boolean>();
  /**
   * What showChieftain last put up. Undefined means nothing has been since the window closed, so
   * the next draw builds it anew.
   */
  private shown?: { sign: number; model?: PlayerUIRole | null };

  constructor() {
    super(guildshouling1UI, { funcId: FunID.CLAN_LEADER });
  }

  override initManager(): void {
    this.listen(ClanLeaderCmd.MSG_INFO, this.takeSync);
    this.listen(MarketCmd.RET_MARKET_NOTICE, this.tellOutbid);
    // Guild, level and function state all bear on takesPartIn, so a change in any of them decides
    // the entry again without a new sync.
    this.listen([ClanCmd.CLAN_UPDATED, UINotice.MASTER_LEVEL_CHANGE, UINotice.FUNC_CONDITION_INITED], this.announce);
    RDBinder.watch(this, ClanDot.CHIEFTAIN, () => takesPartIn(FunID.CLAN_LEADER) && this.beckons);
  }

  getClanLeaderInfo(): DailyClanBossSync | null {
    return this.sync;
  }

  /** Whose figure today's chieftain has; 0 if there is none. */
  getClanLeaderCardid(): number {
    const { today } = this;
    return (today && QueryTools.getCretTpl(today.bossId, true)?.sign) ?? 0;
  }

  /**
   * Rows are taken by position, not by id: weekday 3 reads index 2. A day without a row gives
   * undefined, which becomes card id 0 and an empty reward list.
   */
  private get today(): ClanLeaderTpl | undefined {
    return ClanLeaderTpl.all[weekdayOf(serverTime()) - 1];
  }

  private get beckons(): boolean {
    const { sync } = this;
    // With 3 fights a day, 3 used and the reward untaken still beckons; once isget is set too, it
    // stops. While he is closed it is false, whatever is left.
    return Boolean(sync?.isOpen && (sync.challengeCount < this.getGpV(ChieftainGp.FIGHTS) || !sync.isget));
  }

  // ---- what it hears ----

  private takeSync(sync: DailyClanBossSync): void {
    this.sync = sync;
    // startSec counts from now. Kept as a moment of server time, it lets later calls work out what
    // is left without a new sync.
    this.deadline = serverTime() + sync.startSec;
    SysRef.clanManager.showClanLeaderTime(sync.startSec);
    SysRef.markManager.refreshMarketClanBonus();
    this.announce();
  }

  /** He stands among the city's running functions from shortly before he comes until he goes. */
  private announce(): void {
    const list = LimitFunPanel.getMe();
    const left = this.deadline - serverTime();
    this.refresh();
    // Announce runs from several messages as well as its own timer; dropping the pending one keeps
    // a single wake-up.
    clock.cancel(this, this.announce);
    // Hidden first, so that each early return below leaves no stale entry behind.
    list.setVis(false, this, FunID.CLAN_LEADER);
    if (!this.sync || left <= 0 || !takesPartIn(FunID.CLAN_LEADER)) return;
    // In seconds. Closed, with 1000 left and a lead of 600, it is 400: the entry stays hidden and
    // announce runs again in 400 seconds, when it is 0 and the entry appears. While he is open it
    // is 0, so the timer waits for the whole of left and then takes the entry away. Closed but
    // within the lead, no timer is set; the next sync moves things on.
    const tooEarly = this.sync.isOpen ? 0 : left - hoursOf(FunID.CLAN_LEADER).lead;
    if (tooEarly <= 0) list.setVis(true, this, FunID.CLAN_LEADER, left, this.sync.isOpen);
    // when he goes, the server may take a while to say so
    if (tooEarly > 0 || this.sync.isOpen) clock.once((tooEarly || left) * 1000, this, this.announce);
  }

  private tellOutbid({ saleID, auctionType }: pbAutionFailNotice): void {
    const page = auctionType === AuctionType.CLAN ? SysRef.markManager : SysRef.markCrossManager;
    const lot = `您竞拍的${goodsOf(saleID)?.name ?? ''}商品被其他玩家竞价`;
    // The two conditions overlap. With the page open only the message appears; with it closed
    // callHere runs, and the message joins it when interrupting is not allowed.
    if (page.isOpen || !SysRef.funcopenManager.mayInterrupt) SendMsgTools.message(lot);
    if (!page.isOpen) page.callHere(asked(`${lot},是否前往查看`), saleID);
  }

  /** The dot on the tab of an auction, by its `MarketStatus`. */
  refreshMarketRedhot(status: number, on: boolean): void {
    this.marketDots.set(status, on);
    this.redraw();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // The base class may refuse first. After that a truthy openByCombating also keeps this window
    // shut, and the reminder below is skipped.
    if (!super.beforeOpen() || SysRef.clanLeaderField.openByCombating()) return false;
    if (MyLogicData.getLevel() > REMINDER_LEVEL && LaunchConfig.isSet('showSubMsg')) {
      SubMsgManager.getMe().checkSubDailyMsg(SubMsgSlot.CLAN_LEADER);
    }
    return true;
  }

  override initPanel(): void {
    const { view } = this;
    view.tabLeaderMarket.on('change', this, this.turnPage);
    view.btnChlg.on('tap', this, () => this.operate(Operate.FIGHT));
    view.boxReward.on('tap', this, () => this.operate(Operate.GET_DIAMOND));
    // Without a sync the tap does nothing.
    view.btnRank.on('tap', this, () => this.sync && ClanLeaderRankPanel.getMe().openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  /** Whoever comes for an auction is led on to that. */
  override afterOpen(): void {
    this.view.tabLeaderMarket.selectedIndex = CHIEFTAIN_TAB;
  }

  override afterClose(): void {
    clock.cancel(this, this.countDown);
    // The model is disposed of here and the record cleared with it; were the sign kept,
    // showChieftain would take the figure for still standing and leave the box empty.
    this.shown?.model?.dispose();
    this.shown = undefined;
  }

  private turnPage(): void {
    if (this.view.tabLeaderMarket.selectedIndex === CHIEFTAIN_TAB) {
      // The auctions are windows of their own, so going back to the chieftain has to close
      // whichever is open.
      for (const page of [SysRef.markManager, SysRef.markCrossManager]) if (page.isOpen) page.closeMe(true);
    }
    this.redraw();
  }

  override draw(): void {
    const { view, sync } = this;
    const fights = this.getGpV(ChieftainGp.FIGHTS);
    const used = sync?.challengeCount ?? 0;
    view.boxClanLeader.visible = view.tabLeaderMarket.selectedIndex === CHIEFTAIN_TAB;
    view.imgLeaderTip.visible = this.beckons;
    view.imgClanMarketTip.visible = Boolean(this.marketDots.get(MarketStatus.OPENIN_CLAN));
    view.imgCrossMarketTip.visible = Boolean(this.marketDots.get(MarketStatus.OPENIN_ALLSERVER));
    view.listRwd.array = this.today?.bossRwd ?? [];
    // Fights left against fights done: with 5 a day and 2 used, this reads 3/5, the progress label
    // 2/5 and the bar 0.4.
    view.labTimes.text = `${fights - used}/${fights}`;
    view.labProgress.text = `${used}/${fights}`;
    view.barProgress.value = used / fights;
    view.itemReward.dataSource = {
      dwBaseId: CoinType.getCoinItem(CoinType.YB),
      dwCount: this.getGpV(ChieftainGp.DIAMONDS),
    };
    view.labReward.text = sync?.isget ? StrTools.toStr(Text.TAKEN) : '挑战奖励';
    // The reward is ready once all fights are used, and until it has been taken.
    view.imgReady.visible = used >= fights && !sync?.isget;
    view.btnChlg.gray = !sync?.isOpen || used >= fights;
    view.labTimeDesc.text = sync?.isOpen ? '活动结束倒计时' : '活动开启倒计时';
    clock.loop(1000, this, this.countDown);
    // Called at once as well, so the label need not wait a second for the loop's first tick. The
    // loop ends in afterClose.
    this.countDown();
    this.showChieftain();
  }

  private showChieftain(): void {
    const sign = this.getClanLeaderCardid();
    // Draw runs often, but the model is replaced only when the sign changes. A sign of 0 is
    // recorded too, so a day without a chieftain clears the old figure and name just once.
    if (sign === this.shown?.sign) return;
    this.shown?.model?.dispose();
    const model = sign ? ModelType.getUIModel(sign, false, true) : undefined;
    this.shown = { sign, model };
    this.view.labBossName.text = getTpl(sign)?.name ?? '';
    if (model) this.view.boxModel.addChild(model);
  }

  private countDown(): void {
    // Once the deadline has passed the text is empty, and it stays so until a sync sets a new one.
    this.view.labTime.text = timeUntil(this.deadline);
  }

  // ---- what it sends ----

  private operate(operate: number): void {
    // Fighting and taking the reward share one command and differ only in operate. Either a result
    // code or a fresh sync counts as the reply.
    this.request(ClanLeaderCmd.REQ_OPERATE, { operate }, [ClanCmd.MSG_CODE, ClanLeaderCmd.MSG_INFO]);
  }
}
