/*
 * Lets the player pick a hero for one Valhalla cell and sends the choice through
 * `ValhallaManager.operate`. `showMe` sets the cell before opening, and `draw` fetches it anew,
 * rebuilds the candidates and restores the selection. The choice is kept only as an index into
 * `listed`, so list and index must change together.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { yinglingdian1UI } from '#ui/yinglingdian1UI';
import { SysRef } from '../../SysRef.ts';
import { getCardsByCamp2 } from '../card/bagQueries.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ValhallaOper } from './ValhallaCmd.ts';
import type { ValhallaCell } from './ValhallaManager.ts';
import { isWorthy } from './valhallaRules.ts';

const NONE_CHOSEN_TEXT = 1110;

/**
 * Star decides first, then team membership, level and `Cp`: a 5-star card at level 1 comes before
 * a 4-star one at level 90.
 */
const bestFirst = (a: Card, b: Card) =>
  b.Star - a.Star || Number(b.inTeam) - Number(a.inTeam) || b.Level - a.Level || b.Cp - a.Cp;

/** Of each kind that is in no cell the best; and last, every copy of the one that is in this cell. */
function candidatesFor(cell: ValhallaCell): Card[] {
  const best = new Map<number, Card>();
  // Sorted best first, the first card met of a kind is the one kept; the sort works on the fresh
  // array that `unplacedOf` filters out.
  for (const card of SysRef.valhallaManager.unplacedOf(cell.camp).sort(bestFirst))
    if (!best.has(card.Sign)) best.set(card.Sign, card);
  return [
    ...[...best.values()].sort((a, b) => a.Sign - b.Sign),
    ...getCardsByCamp2(cell.camp).filter((card) => card.Sign === cell.card?.Sign && isWorthy(card)),
  ];
}

/** Where the hero of a cell is chosen, or taken off. */
export class ValCardPanel extends ManagerBase<yinglingdian1UI> {
  private cell!: ValhallaCell;
  private listed: readonly Card[] = [];

  constructor() {
    super(yinglingdian1UI, { free: true });
  }

  showMe(cell: ValhallaCell): void {
    this.cell = cell;
    this.openMe();
  }

  override initManager(): void {
    this.listen(CardCmd.VAL_REFRESH, this.drawInPlace);
  }

  private get chosen(): Card | undefined {
    return this.listed[this.view.listCard.selectedIndex];
  }

  override initPanel(): void {
    const { view } = this;
    view.listCard.selectHandler = () => this.showChosen();
    view.btnOff.on('tap', this, () => {
      if (this.cell.card) SysRef.valhallaManager.operate(ValhallaOper.REMOVE, this.cell, this.cell.card);
      this.closeMe();
    });
    view.btnTake.on('tap', this, this.place);
  }

  override preOpen(): void {
    this.view.listCard.selectedIndex = -1;
  }

  /** Who fills one cell after the other chooses among those who are left; what he has chosen himself stays. */
  override draw(): void {
    const { btnOff, listCard, boxEmptyTip } = this.view;
    // Read before `listed` is replaced, as the index belongs to the old list. The cell's present
    // hero doesn't count as an own choice, so the selection follows the cell if its hero changes.
    const own = this.chosen === this.cell.card ? undefined : this.chosen;
    this.cell = SysRef.valhallaManager.cellsOf(this.cell.camp)[this.cell.index - 1]!;
    this.listed = candidatesFor(this.cell);
    btnOff.disabled = !this.cell.card;
    listCard.array = this.listed;
    // With no own choice left and an empty cell this finds nothing and gives -1.
    listCard.selectedIndex = this.listed.indexOf(own && this.listed.includes(own) ? own : this.cell.card!);
    listCard.scrollTo(listCard.selectedIndex);
    boxEmptyTip.visible = this.listed.length === 0;
    this.showChosen();
  }

  private showChosen(): void {
    this.view.listAttr.array = this.chosen?.BaseTpl.valAttr ?? [];
    this.view.btnTake.gray = !this.chosen || this.chosen === this.cell.card;
  }

  private place(): void {
    if (!this.chosen) {
      SendMsgTools.msgByID(NONE_CHOSEN_TEXT);
      return;
    }
    SysRef.valhallaManager.operate(ValhallaOper.SET, this.cell, this.chosen);
    this.closeMe();
  }
}
