/*
 * Sums up one match from its logs: when it was, who fought on each side, who won and what that
 * meant in points. A tap hands the same logs to the detail panel, which lists the battles one by
 * one.
 */
import type { pbCretSimpleInfo, pbTeamraceRecordThree } from '#game/kyr/netconnection/command';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { TeamArenaRecordBoxUI } from '#ui/cells/TeamArenaRecordBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { hasWonSeries } from '../../ladder/ladderRules.ts';
import { TeamArenaTools } from '../TeamArenaTools.ts';
import { TeamArenaDetailRecordPanel } from './TeamArenaDetailRecordPanel.ts';

const nameOf = (who?: pbCretSimpleInfo | null) =>
  who ? SysRef.othersManager.getPlatformName(who.szName, who.onlyId) : '';
/**
 * The sign is written here, so the points for a loss are taken as an amount without one.
 */
const pointsOf = (win: boolean) =>
  win ? `积分+${TeamArenaTools.getWinPoint()}` : `积分-${TeamArenaTools.getLosePoint()}`;

/** A match, with its attackers at the left. */
export class TeamArenaRecordBox extends TeamArenaRecordBoxUI<pbTeamraceRecordThree> {
  override onAwake(): void {
    this.btnLook.on('tap', this, () => TeamArenaDetailRecordPanel.getMe().openPanel(this.dataSource!.logs));
  }

  protected override showData({ logs }: pbTeamraceRecordThree): void {
    // A log without a briefing gives no cell on either side, yet it still counts for the series
    // below.
    const fought = logs.filter(({ briefings }) => briefings);
    // winside is 0 where the attacker won and 1 where he lost: wins in the first and third battle
    // give 0, 1, 0.
    const win = hasWonSeries(logs.map(({ attackerwin }) => ({ winside: Number(!attackerwin) })));
    // The last log dates the match. Its time is in seconds, hence the factor of 1000, and a match
    // without logs shows no time.
    const time = logs.at(-1)?.thetime;
    this.labTime.text = time ? formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', time * 1000) : '';
    this.leftList.array = fought.map(({ attacker, attackerwin }) => ({ info: attacker, win: attackerwin }));
    this.rightList.array = fought.map(({ target, attackerwin }) => ({ info: target, win: !attackerwin }));
    this.leftName.text = nameOf(logs[0]?.attacker);
    this.rightName.text = nameOf(logs[0]?.target);
    this.leftPoint.text = pointsOf(win);
    this.rightPoint.text = pointsOf(!win);
  }
}
