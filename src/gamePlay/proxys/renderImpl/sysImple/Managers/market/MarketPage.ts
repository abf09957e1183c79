import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbAuctionSaleInfo, stAuctionSaleItem, stClanAuctionSaleItem } from '#game/kyr/netconnection/command';
import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import type { paimaihang1UI } from '#ui/paimaihang1UI';
import type { paimaihangUI } from '#ui/paimaihangUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ClanCmd } from '../clan/ClanCmd.ts';
import { ClanDot, takesPartIn } from '../clan/clanDots.ts';
import { CLAN_ATLAS } from '../clan/clanWords.ts';
import { hoursOf } from '../clan/leader/chieftainRules.ts';
import { LimitFunPanel } from '../funEntrance/LimitFunPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { Unasked } from '../Unasked.ts';
import { MarketCmd, PlayerPage } from './MarketCmd.ts';
import { lotRow, MarketTpl, timeOfDay } from './marketRules.ts';

/** In what the two auctions differ. */
interface Auction {
  funcId: number;
  status: number;
  tab: number;
  box: string;
  /** The slot of saved data with the day on which the player was last invited. */
  slot: number;
  invitation: string;
  title: string;
}

/** A lot, with the guild that sells it and the auction in which it was listed. */
export interface LotEntry extends Omit<stClanAuctionSaleItem, 'saleItem'> {
  item: stAuctionSaleItem;
  tpl: MarketTpl;
  status: number;
  endTime: number;
}

const ALL = 0;

/** An auction, as a page of the chieftain's frame: its lots by category, and its hours in the city. */
export abstract class MarketPage<Kind extends paimaihangUI | paimaihang1UI> extends ManagerBase<Kind> {
  /** All that it has heard of since it was opened, also the sold ones, by guild and lot. */
  protected readonly lots = new Map<string, LotEntry>();
  private readonly auction: Auction;
  /** The server has said what is on offer. */
  private hasCome = false;
  private category = ALL;
  private isRunning = false;
  /** The goods for which the player comes, until their lots are there. */
  private sought = 0;
  private readonly invitation = new Unasked(this, {
    isCall: true,
    isDue: () => this.isRunning && LoginInfo.savedData.getSaveData(this.auction.slot) !== this.today,
    open: () => this.ask(this.auction.invitation),
    told: () => LoginInfo.savedData.changeData([{ type: this.auction.slot, data: this.today }]),
  });
  /** Such as where somebody else has offered more. */
  private readonly questions: { text: string; saleID: number }[] = [];
  private readonly calls = new Unasked(this, {
    isCall: true,
    isDue: () => this.questions.length > 0,
    open: () => this.ask(this.questions[0]!.text, this.questions[0]!.saleID),
    told: () => this.questions.shift(),
  });
  private beckons = false;

  constructor(uiClass: ViewClass<Kind>, auction: Auction) {
    super(uiClass, { atlas: CLAN_ATLAS, funcId: auction.funcId });
    this.auction = auction;
  }

  override initManager(): void {
    const frame = SysRef.clanLeaderMan;
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabLeaderMarket', this.auction.tab, this, this.auction.box, () => this.mayOpen(), frame);
    this.listen(MarketCmd.RET_MARKET_INFO, this.takeLots);
    this.listen(Session.NEW_DAY, () => {
      // the computer may have slept until today's auction, and yesterday's call would stay
      this.callOff();
      clock.once(0, this, this.checkTimeShow);
    });
    this.listen(
      [
        UINotice.FUNC_CONDITION_INITED,
        UINotice.MASTER_BASE_ATTRI_CHANGE,
        UINotice.MASTER_LEVEL_CHANGE,
        ClanCmd.CLAN_UPDATED,
      ],
      () => clock.once(0, this, this.checkTimeShow),
    );
    RDBinder.watch(this, ClanDot.CHIEFTAIN, () => this.beckons);
  }

  /** The first row of each category, which names it. */
  get MarkDic(): Map<number, MarketTpl> {
    const firsts = new Map<number, MarketTpl>();
    for (const row of MarketTpl.all) if (!firsts.has(row.itemType)) firsts.set(row.itemType, row);
    return firsts;
  }

  // ---- what it hears ----

