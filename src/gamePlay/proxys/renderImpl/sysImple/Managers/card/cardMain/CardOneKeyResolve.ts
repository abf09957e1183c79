/*
 * Offers to dismantle in one request the bag cards that pass a filter on stars, resolvability and
 * free use. Each draw filters the bag afresh and keeps the ids in `shown`; confirming sends those
 * ids without filtering again, so a draw must come first.
 */
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { yingxiongchaifenUI } from '#ui/yingxiongchaifenUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { mayAsk, onAgreed } from '../../Others/onAgreed.ts';
import { bagCards, getCard, isValuable } from '../bagQueries.ts';
import { CardCmd } from '../CardCmd.ts';
import { CardTool } from '../CardTool.ts';
import type { Card } from '../cardBase/Card.ts';
import { asItem } from './purse.ts';
import { CARD_STAR, piecesOf } from './refundRules.ts';

/** Dismantles all heroes of five stars that nothing holds, at one go. */
export class CardOneKeyResolve extends ManagerBase<yingxiongchaifenUI> {
  /** Those whose pieces the player is looking at: no other is dismantled. */
  private shown: number[] = [];

  constructor() {
    super(yingxiongchaifenUI, { free: true, single: false });
  }

  open(): void {
    this.openMe();
  }

  getOneKeyResovleCards(): Card[] {
    return bagCards().filter((card) => card.Star === CARD_STAR && CardTool.isResolve(card) && !card.disOper());
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { view } = this;
    view.btnCancel.on('tap', this, this.closeMe);
    onAgreed(view.btnConfirm, this, () => this.confirm());
    UITools.bindListScrollTip(view.listItems, view.imgArrow);
  }

  override draw(): void {
    const cards = this.getOneKeyResovleCards();
    const pieces = piecesOf(cards.map(({ hero }) => hero)).map(asItem);
    this.shown = cards.map(({ OnlyID }) => Number(OnlyID));
    const valuable = cards.filter(isValuable).length;
    // With 12 cards of which 2 are valuable, the text counts 12 and then 2; with none valuable
    // this clause is left out.
    const warning = valuable ? `\n其中${valuable}位是高资质英雄，` : '';
    this.view.labDesc.text = `拆分${cards.length}位未上锁、未上阵的五星英雄，${warning}将获得：`;
    this.view.listItems.array = pieces.sort((a, b) => a.dwBaseId - b.dwBaseId);
    this.view.listItems.scrollTo(0);
  }

  private confirm(): void {
    // Draw replaces the array instead of changing it, so `resolve` keeps the list as it was at the
    // tap, even if it is called after a redraw.
    const { shown } = this;
    const resolve = () => this.request(CardCmd.REQ_CARD_RESOLVE, { cardonlyid: shown });
    // An id for which no card is found any more adds nothing here.
    const heroes = shown.flatMap((id) => getCard(id) ?? []);
    this.closeMe();
    if (shown.length) SysRef.foreordinationManager.askBefore(heroes, resolve);
  }
}
