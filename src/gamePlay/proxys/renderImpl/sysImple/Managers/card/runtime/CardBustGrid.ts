import type { Card } from '../cardBase/Card.ts';
import { CardGrid } from './CardGrid.ts';

/** A hero from the waist up, as the hero bag shows it. */
export class CardBustGrid extends CardGrid {
  protected override portraitOf({ Tpl, Head }: Card): string {
    return Tpl.bust || Head;
  }
}
