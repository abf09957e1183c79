/*
 * Fits the ladder's video panel to the division matches by giving it their operation type and
 * title.
 */
import { LadderVideoPanel } from '../ladder/report/LadderVideoPanel.ts';
import { OperType } from '../video/VideoCmd.ts';

export class DuanCompetitionVedioPanel extends LadderVideoPanel {
  protected override get operType(): number {
    return OperType.DUAN_COMPETITON;
  }

  protected override get typeName(): string {
    return '跨服段位赛';
  }
}
