import type { Button } from '#engine';
import { type Floor, FloorCell } from '../practice/FloorCell.ts';

/** A floor of an element tower, with "btnCha" on the current one and "btnWipe" on those below. */
export class RaceTowerItem extends FloorCell {
  protected readonly door = -120;
  protected readonly stand = 257;

  override onAwake(): void {
    super.onAwake();
    this.onTap('btnCha', ({ tower, index }) => tower.challenge(index));
    this.onTap('btnWipe', ({ tower, index }) => tower.sweep(index));
  }

  protected override showData(floor: Floor): void {
    super.showData(floor);
    this.getChild('btnCha')!.visible = floor.curFloor;
    const sweep = this.getChild<Button>('btnWipe')!;
    sweep.visible = floor.com;
    sweep.gray = !floor.tower.maySweep;
  }
}
