import type { rongyao6UI } from '#ui/rongyao6UI';
import type { zhuangbei8UI } from '#ui/zhuangbei8UI';
import { ManagerBase } from '../ManagerBase.ts';
import { slotOf } from './gearRules.ts';
import type { Piece } from './pieces.ts';

/** Lets the player choose which other piece of its slot takes over a piece's levels. */
export abstract class HeirPicker<Kind extends zhuangbei8UI | rongyao6UI> extends ManagerBase<Kind> {
  private source!: Piece;
  private whenChosen!: (heir: Piece) => void;

  /** Of all slots, in the order in which they are offered. */
  protected abstract candidates(): Piece[];

  open(source: Piece, whenChosen: (heir: Piece) => void): void {
    this.source = source;
    this.whenChosen = whenChosen;
    this.openMe();
  }

  override draw(): void {
    const { view, source } = this;
    const heirs = this.candidates().filter(
      (piece) => slotOf(piece) === slotOf(source) && piece.i64ItemID !== source.i64ItemID,
    );
    view.listInherit.array = heirs.map((piece) => ({ piece, choose: () => this.choose(piece) }));
    view.boxEmptyTip.visible = !heirs.length;
  }

  private choose(heir: Piece): void {
    this.closeMe();
    this.whenChosen(heir);
  }
}
