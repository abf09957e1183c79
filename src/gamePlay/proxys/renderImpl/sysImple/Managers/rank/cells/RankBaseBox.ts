/*
 * Fills a compact ranking row from one entry and opens that player's card when the icon is tapped.
 */
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { idOf, nameOf, type RankEntry, showCardOf } from '../RankEntry.ts';
import { showHead } from '../rankViews.ts';
import { RankBox } from './RankBox.ts';

/** A compact row with a bare number: "imgRank", "labRank", "icon", "border", "name" and "num". */
export class RankBaseBox extends RankBox<RankEntry> {
  override onAwake(): void {
    // Reads the entry at the moment of the tap, so a row that has been refilled opens the player
    // it shows now.
    this.getChild('icon')?.on('tap', this, () => showCardOf(this.dataSource!));
  }

  protected override showData(entry: RankEntry): void {
    const { rank, szName = '', dwValue = 0 } = entry;
    // A rank of -1 with a value other than 0 shows the text for having taken part; otherwise no
    // text is passed and only the rank counts.
    this.showPlace(rank, rank === -1 && dwValue ? '已参与' : undefined);
    showHead(entry, this.getChild<IconApe>('icon'), this.getChild<IconApe>('border'));
    this.write('name', nameOf(szName, idOf(entry)));
    this.write('num', dwValue);
    this.stretchName('num');
  }
}
