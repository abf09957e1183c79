/*
 * Shows how a team match ended, on the ladder's result panel with words, home and points of its
 * own. openPanel works out the winner from the battles and hands the inherited panel a result
 * without player infos or prizes. What is then missing is filled in by renderPanel, from the
 * points kept here and the parameters for a win or a loss.
 */
import type { pbTeamraceFightResults } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../../SysRef.ts';
import { meAs } from '../../arena/runtime/DuelSide.ts';
import { LadderRetPanel } from '../../ladder/LadderRetPanel.ts';
import { hasWonSeries } from '../../ladder/ladderRules.ts';
import type { ManagerBase } from '../../ManagerBase.ts';
import { TeamArenaTools } from '../TeamArenaTools.ts';

/** The player's points before a match, and what it adds or takes. */
export class TeamArenaRetPanel extends LadderRetPanel {
  private points = 0;

  protected override get words() {
    return { title: '组队竞技', value: '积分：', back: '返回组队竞技' };
  }

  protected override get home(): ManagerBase {
    return SysRef.teamArenaMan;
  }

  openPanel({ results }: pbTeamraceFightResults, points: number): void {
    // The points are stored first, because renderPanel reads them.
    this.points = points;
    this.showPanel({ win: hasWonSeries(results), myInfo: null, tarInfo: null, prizeitem: [], results });
  }

  /** Each of the rivals has fought once. They have no place beside the player. */
  protected override get course(): string[] {
    // The empty array makes flatMap skip a battle without a result, a right side or a name. Rivals
    // A and B give the line 对阵 A、B; if no name is left, only the inherited lines remain.
    const names = this.result!.results.flatMap(({ fightresult }) => fightresult?.rightside?.szName || []);
    return [...(names.length ? [`对阵 ${names.join('、')}`] : []), ...super.course];
  }

  protected override renderPanel(): void {
    const { view, isWin } = this;
    const change = isWin ? TeamArenaTools.getWinPoint() : TeamArenaTools.getLosePoint();
    this.showMe({ ...meAs(isWin), value: this.points, change });
    view.imgArrow.skin = getFullResUrl('uiACBase', isWin ? 'upjiantou.png' : 'downjiantou.png');
    view.boxOther.visible = false;
  }
}
