/*
 * Lets the player put together the squad for one order and requests its departure. The chosen
 * heroes live in `squad`, and whatever changes it ends in showSquad, which redraws the places, the
 * hero list and the conditions from it. Taps on heroes come in from the list cells through toggle
 * and delMember, while the automatic button goes through pick, which leaves the choice to
 * pickSquad. The order is the `_info` that the panel was opened with, and each renderInfo starts
 * over with an empty squad.
 */
import type { Image } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Takeawayfood1UI } from '#ui/Takeawayfood1UI';
import { SysRef } from '../../SysRef.ts';
import { bagCards, getCardsSpeCamp } from '../card/bagQueries.ts';
import { CardCamp } from '../card/CardCamp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { OrderCmd } from './OrderCmd.ts';
import { campsOf, covers, isFit, type Order, OrderState, pickSquad, reaches } from './orderRules.ts';

const Text = { IS_OUT: 1093, ALREADY_FIT: 1094, NOBODY_FITS: 1095, SQUAD_FULL: 1096 };
/**
 * The opacity of a condition that the squad does not meet yet. A met one is drawn at 1.
 */
const UNMET = 0.3;
/** The widths of a place in the squad with its gap, and of a flag among the conditions. */
const [SLOT, GAP, FLAG] = [136, 12, 48];

/**
 * Looked up afresh at each use, because the set belongs to the order manager and can change while
 * the panel is open.
 */
const isOut = ({ OnlyID }: Card) => SysRef.orderManager.OnWayFellow.has(OnlyID);

/** Picks the heroes that go on an order, and sends them. */
export class OrderSendPanel extends TipsBase<Takeawayfood1UI, Order> {
  /**
   * In the order of picking: squad[i] stands in place i. It holds no hero twice and no more than
   * tpl.maxNum.
   */
  private squad: Card[] = [];

  constructor() {
    super(Takeawayfood1UI, { atlas: 'xuanshang.json' });
  }

  override initManager(): void {
    this.listen(OrderCmd.MSG_ORDER_INFO, this.followBoard);
  }

