import { HExpdLevCellUI } from '#ui/cells/HExpdLevCellUI';
import type { MapStage } from './HExpdStageCell.ts';
import { COLUMN } from './mapMeasures.ts';

/** A level of the map: up to three stages in a row, about the middle. No list holds them, as they fall out of it. */
export class HExpdLevCell extends HExpdLevCellUI<readonly MapStage[]> {
  protected override showData(stages: readonly MapStage[]): void {
    this.boxRow.width = stages.length * COLUMN;
    for (const [pos, cell] of [this.stage0, this.stage1, this.stage2].entries()) {
      cell.visible = pos < stages.length;
      if (cell.visible) cell.dataSource = stages[pos]!;
    }
  }
}
