/*
 * Shows the arena's recorded series in the ladder's report panel, with the replay panel and the
 * robots of this arena put in. An unknown robot brings up the alert of getRobotInfo and has no
 * look.
 */
import { kuafuPK2UI } from '#ui/kuafuPK2UI';
import { LadderReportPanel } from '../ladder/report/LadderReportPanel.ts';
import type { RobotLook } from '../ladder/report/reportRows.ts';
import { CsVedioPanel } from './CsVedioPanel.ts';
import { getRobotInfo } from './robots.ts';

/** The player's own series; there are no others to look at. */
export class CsReportPanel extends LadderReportPanel {
  constructor() {
    super(kuafuPK2UI);
  }

  protected override get videoPanel(): CsVedioPanel {
    return CsVedioPanel.getMe();
  }

  protected override robotOf(botid: number): RobotLook | undefined {
    return getRobotInfo(botid);
  }
}
