import { getFullResUrl } from '#game/resource/loader/ResType';
import { ReportBoxUI } from '#ui/cells/ReportBoxUI';
import { WinSide } from '../ChapionShipCmd.ts';
import { hasWon } from '../chapionRules.ts';
import type { MatchRow } from './RecordBox.ts';

/** A featured match, with the player's bet below the side that he has backed. */
export class ReportBox extends ReportBoxUI {
  protected override showData(row: MatchRow): void {
    super.showData(row);
    const { side, payout } = row.bet!;
    const won = hasWon(row.log, side);
    for (const [half, label, seal] of [
      [WinSide.LEFT, this.labGuess, this.imgLeftSuc],
      [WinSide.RIGHT, this.labGuess1, this.imgRightSuc],
    ] as const) {
      label.visible = half === side;
      label.text = won === undefined ? '【下注成功】' : `竞猜币${won ? '+' : '-'}${payout}`;
      seal.visible = half === side && won !== undefined;
      seal.skin = getFullResUrl('uiAtlasClip', 'pk', won ? 'img_jccg.png' : 'img_jcsb.png');
    }
  }
}
