/*
 * Shows the fights of the division matches in the ladder's report panel. Each fight is turned into
 * the ladder's row shape, and the overrides supply what differs from the ladder: the video panel,
 * the looks of robots and the request for the top fights.
 */
import type { stDuanCompetitionSingleBriefing } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { ArenaRobotTpl } from '../arena/tpl/ArenaRobotTpl.ts';
import { LadderReportPanel } from '../ladder/report/LadderReportPanel.ts';
import type { Report, RobotLook } from '../ladder/report/reportRows.ts';
import { DuanCompetitionOptType } from './DuanCompetitionCmd.ts';
import { DuanCompetitionVedioPanel } from './DuanCompetitionVedioPanel.ts';

type Briefings = readonly stDuanCompetitionSingleBriefing[];

/** To the ladder's rows a fight is a series of one. */
const asReports = (fights: Briefings): Report[] =>
  fights.map(({ time, iswin, attacker, defender, briefing, changescore }) => ({
    logOnlyId: briefing?.fightindex ?? 0,
    thetime: time,
    attackerwin: iswin,
    attacker,
    target: defender,
    briefings: briefing ? [briefing] : [],
    changescore,
  }));

/** The player's fights, and those of the best of his group. */
export class DuanCompetitionReportPanel extends LadderReportPanel {
  /** With `refresh` it is only drawn again. */
  showBriefings(mine: Briefings, top: Briefings | undefined, refresh: boolean): void {
    // An undefined `top` is passed on as undefined, while an empty one becomes an empty list, so
    // the ladder's panel can tell fights that were not handed over from a group that has none.
    this.showMe(asReports(mine), top && asReports(top), refresh);
  }

  protected override get videoPanel(): DuanCompetitionVedioPanel {
    return DuanCompetitionVedioPanel.getMe();
  }

  protected override robotOf(botid: number): RobotLook | undefined {
    return ArenaRobotTpl.peek(botid);
  }

  protected override reqTop(): void {
    SysRef.duanCompetitionHallMan.ask(DuanCompetitionOptType.SHOW_TOP_BRIEFING);
  }
}
