import { LibraCardPanel } from '../../card/libra/LibraCardPanel.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

/** A hero that is recommended. A tap shows him in the library. */
export class NewSerBattleCardBox extends CardGrid {
  protected override onMouseClick(): void {
    if (this.card) LibraCardPanel.getMe().open(this.card);
  }
}
