// The windows that differ from those of a server's championship only in their commands, tables and words.
import type { Tab } from '#engine';
import type { stCrsChampionLog } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import type { Championship } from '../chapionship/Championship.ts';
import { CsChapionRwdTpl } from '../chapionship/ChapionRwdTpl.ts';
import { ChapionTab } from '../chapionship/ChapionShipCmd.ts';
import { ChapionTipPanel } from '../chapionship/ChapionTipPanel.ts';
import { GroupPanel } from '../chapionship/GroupPanel.ts';
import { QuizPanel } from '../chapionship/QuizPanel.ts';
import { RecordPanel } from '../chapionship/RecordPanel.ts';
import { ReportPanel } from '../chapionship/ReportPanel.ts';
import { CsChapionCmd, CsChapionGp } from './CsChapionCmd.ts';

/**
 * The base class does the work; what is overridden here points it to this championship's manager,
 * command and tab.
 */
export class CsGroupPanel extends GroupPanel {
  protected override readonly finalists = 8;
  protected override readonly cmd = CsChapionCmd.MSG_GROUP;
  protected override readonly hasRobotRows = false;

  protected override get man(): Championship {
    return SysRef.csChapionManager;
  }

  protected override get tab(): Tab {
    return this.view.tabGroup1;
  }

  override initPanel(): void {
    super.initPanel();
    // The second label means the last eight and has to agree with finalists.
    this.view.tabBigGroup.labels = '64强,8强';
  }
}

/**
 * Names the request and its answer for the base class. The answer, MSG_QUIZ_DATA, is also heard by
 * CsInterActPanel, which takes the popularity from it.
 */
export class CsQuizPanel extends QuizPanel {
  protected override readonly reqOper = CsChapionCmd.REQ_QUIZ;
  protected override readonly answer = CsChapionCmd.MSG_QUIZ_DATA;
  protected override readonly val = CsChapionGp.RATIO;

  protected override get man(): Championship {
    return SysRef.csChapionManager;
  }
}

export class CsRecordPanel extends RecordPanel {
  protected override get man(): Championship {
    return SysRef.csChapionManager;
  }

  override initManager(): void {
    // super.initManager isn't called, so this listener stands in place of whatever the base class
    // would set up.
    this.listen(CsChapionCmd.MSG_RECORD, ({ logs }) => this.takeRecords(logs));
  }

  protected override canLook({ battleTmpId }: stCrsChampionLog): boolean {
    // An entry whose battleTmpId is zero or empty has no battle to look at.
    return Boolean(battleTmpId);
  }
}

export class CsReportPanel extends ReportPanel {
  /**
   * Has to stay the same parameter as in CsQuizPanel, or the two windows would go by different
   * ratios.
   */
  protected override readonly val = CsChapionGp.RATIO;

  protected override get man(): Championship {
    return SysRef.csChapionManager;
  }

  protected override lookAt(log: stCrsChampionLog): (() => void) | undefined {
    // Returns the action rather than doing it, so that undefined can tell the caller there is
    // nothing to open.
    return log.battleTmpId ? () => this.man.checkRace(log) : undefined;
  }
}

export class CsChapionTipPanel extends ChapionTipPanel {
  protected override readonly prizes = CsChapionRwdTpl;
  protected override readonly texts = { opened: 1567, goesOn: 1568 };

  protected override openMan(): void {
    SysRef.csChapionManager.openIndex(ChapionTab.FEED);
  }
}
