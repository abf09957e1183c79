/*
 * Runs the guild auction's page on top of the shared one, which gathers the lots and draws the
 * list. It adds the bonus line, the log and the sending of bids. It also holds the current market
 * status, which the log's panel and rows read to tell whether the auction is still running. A bid
 * passes the check for money, then the question to the player unless that is switched off, and
 * only then goes to the server.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { paimaihangUI } from '#ui/paimaihangUI';
import { SysRef } from '../../SysRef.ts';
import { ChatType } from '../chat/ChatCmd.ts';
import { asked } from '../clan/clanWords.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBoxCostB } from '../Others/MessageBoxCostB.ts';
import { tellShortage } from '../shop/money.ts';
import { MarketCmd, MarketStatus } from './MarketCmd.ts';
import { MarketLogPanel } from './MarketLogPanel.ts';
import { type LotEntry, MarketPage } from './MarketPage.ts';
import { dividendOf } from './marketRules.ts';

const HELP_TEXT = 1304;

/** The guild's own auction. It also bids for both auctions. */
export class MarketManager extends MarketPage<paimaihangUI> {
  /** The player doesn't want to be asked before each offer. */
  autoselct = false;
  /**
   * Until the first market info arrives the auction counts as running, so the log would list no
   * unsold lots.
   */
  currMarketStatus: number = MarketStatus.OPENIN_CLAN;

  constructor() {
    super(paimaihangUI, {
      funcId: FunID.MARKET_CLAN,
      status: MarketStatus.OPENIN_CLAN,
      tab: 1,
      box: 'boxClanMarket',
      slot: SaveDataEnum.MARKET,
      invitation: '公会拍卖开启中，是否前往拍卖',
      title: 'img_ghpm.png',
    });
  }

  override initManager(): void {
    super.initManager();
    this.listen(MarketCmd.RET_MARKET_INFO, ({ status }) => {
      // The former status must be read before it is overwritten, or no change would ever be
      // noticed.
      const [log, before] = [MarketLogPanel.getMe(), this.currMarketStatus];
      this.currMarketStatus = status;
      // with the auction's end all lots are decided
      if (log.isOpenOrComing && status !== before) log.askAnew();
    });
    this.listen(MarketCmd.RET_MARKET_RET, ({ ret }) => SendMsgTools.msgByOper(MarketCmd.RET_MARKET_RET, ret));
    this.listen(MarketCmd.RET_CLAN_MARKET_LOG, (log) => {
      const panel = MarketLogPanel.getMe();
      // The panel's own askAnew brings its replies here too, so renew gets the first try and
      // opening is the second choice.
      if (!panel.renew(log) && this.isWhereAsked(MarketCmd.REQ_CLAN_MARKET_LOG)) panel.open(log);
    });
  }

  refreshMarketClanBonus(): void {
    this.redraw();
  }

  override initPanel(): void {
    super.initPanel();
    const { btnChat, btnLog, btnIntro } = this.view;
    btnChat.on('tap', this, () => SysRef.chatManager.openWithType(ChatType.GUILD));
    btnLog.on('tap', this, () => this.sendRpcNotice(MarketCmd.REQ_CLAN_MARKET_LOG));
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP_TEXT));
  }

  override draw(): void {
    super.draw();
    // A lot without a bidder carries only its starting price, so it adds nothing: with 100 bid on
    // one lot and another waiting at 200, the sum is 100. Sold lots stay in the map and still
    // count, and so do those of categories not on show.
    const bids = [...this.lots.values()].reduce((sum, { item }) => sum + (item.auctionPlayer ? item.price : 0), 0);
    // Without the chieftain's info the number is 0, and as it multiplies the cap of the dividend,
    // the bonus can't rise above 0.
    const participants = SysRef.clanLeaderMan.getClanLeaderInfo()?.totalClanJoin ?? 0;
    this.view.boxBouns.visible = this.lots.size > 0;
    this.view.labBouns.text = dividendOf(bids, participants, (id) => this.getGpV(id));
  }

  /**
   * The entry brings its own status, so lots of either auction can be bid for here.
   */
  offer({ platID, zoneID, clanID, item, tpl, status }: LotEntry, newPrice: number): void {
    if (tellShortage([{ type: tpl.fixedPiece.coinType, value: newPrice }])) return;
    const offer = {
      platID,
      zoneID,
      clanID,
      status,
      newPrice,
      itemOnlyID: item.itemOnlyID,
      playerID: LoginInfo.loginOnlyID,
    };
    const send = () => this.request(MarketCmd.REQ_MARKET_PRICE, offer, MarketCmd.RET_MARKET_RET);
    if (this.autoselct) send();
    else {
      // The tick is kept in this field only, not in saved data; once set, later offers are sent
      // without the question.
      const funClose = (ticked: boolean) => (this.autoselct = ticked);
      MessageBoxCostB.getMe().open({
        desc: asked(`将消耗${newPrice}钻石竞拍此商品`),
        select: false,
        fun: send,
        funClose,
      });
    }
  }
}
