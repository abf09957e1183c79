import type { Card } from '../../card/cardBase/Card.ts';
import { LibraCardPanel } from '../../card/libra/LibraCardPanel.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

/** A hero that is recommended. A tap shows him in the library. */
export class NewSerBattleCardBox extends CardGrid {
  protected override onMouseClick(card: Card): void {
    LibraCardPanel.getMe().open(card);
  }
}
