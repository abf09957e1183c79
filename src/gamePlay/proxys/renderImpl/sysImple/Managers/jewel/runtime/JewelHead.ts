/*
 * Fills the head of a treasure window with the treasure, its hero, its rank and the level cap of
 * its present star.
 */
import { JewelHeadUI } from '#ui/cells/JewelHeadUI';
import type { Card } from '../../card/cardBase/Card.ts';
import { type Jewel, levelCapAt } from '../jewelRules.ts';

/** What all windows of a treasure say first. */
export class JewelHead extends JewelHeadUI<{ jewel: Jewel; card: Card }> {
  protected override showData({ jewel, card }: { jewel: Jewel; card: Card }): void {
    const { row, index, star } = jewel;
    this.boxJewel.dataSource = jewel;
    // A treasure X at level 12 reads X.12级.
    this.labName.text = `${row.name}.${row.lev}级`;
    this.labHero.text = card.Name;
    this.labRank.text = row.rank;
    this.labCap.text = levelCapAt(index, star);
  }
}
