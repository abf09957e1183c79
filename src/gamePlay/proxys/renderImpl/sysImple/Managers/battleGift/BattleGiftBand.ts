/*
 * Shows a titled grid of prizes whose height follows from their number. heightOfBand needs only
 * the data, so a height can be known before a band is drawn.
 */
import type { TableItem } from '#game/resource/pattern/itemLists';
import { BattleGiftBandUI } from '#ui/cells/BattleGiftBandUI';

/** As in its layout. */
const GRID = { columns: 5, line: 116, gap: 12, around: 88 };

interface ShownBand {
  label: string;
  items: readonly TableItem[];
  isCurrent: boolean;
}

/**
 * The last line has no gap below it: 7 items take 2 lines, 2 * 116 - 12 = 220. No items would give
 * -12, hence the floor of 0.
 */
const gridHeight = ({ items }: ShownBand) => Math.max(0, Math.ceil(items.length / GRID.columns) * GRID.line - GRID.gap);

export const heightOfBand = (band: ShownBand): number => gridHeight(band) + GRID.around;

/** The prizes of some rounds. */
export class BattleGiftBand extends BattleGiftBandUI<ShownBand> {
  protected override showData(band: ShownBand): void {
    this.height = heightOfBand(band);
    this.labRound.text = band.label;
    this.imgSelect.visible = band.isCurrent;
    this.listArr.height = gridHeight(band);
    this.listArr.array = band.items;
  }
}