  override initPanel(): void {
    const { tabType, btnSend, btnSendAuto, listCondi } = this.view;
    // Another tab only changes which heroes are listed. The squad is kept, so it can be gathered
    // from several camps.
    tabType.on('change', this, () => {
      this.renderFellow();
      this.view.listPals.scrollTo(0);
    });
    // Set once but run for each cell, so it reads the order and the squad of that moment. The
    // cells carry no data of their own: the index alone tells which camp is meant.
    listCondi.renderHandler = (cell, index) => {
      const camp = campsOf(this._info.tpl)[index]!;
      cell.getChild<Image>('flag')!.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(camp));
      cell.alpha = covers(this.squad, camp) ? 1 : UNMET;
    };
    btnSendAuto.on('tap', this, this.pick);
    btnSend.on('tap', this, this.send);
  }

  override renderInfo(): void {
    const { tabType, labTime, listDown, listTeam } = this.view;
    const { tpl } = this._info;
    this.squad = [];
    tabType.selectedIndex = 0;
    labTime.text = TimerServer.formatByMiniSec('[hh]:[mm]:[ss]', tpl.time * 1000, true);
    listDown.array = Array.from({ length: tpl.maxNum }, () => ({}));
    // The last place has no gap after it: three places take 3 * 136 - 12 = 396.
    listDown.width = listTeam.width = tpl.maxNum * SLOT - GAP;
    this.showSquad();
  }

  /** Closes with its order, which has been accepted or replaced. Heroes may have left on another one. */
  private followBoard(): void {
    // Undefined means that the board no longer has this order, and then the player is told why the
    // panel goes away.
    const state = SysRef.orderManager.stateNow(this._info);
    if (state === undefined) this.closeWithAbove('悬赏已刷新');
    else if (state !== OrderState.AVAILABLE) this.closeMe();
    // Either branch above may have closed the panel, and then there is nothing left to redraw.
    if (!this.isOpen) return;
    this.squad = this.squad.filter((card) => !isOut(card));
    this.showSquad();
  }

  private showSquad(): void {
    SysRef.orderManager.showEnergy(this.view.labEnergy, this._info.tpl);
    // Free places are filled up with null, which OrderTeamBox accepts: one hero in a squad of
    // three gives [hero, null, null].
    this.view.listTeam.array = Array.from({ length: this._info.tpl.maxNum }, (_, i) => this.squad[i] ?? null);
    this.renderFellow();
    this.refreshCondi();
  }

  private renderFellow(): void {
    const { tabType, listPals } = this.view;
    // Heroes at hand come before those under way, then by camp, then the most stars first. CardID
    // settles what is still equal, so the list keeps its order when a tap rebuilds it.
    listPals.array = getCardsSpeCamp(CardCamp.allCampArr[tabType.selectedIndex]!)
      .map((card) => ({ card, isOut: isOut(card), isPicked: this.squad.includes(card) }))
      .sort(
        ({ card: a, isOut: aIsOut }, { card: b, isOut: bIsOut }) =>
          Number(aIsOut) - Number(bIsOut) || a.Camp - b.Camp || b.Star - a.Star || a.CardID - b.CardID,
      );
  }

  private refreshCondi(): void {
    const { listCondi, listStar, labAnyone, btnSend } = this.view;
    const { tpl } = this._info;
    const camps = campsOf(tpl);
    listCondi.width = camps.length * FLAG;
    // Empty objects merely set the number of cells. The render handler from initPanel fills them
    // in.
    listCondi.array = camps.map(() => ({}));
    listStar.Star = tpl.reqQua;
    listStar.alpha = reaches(this.squad, tpl.reqQua) ? 1 : UNMET;
    listCondi.visible = camps.length > 0;
    listStar.visible = tpl.reqQua > 0;
    // Shown when the order asks for neither a camp nor a star.
    labAnyone.visible = !listCondi.visible && !listStar.visible;
    // An empty squad is never fit, so the button stays grey until someone is picked, even for an
    // order without conditions.
    btnSend.gray = !isFit(tpl, this.squad);
  }

  /**
   * Called by the cells of the hero list. delMember answers false for a hero who is not in the
   * squad, and only then is he added.
   */
  toggle(card: Card): void {
    if (isOut(card)) SendMsgTools.msgByID(Text.IS_OUT);
    else if (!this.delMember(card)) this.addMember(card);
  }

  /**
   * Tells whether the hero went in. It does not look for duplicates itself: toggle has tried to
   * take him out first.
   */
  addMember(card: Card): boolean {
    if (this.squad.length >= this._info.tpl.maxNum) {
      SendMsgTools.msgByID(Text.SQUAD_FULL);
      return false;
    }
    this.squad.push(card);
    this.showSquad();
    return true;
  }

  /**
   * Answers false, without a redraw, if the hero is not a member. toggle relies on that answer.
   */
  delMember(card: Card): boolean {
    if (!this.squad.includes(card)) return false;
    this.squad = this.squad.filter((member) => member !== card);
    this.showSquad();
    return true;
  }

  private pick(): void {
    const { tpl } = this._info;
    // A squad that already fits is left as the player made it. Any other is replaced as a whole,
    // hand-picked heroes included.
    if (isFit(tpl, this.squad)) {
      SendMsgTools.msgByID(Text.ALREADY_FIT);
      return;
    }
    // Chosen from the whole bag, not just from the camp of the open tab.
    const free = bagCards().filter((card) => !isOut(card));
    this.squad = pickSquad(tpl, free);
    // pickSquad can return heroes who miss the star. They are still shown, along with the message.
    if (!isFit(tpl, this.squad)) SendMsgTools.msgByID(Text.NOBODY_FITS);
    this.showSquad();
  }

  private send(): void {
    const cardOnlyId = this.squad.map(({ OnlyID }) => Number(OnlyID));
    // The order is named by its index on the board, not by the id of its kind. The panel stays
    // open here: followBoard closes it once the order is no longer available.
    this.request(OrderCmd.REQ_SEND, { nID: this._info.info.nIndex, cardOnlyId }, OrderCmd.RET_ERROR);
  }
}
