/*
 * Edits the wish list for one kind of draw and sends it once the sure button is tapped. A call of
 * open sets the kind, preOpen takes the places from SysRef.summon, and draw fills both lists from
 * them and the chosen camp tab. Taps on a candidate or on a filled place end in setSummonWish,
 * which changes the places and redraws; the server hears of it through reqSummonWish.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { zhaohuan3UI } from '#ui/zhaohuan3UI';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { getTpl } from '../card/heroTables.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { wishedCard } from './runtime/SummonWishCell.ts';
import { SummonCmd, WishListCode } from './SummonCmd.ts';
import { SummonType } from './SummonType.ts';

const Text = { ABOUT: 100, ONE_A_CAMP: 175, FULL: 176 } as const;

/**
 * Undefined where getTpl finds no row, since a place may hold 0.
 */
const campOf = (sign: number) => getTpl(sign)?.camp;

/** Chooses the heroes that a summon favours: up to three, each of another camp. */
export class SummonWishPanel extends ManagerBase<zhaohuan3UI> {
  private type: number = SummonType.ADVANCE;
  /** The sign in each place, or 0. */
  private places: number[] = [];
  private candidates: readonly Card[] = [];

  constructor() {
    super(zhaohuan3UI, { standsAlone: true, free: true });
  }

  override initManager(): void {
    this.listen(SummonCmd.MSG_SUMMON, this.redraw);
    this.closeOnResult(SummonCmd.REQ_SETWISHCARD, WishListCode.SET);
  }

  open(type: number): void {
    this.type = type;
    this.openMe();
  }

  isWish(sign: number): boolean {
    return this.places.includes(sign);
  }

  /**
   * Adding looks for the first 0, removing for the sign itself: [12, 0, 0] takes a new hero at
   * index 1. A full list is reported ahead of a clash of camps. A hero who is already in clashes
   * with his own camp, so he does not get a second place. Removing one who is not there changes
   * nothing.
   */
  setSummonWish({ Sign, Camp: camp }: Card, add: boolean): void {
    const place = this.places.indexOf(add ? 0 : Sign);
    if (add && place < 0) SendMsgTools.msgByID(Text.FULL);
    else if (add && this.places.some((sign) => campOf(sign) === camp)) SendMsgTools.msgByID(Text.ONE_A_CAMP);
    else if (place >= 0) this.places[place] = add ? Sign : 0;
    this.redraw();
  }

  override beforeOpen(): boolean {
    return !this.isBeingSaved;
  }

  override initPanel(): void {
    const { html, tabBelong, btnSure, btnCancel } = this.view;
    this.candidates = CardTpl.all.filter(({ wish }) => wish === 1).map(({ sign }) => wishedCard(sign));
    html.html = StrTools.formatHTMLById(Text.ABOUT);
    tabBelong.on('change', this, this.redraw);
    btnSure.on('tap', this, this.reqSummonWish);
    btnCancel.on('tap', this, this.closeMe);
  }

  override preOpen(): void {
    this.places = SysRef.summon.wishSlots;
    this.view.tabBelong.selectedIndex = 0;
  }

  override draw(): void {
    const { listItem, listWish, tabBelong } = this.view;
    const camp = Camp.allCampArr[tabBelong.selectedIndex];
    listItem.array = this.candidates.filter((card) => camp === Camp.ALL || card.Camp === camp);
    // The lock hangs on the type alone, so all places show the same one.
    listWish.array = this.places.map((sign) => ({
      sign,
      locked: !SysRef.summon.getWishOpenBySummonType(this.type),
      // An empty place stops at its sign of 0, so a tap on it removes nothing.
      tapped: () => sign && this.setSummonWish(wishedCard(sign), false),
    }));
  }

  private reqSummonWish(): void {
    // Empty places are dropped: [12, 0, 7] sends two entries, and not which place each hero had.
    const wishcards = this.places.filter(Boolean).map((cardid) => ({ cardid, camp: campOf(cardid) }));
    this.request(SummonCmd.REQ_SETWISHCARD, { type: this.type, wishcards });
  }
}
