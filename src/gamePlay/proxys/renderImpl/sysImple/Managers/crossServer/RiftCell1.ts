import { RiftCell1UI } from '#gamePlay/ui/generated/cells/RiftCell1UI';
import type { TrainingTpl } from '../training/TrainingTpl.ts';
import type { HubCell } from './hubCells.ts';

/** A cell of the hub. Half a cell has no room for the mask, and says itself why it is closed. */
export class RiftCell1 extends RiftCell1UI<HubCell<TrainingTpl>> {
  protected override showData({ whole, left, right }: HubCell<TrainingTpl>): void {
    const { imgBgLeft, imgBgRight, imgMask } = this;
    imgMask.visible = false;
    imgBgLeft.onBarred = () => {
      imgMask.visible = whole !== undefined && imgBgLeft.barrier !== '';
      this.open.text = imgBgLeft.barrier;
    };
    imgBgLeft.width = whole ? this.width : imgBgRight.width;
    for (const half of [imgBgLeft, imgBgRight]) half.clip = { x: 0, y: 0, width: half.width, height: half.height };
    imgBgLeft.dataSource = whole ?? left;
    imgBgRight.dataSource = right;
  }
}
