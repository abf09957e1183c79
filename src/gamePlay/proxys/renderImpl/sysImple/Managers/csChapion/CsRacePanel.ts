/*
 * Shows one match with its names, score and battle rows in a window of its own. showMe stores the
 * match and opens the window, beforeOpen refuses to open without one, and draw relies on that.
 * While the match is undecided, both the score and the rows withhold results.
 */
import type { pbReturnSvrChampionLeagueBattleCell } from '#game/kyr/netconnection/command';
import { kuafuguanjunsai2UI } from '#ui/kuafuguanjunsai2UI';
import { SysRef } from '../../SysRef.ts';
import { isDecided, scoreOf } from '../chapionship/chapionRules.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { teamRows } from './CsPlayerInfo.ts';

/** The three battles of one match. */
export class CsRacePanel extends ManagerBase<kuafuguanjunsai2UI> {
  private match?: pbReturnSvrChampionLeagueBattleCell;

  constructor() {
    super(kuafuguanjunsai2UI, { free: true });
  }

  showMe(match: pbReturnSvrChampionLeagueBattleCell): void {
    // Has to come before openMe, since beforeOpen looks at it.
    this.match = match;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.match !== undefined;
  }

  override draw(): void {
    const { view } = this;
    const { info, teamcells } = this.match!;
    view.labRound.text = SysRef.csChapionManager.roundDesc(info!, ' ');
    view.leftName.text = info!.leftSide?.name ?? '';
    view.rightName.text = info!.rightSide?.name ?? '';
    view.labResult.text = scoreOf(isDecided(info) ? teamcells : []).join(':');
    view.listTeam.array = teamRows(teamcells, !isDecided(info));
  }
}
