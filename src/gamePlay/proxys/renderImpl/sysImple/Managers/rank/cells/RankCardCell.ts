import type { RankEntry } from '../RankEntry.ts';
import { heroOf } from '../rankViews.ts';
import type { CardRankGrid } from './CardRankGrid.ts';
import { RankCell } from './RankCell.ts';

/** A row that also shows the ranked hero, in its child "card". */
export class RankCardCell extends RankCell {
  protected override showData(entry: RankEntry): void {
    super.showData(entry);
    this.getChild<CardRankGrid>('card')!.dataSource = {
      card: heroOf(entry),
      nType: entry.type,
      userOnlyId: entry.guid ?? 0,
    };
  }
}
