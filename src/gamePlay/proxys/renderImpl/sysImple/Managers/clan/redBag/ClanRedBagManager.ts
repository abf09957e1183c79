/*
 * Keeps the guild's red packets and the player's own counts as the server reports them, and draws
 * the four tabs for sending, welfare, grabbing and ranking. Packet news passes through
 * `updateInfo` into `keep`, which drops what has expired, sorts the rest, sets a timer for the
 * next expiry and brings the open tip up to date. Requests change nothing here by themselves: the
 * screen follows the messages that come back. The send page depends on `selected` being a position
 * in the sorted `offers`, since both drawing and buying look the kind up there.
 */
import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  pbClanRedPackChartSingle,
  pbClanRedPackInfo,
  pbClanRedPackPLayerInfo,
  pbDeliverClanRedPack,
} from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guildhongbaoUI } from '#ui/guildhongbaoUI';
import { Session } from '../../../notices.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { ClanCmd } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { ClanDot, PacketDot } from '../clanDots.ts';
import { MyClanData } from '../MyClanData.ts';
import { ClanRBCmd, ClanRedBagType, PacketUpdate, RB_MAX, SendCode } from './ClanRBCmd.ts';
import type { PacketOffer } from './ClanRBOfferBox.ts';
import { asPacket, byPromise, ClanRedBagTpl, hasShare, type Packet } from './packetRules.ts';
import { RedBagTip } from './RedBagTip.ts';

const Text = { NOBODY: 324, NONE_IN_HAND: 979, NONE_TODAY: 981, TOO_MANY: 982, TITLE: 983, GO_GRAB: 984 };
/**
 * The values are positions in the tab bar and in the list of boxes that `turnPage` walks, so the
 * three must keep the same order.
 */
const PacketTab = { SEND: 0, WELFARE: 1, GRAB: 2, RANK: 3 } as const;
/** On the highest stone, whoever is taller would wear his title behind the tabs. */
const TALLEST = 265;

/**
 * A function, so that the table is read when it is needed and not while the module loads.
 */
const kinds = () => ClanRedBagTpl.all;

/** Red packets: a member hands out an amount, and whoever is quick gets a share of it. */
export class ClanRedBagManager extends ClanRoom<guildhongbaoUI> {
  /**
   * Written by `keep` alone, so it is in the order of `byPromise` and holds nothing that had
   * expired at the last look.
   */
  private packets: readonly Packet[] = [];
  /** How many the guild holds. */
  private size = 0;
  /**
   * Empty until the server's message comes; till then every kind counts as never sent and no
   * welfare is in hand.
   */
  private own: pbClanRedPackPLayerInfo = { infos: [], rmbs: [] };
  /** Unknown until they have come. */
  private senders?: readonly pbClanRedPackChartSingle[];
  /** The tab. */
  declare protected errand?: number;
  /**
   * A position in `offers`, not the id of a kind.
   */
  private selected = 0;
  /**
   * Set when the welfare tab is shown and not cleared afterwards, so the welfare dot stays out
   * from then on.
   */
  private hasSeenWelfare = false;
  /**
   * The models on the podium, kept so that they can be disposed of before the next drawing and on
   * closing.
   */
  private figures: PlayerUIRole[] = [];

  constructor() {
    super(guildhongbaoUI);
  }

