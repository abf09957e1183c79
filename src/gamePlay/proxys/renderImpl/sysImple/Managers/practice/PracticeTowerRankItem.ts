import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { RankBox } from '../rank/cells/RankBox.ts';
import { idOf, nameOf, type RankEntry, showCardOf } from '../rank/RankEntry.ts';
import { showHead } from '../rank/rankViews.ts';

/** `record` is his floor, and `round` how long he has needed for it. */
export type Climber = RankEntry & { round?: number };

/** A row of a tower's ranking: "imgRank", "labRank", "head", "imgBorder", "name", "labFloor", and perhaps "labTime". */
export class PracticeTowerRankItem extends RankBox<Climber> {
  override onAwake(): void {
    this.on('tap', this, () => showCardOf(this.dataSource!));
  }

  protected override showData(entry: Climber): void {
    this.showPlace(entry.rank);
    this.write('name', nameOf(entry.name ?? '', idOf(entry)));
    this.write('labFloor', entry.record ?? 0);
    this.write('labTime', entry.round ?? '');
    showHead(entry, this.getChild<IconApe>('head'), this.getChild<IconApe>('imgBorder'));
  }
}
