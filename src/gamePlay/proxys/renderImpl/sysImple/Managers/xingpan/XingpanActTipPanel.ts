/*
 * Shows the price of opening a slot and sends the request once it is met. The picked heroes live
 * here as ids: XingpanItemPanel edits them and returns a new list through a callback, and draw
 * compares it and the bag with the price. Confirming goes through a question about the offered
 * heroes before xingpanManager sends anything.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { xingpan1UI } from '#ui/xingpan1UI';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { getTxMarkRes } from '../card/rarities.ts';
import { countAgainst, heldOfNeeded } from '../item/heldOfNeeded.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf } from '../shop/money.ts';
import { OFFERED_STAR } from './chartRules.ts';
import { CHART_PANEL } from './shownAstrals.ts';
import type { XingpanyeTpl } from './tpl/XingpanyeTpl.ts';
import { ChartCode, XingguangtiCmd } from './XingguangtiCmd.ts';
import { XingpanItemPanel } from './XingpanItemPanel.ts';

const SHORT = 264;

/** What a slot costs to open: items, and heroes that the player picks. */
export class XingpanActTipPanel extends TipsBase<xingpan1UI, XingpanyeTpl> {
  private picked: number[] = [];

  constructor() {
    super(xingpan1UI, CHART_PANEL);
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, CardCmd.BAG_REFRESH], this.redraw);
    // Any other code leaves the panel open, with the picks as they were.
    this.listen(XingguangtiCmd.REQ_UNLOCK, ({ code }) => code === ChartCode.DONE && this.closeIfAskedHere());
  }

  override beforeOpen(): boolean {
    return mayAsk() && !this.isBeingSaved;
  }

  override initPanel(): void {
    this.view.boxHero.on('tap', this, this.pick);
    this.view.btnSure.on('tap', this, this.confirm);
  }

  override renderInfo(): void {
    const { view } = this;
    const { desc, cardTx, cardCnt } = this._info;
    view.htmlDesc.html = StrTools.formatHTML(desc);
    view.boxHero.visible = cardCnt > 0;
    view.imgHero.resID = QualityType.getStarIcon(OFFERED_STAR);
    view.imgGrade.skin = getTxMarkRes(cardTx - 2, true);
    // Picks made for one slot must not be offered for the next. This also does the drawing.
    this.take([]);
  }

  private take(picked: number[]): void {
    this.picked = picked;
    this.draw();
  }

  /** How far the price is together. */
  override draw(): void {
    // some may just be leaving for another slot
    this.picked = this.picked.filter((id) => getCard(id));
    // Read only after the filter above, so that the count is that of the heroes who are still
    // there.
    const { view, picked } = this;
    const { cost, cardCnt } = this._info;
    view.listCost.array = cost.map(({ dwBaseId, dwCount }) => heldOfNeeded(dwBaseId, dwCount));
    Object.assign(view.labHeroCnt, countAgainst(picked.length, cardCnt));
    view.btnSure.gray = this.lacking !== undefined;
  }

  /** What he is short of. */
  private get lacking(): string | undefined {
    // Items come before heroes, and only the first gap is named. With 10 of 10 and 3 of 5 items it
    // is the second item; once that is filled, 2 picked of 3 heroes gives the text for heroes, and
    // 3 of 3 gives undefined.
    const { cost, cardCnt } = this._info;
    const short = cost.find((item) => CoinType.getItemNum(item.dwBaseId) < item.dwCount);
    if (short) return nameOf(short.dwBaseId);
    return this.picked.length < cardCnt ? '献上的英雄' : undefined;
  }

  private pick(): void {
    const { cardTx, cardCnt } = this._info;
    const { picked } = this;
    const done = (ids: number[]) => this.take(ids);
    // The chooser starts from the present picks, and what it returns replaces them as a whole. A
    // slot that costs no heroes never opens it.
    if (cardCnt) XingpanItemPanel.getMe().open({ grade: cardTx, count: cardCnt, picked, done });
  }

  private confirm(): void {
    if (this.lacking) {
      SendMsgTools.msgByID(SHORT, [this.lacking]);
      return;
    }
    // Held on to, so that the request carries the very ids that were asked about: draw puts a new
    // array into this.picked while the question is open.
    const { picked } = this;
    // An id without a card gives an empty list, which flatMap drops.
    const offered = picked.flatMap((id) => getCard(id) ?? []);
    SysRef.foreordinationManager.askBefore(offered, () => {
      // The answer may come after the panel was closed, and then nothing is sent.
      if (this.isOpen) SysRef.xingpanManager.reqUnlock(picked);
    });
  }
}
