/*
 * Renders one match record as a row with two sides and a time. `sideOf` brings each player into
 * the shape of the ladder reports, and the button opens the detailed report with the row's own
 * data.
 */
import type { pbFightBriefingPlayer, stSummitSingleBriefing } from '#game/kyr/netconnection/command';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { SummitBriefingCellUI } from '#ui/cells/SummitBriefingCellUI';
import type { ReportSide } from '../../ladder/report/reportRows.ts';
import { SummitDetailedReport } from './SummitDetailedReport.ts';

/**
 * A side without a player gets an empty name and zeros, so the row can still be drawn.
 */
function sideOf(who: pbFightBriefingPlayer | null, win: boolean, outcome: string): ReportSide {
  const { name = '', onlyid = 0, level = 0, headid = 0, headfarmeid: headframeid = 0 } = who ?? {};
  return { name, onlyid, level, headid, headframeid, win, outcome, botid: 0, rank: 0, rankbefore: 0 };
}

/** A match. Whose record it is stands at the left, and only his score has moved. */
export class SummitBriefingCell extends SummitBriefingCellUI<stSummitSingleBriefing> {
  override onAwake(): void {
    this.btnLook.on('tap', this, () => SummitDetailedReport.getMe().showMe(this.dataSource!));
  }

  protected override showData({ briefing, changescore }: stSummitSingleBriefing): void {
    // Players and time come from the first battle, the outcome from the last, so a match without
    // battles would throw here.
    const { leftPlayer, rightPlayer, timetick } = briefing[0]!;
    const won = briefing.at(-1)!.winside === 0;
    this.boxLeft.dataSource = sideOf(leftPlayer, won, `积分：${won ? '+' : ''}${changescore}`);
    this.boxRight.dataSource = sideOf(rightPlayer, !won, '积分不变');
    this.labTime.text = formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', timetick * 1000);
  }
}