  override initManager(): void {
    this.listen(ClanRBCmd.MSG_INFO, this.updateInfo);
    this.listen(ClanRBCmd.MSG_MY_INFO, (own) => {
      this.own = own;
      this.refresh();
    });
    this.listen(ClanRBCmd.RET_SEND, this.takeSent);
    this.listen(ClanRBCmd.RET_GET, ({ errcode }) => SendMsgTools.msgByOper(ClanRBCmd.RET_GET, errcode));
    this.listen(ClanRBCmd.RET_RANK_LIST, ({ infos }) => {
      // Sorts a copy, largest total first: 300, 500, 100 become 500, 300, 100. The place in this
      // order is the rank that `showRanking` gives out.
      this.senders = [...infos].sort((a, b) => b.totalvalue - a.totalvalue);
      if (this.isOpen) this.showRanking();
    });
    // Emptying through `keep` also closes an open tip, because its packet is no longer found.
    this.listen(ClanCmd.RET_EXITED, () => this.keep([]));
    // Back to unknown, so the ranking of a former guild or session isn't shown while a new one is
    // on its way.
    this.listen([ClanCmd.RET_EXITED, Session.ENTERED], () => (this.senders = undefined));
    this.listen(ClanCmd.CLAN_UPDATED, this.refresh);
    for (const dot of Object.values(PacketDot)) RDBinder.lightAlso(dot, ClanDot.PACKETS, RDType.CLAN);
    // The same test decides in `grab` whether a share is asked for, so the dot and the tap agree.
    RDBinder.watch(this, PacketDot.GRAB, () => MyClanData.CalnId !== 0 && this.packets.some(hasShare));
    RDBinder.watch(this, PacketDot.WELFARE, () => {
      return MyClanData.CalnId !== 0 && !this.hasSeenWelfare && this.welfare.some(({ canNum }) => canNum > 0);
    });
  }

  /**
   * The server may have no entry for a kind; zeros then stand for it.
   */
  private countsOf(index: number) {
    return this.own.infos.find(({ redpackindex }) => redpackindex === index) ?? { delivertimes: 0, usagetimes: 0 };
  }

  /**
   * The kinds on the send page, by type and then id. What is left for today is the limit less what
   * was sent: with a limit of 3 and 1 sent, `canNum` is 2.
   */
  private get offers(): PacketOffer[] {
    return kinds()
      .filter(({ type }) => type !== ClanRedBagType.WELFARE)
      .sort((a, b) => a.type - b.type || a.id - b.id)
      .map((tpl, i) => ({
        tpl,
        canNum: tpl.time - this.countsOf(tpl.id).delivertimes,
        rechargeVal: this.own.rmbs.find(({ itemid }) => itemid === tpl.id)?.itemcount ?? 0,
        isSelected: i === this.selected,
      }));
  }

  /**
   * Here `canNum` is the number the player has in hand, taken from `usagetimes` and not from a
   * daily limit. Kinds that can be sent come first.
   */
  private get welfare(): PacketOffer[] {
    return kinds()
      .filter(({ type }) => type === ClanRedBagType.WELFARE)
      .map((tpl) => ({ tpl, canNum: this.countsOf(tpl.id).usagetimes }))
      .sort((a, b) => b.canNum - a.canNum || a.tpl.id - b.tpl.id);
  }

  // ---- what it hears ----

  private updateInfo({ updatetype, infos, clanredpackcursize }: pbClanRedPackInfo): void {
    // Whether a share is still open depends on who looks, so it is worked out for the logged-in
    // player.
    const news = infos.map((record) => asPacket(record, LoginInfo.loginOnlyID));
    const isNews = ({ i64onlyid }: Packet) => news.some((one) => one.i64onlyid === i64onlyid);
    // The server's own count; `buy` compares this with the limit, not the length of the local
    // list, which shrinks as packets expire.
    this.size = clanredpackcursize;
    // A single update replaces the packet with the same id or adds it; other updates replace the
    // whole list.
    this.keep(updatetype === PacketUpdate.ONE ? [...this.packets.filter((one) => !isNews(one)), ...news] : news);
  }

  /** Those that haven't expired; it looks again when the next one does. */
  private keep(packets = this.packets): void {
    const now = serverTime();
    this.packets = packets.filter(({ endtime }) => endtime > now).sort(byPromise);
    // With no packets this is Infinity, which is why the timer is set only if some are left.
    const next = Math.min(...this.packets.map(({ endtime }) => endtime));
    // Server time is in seconds and the clock takes milliseconds: a packet that ends at 1030 when
    // it is 1000 gives 30000. The timer passes no list, so `keep` filters the current one.
    if (this.packets.length) clock.once((next - now) * 1000, this, this.keep);
    RedBagTip.getMe().follow(this.packets);
    this.refresh();
  }

