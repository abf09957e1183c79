/*
 * Draws one floor's progress; the way in is the `enter` callback that comes with the data.
 */
import { AbysmStageCellUI } from '#ui/cells/AbysmStageCellUI';

export interface FloorProgress {
  floor: number;
  /** Of the stages on its paths. */
  total: number;
  clear: number;
  canCha: boolean;
  bossstar: number;
}

export class AbysmStageCell extends AbysmStageCellUI<FloorProgress & { enter(): void }> {
  override onAwake(): void {
    this.go.on('tap', this, () => this.dataSource!.enter());
  }

  protected override showData({ floor, total, clear, canCha, bossstar }: FloorProgress): void {
    this.labFloor.text = `${floor}层`;
    // A floor without path stages gives 0 instead of 0 / 0, which is NaN; 3 of 4 gives 0.75.
    this.proMon.value = total && clear / total;
    this.labPro.text = `${clear}/${total}`;
    this.star.Star = bossstar;
    this.go.disabled = !canCha;
  }
}
