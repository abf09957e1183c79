/*
 * Gives the ladder's video panel the operation type and the title of the cross-server arena.
 */
import { LadderVideoPanel } from '../ladder/report/LadderVideoPanel.ts';
import { OperType } from '../video/VideoCmd.ts';

export class CsVedioPanel extends LadderVideoPanel {
  protected override get operType(): number {
    return OperType.CS_ARENA;
  }

  protected override get typeName(): string {
    return '跨服竞技场';
  }
}