  private takeSent({ errcode, ...counts }: pbDeliverClanRedPack): void {
    // The outcome is reported while the panel is open; the counts below are taken over in either
    // case.
    if (this.isOpen) SendMsgTools.msgByOper(ClanRBCmd.RET_SEND, errcode);
    if (errcode !== SendCode.SENT) return;
    // The reply carries the new counts of one kind, so that entry is exchanged and the others
    // stay.
    const others = this.own.infos.filter(({ redpackindex }) => redpackindex !== counts.redpackindex);
    this.own = { ...this.own, infos: [...others, counts] };
    this.refresh();
  }

  // ---- what it shows ----

  /** On a `PacketTab`; with 0 on the one that has something for the player. */
  openPanel(tab = 0): void {
    this.comeFor(tab);
  }

  override initPanel(): void {
    const { view } = this;
    view.tabRedBag.on('change', this, this.turnPage);
    view.btnRedBag.on('tap', this, this.buy);
    view.listItem.selectHandler = (index) => {
      // A list without a selection may report a negative index, and `draw` needs an existing
      // offer.
      this.selected = Math.max(0, index);
      this.redraw();
    };
    RDBinder.bindRD(view.imgTip, PacketDot.GRAB);
    RDBinder.bindRD(view.imgWelfareTips, PacketDot.WELFARE);
  }

  override afterOpen(): void {
    const { tabRedBag } = this.view;
    const beckoning = RDBinder.hasSender(this, PacketDot.WELFARE) ? PacketTab.WELFARE : PacketTab.SEND;
    // A requested tab goes first, then a packet to grab, then welfare, then sending. Tab 0 is
    // falsy and so leaves the choice to the dots.
    const tab = this.errand || (RDBinder.hasSender(this, PacketDot.GRAB) ? PacketTab.GRAB : beckoning);
    // Setting the index that is already set would bring no change event, so the page is turned by
    // hand.
    if (tab === tabRedBag.selectedIndex) this.turnPage();
    else tabRedBag.selectedIndex = tab;
  }

  override afterClose(): void {
    this.dropFigures();
  }

  private turnPage(): void {
    const { boxSend, boxWelfare, boxGet, boxRank, tabRedBag } = this.view;
    const tab = tabRedBag.selectedIndex;
    for (const [i, box] of [boxSend, boxWelfare, boxGet, boxRank].entries()) box.visible = i === tab;
    if (tab === PacketTab.WELFARE) this.hasSeenWelfare = true;
    if (tab === PacketTab.RANK) {
      // What is known is shown at once; the reply to the request below draws it again.
      this.showRanking();
      this.sendRpcNotice(ClanRBCmd.REQ_RANK_LIST, {});
    }
    this.refresh();
  }

  override draw(): void {
    const { view, offers } = this;
    view.listGet.array = this.packets;
    view.boxEmptyTip.visible = this.packets.length === 0;
    view.listWelfare.array = this.welfare;
    view.listItem.array = offers;

    // Needs at least one kind that isn't welfare, and `selected` within the list.
    const { tpl, canNum } = offers[this.selected]!;
    const { type, rwd, desc, resType, resNum, num, value } = tpl;
    view.imgIcon.resID = view.imgCost.resID = CoinType.getCoinResId(resType);
    view.labNum.text = view.labCnt.text = num;
    view.labSum.text = view.labCost.text = resNum;
    view.labDesc.text = view.labDescSend.text = desc;
    // A reward names a currency by its type, but the list shows items, so currencies are exchanged
    // for their items.
    view.listRwd.array = rwd.map(({ dwBaseId, dwCount }) => ({
      dwBaseId: CoinType.isCoin(dwBaseId) ? CoinType.getCoinItem(dwBaseId) : dwBaseId,
      dwCount,
    }));
    view.btnRedBag.label = `${value}元发红包`;
    view.btnRedBag.visible = type === ClanRedBagType.YB;
    // Gray is just the look: a tap still reaches `buy`, which then tells why nothing is sold.
    view.btnRedBag.gray = canNum <= 0;
    view.labDescSend.visible = !view.btnRedBag.visible;
  }

