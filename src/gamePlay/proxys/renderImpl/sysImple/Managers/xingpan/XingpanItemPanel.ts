/*
 * Lets the player pick a set number of heroes of one grade. The choice is kept apart from the
 * caller's list and reaches it through done, on confirming only. Changes in what holds the heroes
 * rebuild the list and prune the choice, and each tap redraws the marks, the count and the
 * automatic button.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { xingpan2UI } from '#ui/xingpan2UI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { HOLD_CHANGES } from '../card/cardBase/holds.ts';
import { Hold } from '../card/Hold.ts';
import { cheapestFirst } from '../card/star/costSlots.ts';
import { Choice } from '../Others/Choice.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CHART_PANEL } from './shownAstrals.ts';

const FULL = 192;

interface Wanted {
  grade: number;
  count: number;
  /** Those of the last time. */
  picked: readonly number[];
  /**
   * Gets the complete new list, not the difference from the last one.
   */
  done(ids: number[]): void;
}

const idOf = ({ OnlyID }: Card) => Number(OnlyID);
const isHeld = (card: Card) => card.disOper() !== Hold.NONE;

/** Picks the heroes that are given up for a slot. */
export class XingpanItemPanel extends TipsBase<xingpan2UI, Wanted> {
  private heroes: Card[] = [];
  private choice = new Choice(0);

  constructor() {
    super(xingpan2UI, CHART_PANEL);
  }

  override initManager(): void {
    this.listen(HOLD_CHANGES, this.redraw);
  }

  override initPanel(): void {
    const { listCard, btnAuto, btnSure } = this.view;
    listCard.renderHandler = (cell) => {
      // Cells are rendered repeatedly; a second handler would undo the toggle of the first.
      cell.offAll(this);
      cell.on('tap', this, () => this.toggle(cell.dataSource!.card));
    };
    btnAuto.on('tap', this, () => {
      // The free ids are in the order of cheapestFirst, so the cheapest heroes are on offer first.
      this.choice.fill(this.freeIds);
      this.showPicks();
    });
    btnSure.on('tap', this, () => {
      // A copy, so the caller's list is its own.
      this._info.done([...this.choice.ids]);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    // Starts from the caller's picks. The draw that follows drops those who are no longer free,
    // which needs the heroes to be loaded first.
    this.choice = new Choice(this._info.count, this._info.picked);
    this.draw();
  }

  override draw(): void {
    this.heroes = SysRef.xingpanManager.getHeroesByGrade(this._info.grade).sort(cheapestFirst);
    this.choice.keep(this.freeIds);
    this.showPicks();
  }

  private get freeIds(): number[] {
    return this.heroes.filter((card) => !isHeld(card)).map(idOf);
  }

  private showPicks(): void {
    const { view, heroes, choice } = this;
    view.listCard.array = heroes.map((card) => ({ card, isPicked: choice.has(idOf(card)) }));
    view.labCnt.text = choice.count;
    view.boxEmptyTip.visible = !heroes.length;
    view.btnAuto.gray = !choice.canFill(this.freeIds);
  }

  private toggle(card: Card): void {
    const id = idOf(card);
    // A held hero can't be added, but one already picked can still be taken out.
    if (!this.choice.has(id) && card.disOper(true) !== Hold.NONE) return;
    // False means that the wanted number is already reached.
    if (!this.choice.toggle(id)) SendMsgTools.msgByID(FULL);
    this.showPicks();
  }
}
