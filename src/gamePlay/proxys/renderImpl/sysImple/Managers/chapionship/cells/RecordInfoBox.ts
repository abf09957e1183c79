import { RecordInfoBoxUI } from '#ui/cells/RecordInfoBoxUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import type { Entrant } from '../entrants.ts';

type Shown = Partial<Entrant> & { gained?: number };

/** One side of a match in a record, with the points that it has won. */
export class RecordInfoBox extends RecordInfoBoxUI<Shown> {
  protected override showData({ name = '', lev, head, border, gained }: Shown): void {
    this.imgIcon.resID = FeatureTool.getIcon(head);
    FeatureTool.setCosPortBorder(this.imgBorder, border);
    this.labLev.text = lev ?? '';
    this.labName.text = name;
    this.labScore.text = gained === undefined ? '' : `积分+${gained}`;
  }
}