  private showRanking(): void {
    const { view } = this;
    // Stays undefined until the ranking has come, which the lines below tell apart from a ranking
    // that has no one in a place.
    const ranked = this.senders?.map((sender, i) => ({ ...sender, rank: i + 1 }));
    // A free place says that nobody holds it once the ranking is known; before that it is blank.
    const empty = ranked ? StrTools.toStr(Text.NOBODY) : '';
    this.dropFigures();
    for (const [i, box] of [view.box0, view.box1, view.box2].entries()) {
      const sender = ranked?.[i];
      box.dataSource = {
        name: sender ? nameOf(sender.playername, sender.dwonlyid) : empty,
        val: sender ? `价值 ${sender.totalvalue}` : '',
        num: sender ? `共 ${sender.totalnum} 个` : '',
      };
      if (!sender) continue;
      const figure = FeatureTool.getCosUIModel(sender.bodyid, false, sender.titleid);
      figure.fitInto(TALLEST);
      this.figures.push([view.model0, view.model1, view.model2][i]!.addChild(figure));
    }
    // The first three stand on the podium, so the list begins with rank 4.
    view.listRank.array = ranked?.slice(3) ?? [];
    const own = ranked?.find(({ dwonlyid }) => dwonlyid === LoginInfo.loginOnlyID);
    // A player who isn't in a known ranking gets 0; with an unknown ranking undefined is passed
    // on.
    RankType.setRankRes(own?.rank ?? (ranked && 0), view.labRank, view.imgRank);
    view.imgMyIcon.resID = FeatureTool.getMyIcon();
    FeatureTool.setCosPortBorder(view.imgMyBorder);
    view.labMyName.text = MyLogicData.name;
    view.valSend.text = own?.totalvalue ?? (ranked ? 0 : '');
    view.numSend.text = own?.totalnum ?? (ranked ? 0 : '');
  }

  private dropFigures(): void {
    // `splice(0)` empties the array as it hands the figures over, so none is disposed of twice.
    for (const figure of this.figures.splice(0)) figure.dispose();
  }

  // ---- what it sends ----

  private buy(): void {
    const { tpl, canNum } = this.offers[this.selected]!;
    // The guild's limit is tested before the player's own, so no payment starts while the guild is
    // full; he is offered the way to the grab tab instead.
    if (this.size >= RB_MAX) {
      const [message, title, confirm] = [Text.TOO_MANY, Text.TITLE, Text.GO_GRAB].map((id) => StrTools.toStr(id));
      MessageBox.showMsg(message!, () => (this.view.tabRedBag.selectedIndex = PacketTab.GRAB), null, title, confirm);
    } else if (canNum > 0) EconomySrv.rechargeGoods(tpl.gear);
    else SendMsgTools.msgByID(Text.NONE_TODAY);
  }

  sendWelfare({ tpl, canNum }: PacketOffer): void {
    if (canNum <= 0) SendMsgTools.msgByID(Text.NONE_IN_HAND);
    else if (this.request(ClanRBCmd.REQ_WELFARE, { index: tpl.id }, ClanRBCmd.RET_SEND)) {
      this.sendRpcNotice(ClanCmd.REQ_CLAN_LOG);
    }
  }

  grab(packet: Packet): void {
    // Without a share to take, the tap shows who got what.
    if (hasShare(packet)) this.request(ClanRBCmd.REQ_GET, { i64onlyid: packet.i64onlyid }, ClanRBCmd.RET_GET);
    else RedBagTip.getMe().open(packet);
  }
}
