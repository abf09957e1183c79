import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { RankBox } from '../../rank/cells/RankBox.ts';
import { idOf, nameOf, type RankEntry, showCardOf } from '../../rank/RankEntry.ts';
import { showHead } from '../../rank/rankViews.ts';

/** A player in the ranking of the endless trial, with his level, his power and his best wave. A tap opens his card. */
export class EndlessRankBox extends RankBox<RankEntry> {
  override onAwake(): void {
    this.on('tap', this, () => showCardOf(this.dataSource!));
  }

  protected override showData(entry: RankEntry): void {
    const { rank, szName = '', dwLevel = 0, dwValue = 0, dwValue2 = 0 } = entry;
    this.showPlace(rank);
    showHead(entry, this.getChild<IconApe>('imgHead'), this.getChild<IconApe>('imgBorder'));
    this.write('labName', nameOf(szName, idOf(entry)));
    this.write('labLev', dwLevel);
    this.write('labCP', dwValue2);
    this.write('labFloor', dwValue);
  }
}
