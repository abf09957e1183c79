import { RiftCell1UI } from '#ui/cells/RiftCell1UI';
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
    imgBgLeft.dataSource = whole ?? left;
    imgBgRight.dataSource = right;
  }
}
