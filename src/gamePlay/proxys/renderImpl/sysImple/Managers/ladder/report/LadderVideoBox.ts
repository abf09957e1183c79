import { LadderVideoBoxUI } from '#ui/cells/LadderVideoBoxUI';
import type { ShownBriefing } from '../../starrySky/runtime/StarrySkyReportBox.ts';

type TeamBriefing = ShownBriefing & { teamidx: number; typeName: string };

/** One fight of a series. Where a team has met no defence there is nothing to replay. */
export class LadderVideoBox extends LadderVideoBoxUI {
  protected override showData(briefing: TeamBriefing): void {
    super.showData(briefing);
    this.labMyTeam.text = this.labFoeTeam.text = `[队伍${briefing.teamidx}]`;
    this.labType.text = briefing.typeName;
    this.btnVedio.visible = this.btnData.visible = briefing.rounds > 0;
    this.showWinner(briefing.winside === 0);
  }
}