  /** All lots come when the page opens or the auction begins, and single ones as they change. */
  private takeLots({ status, endTime, clanSaleItem }: pbAuctionSaleInfo): void {
    this.hasCome = true;
    if (status !== this.auction.status) this.lots.clear();
    else if (this.isOpen) {
      for (const { saleItem, ...seller } of clanSaleItem) {
        for (const item of saleItem) {
          const tpl = lotRow(item.saleID);
          if (tpl) this.lots.set(`${seller.clanID}.${item.itemOnlyID}`, { ...seller, item, tpl, status, endTime });
        }
      }
    }
    this.redraw();
  }

  /** Lists it among the city's running functions, and looks again when that is to change. */
  private checkTimeShow(): void {
    const { funcId } = this.auction;
    const list = LimitFunPanel.getMe();
    list.setVis(false, this, funcId);
    if (!SysRef.funcopenManager.conditionInited || !takesPartIn(funcId)) {
      this.callOff();
      return;
    }
    const { lead, ...hours } = hoursOf(funcId);
    const time = serverTime();
    const [start, end] = [startOf(dayOf(time), hours.start), startOf(dayOf(time), hours.end)];
    const isRunning = start <= time && time < end;
    if (start - lead <= time && time < end)
      list.setVis(true, this, funcId, (isRunning ? end : start) - time, isRunning);
    if (!isRunning) this.callOff();
    else if (!this.isRunning) {
      this.isRunning = true;
      this.checkTip(!this.isOpen);
      this.invitation.check();
    }
    const next = [start - lead, start, end].find((moment) => moment > time);
    if (next) clock.once((next - time) * 1000, this, this.checkTimeShow);
  }

  private get today(): number {
    return MyLogicData.data!.openSrvDay;
  }

  private ask(question: string, saleID = 0): MessageBox {
    return MessageBox.showMsg(question, () => {
      this.sought = saleID;
      if (!this.leadHere()) this.sought = 0;
    });
  }

  /** Asks the player to come for some goods, for as long as the auction runs. */
  callHere(text: string, saleID: number): void {
    this.questions.push({ text, saleID });
    this.calls.check();
  }

  private callOff(): void {
    this.isRunning = false;
    this.questions.length = 0;
    for (const call of [this.invitation, this.calls]) call.drop();
    this.checkTip(false);
  }

  private checkTip(on: boolean): void {
    if (on === this.beckons) return;
    this.beckons = on;
    RDBinder.recheck(this);
    SysRef.clanLeaderMan.refreshMarketRedhot(this.auction.status, on);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { imgTitle, listType } = this.view;
    imgTitle.skin = getFullResUrl('uiCommon', this.auction.title);
    listType.selectHandler = (index) => {
      this.category = [ALL, ...this.MarkDic.keys()][index] ?? ALL;
      this.view.listItem.scrollTo(0);
      this.redraw();
    };
  }

  override preOpen(): void {
    this.lots.clear();
    this.hasCome = false;
    this.category = ALL;
    this.view.listType.selectedIndex = -1;
  }

  override afterOpen(): void {
    this.checkTip(false);
    this.watch(true);
  }

  override afterClose(): void {
    this.sought = 0;
    // the other auction's tab may already have taken its place
    if (!SysRef.markManager.isOpen && !SysRef.markCrossManager.isOpen) this.watch(false);
  }

  override draw(): void {
    const { view, category } = this;
    const { start, end } = hoursOf(this.auction.funcId);
    const categories = [{ itemType: ALL, typeName: '全部' }, ...this.MarkDic.values()];
    const lots = [...this.lots.values()]
      .filter(({ item, tpl }) => !item.isSaled && !item.isLose && (category === ALL || tpl.itemType === category))
      .sort((a, b) => b.tpl.fixedPiece.amount - a.tpl.fixedPiece.amount);
    view.listType.array = categories.map(({ itemType, typeName }) => ({ typeName, isSelected: itemType === category }));
    view.listItem.array = lots;
    view.boxEmptyTip.visible = this.hasCome && lots.length === 0;
    if (this.sought && this.hasCome) {
      view.listItem.reveal(lots.findIndex(({ item }) => item.saleID === this.sought));
      this.sought = 0;
    }
    view.labHours.text = `每日 ${timeOfDay(start)}–${timeOfDay(end)}`;
  }

  // ---- what it sends ----

  /** Only those who look at the lots are told of each bid. */
  private watch(openOrClose: boolean): void {
    SysRef.sendRpcNotice(MarketCmd.REQ_OPENORCLOSE, { pageInfo: [{ pageType: PlayerPage.AUCTION, openOrClose }] });
  }
}
