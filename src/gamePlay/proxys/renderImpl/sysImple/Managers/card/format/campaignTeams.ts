import { SysRef } from '../../../SysRef.ts';
import { CardFormatCmd } from './CardFormatCmd.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { type EditedTeam, NO_TEAM, toFormation } from './teams.ts';

const saved = () => FmtType.HUNT_NORMAL.map((type) => SysRef.cardFormatManager.getFmtByType(type)[0] ?? NO_TEAM);

function save(teams: readonly EditedTeam[]): void {
  const formations = FmtType.HUNT_NORMAL.map((type, i) => toFormation(teams[i]!, type));
  SysRef.summitFormatManager.request(CardFormatCmd.REQ_FORMAT_MULTI, { formations }, CardFormatCmd.RET_FORMAT);
}

/**
 * Opens the three teams with which the campaign and the trial tower are fought, or as many as a battle asks for:
 *
 *     openCampaignTeams({ needed: floor.fmtCnt, isChlg: true, reqSaveCallBack: () => this.fight() });
 *
 * The first is the main team, which is never empty.
 */
export function openCampaignTeams({ needed = 1, ...options }: FormatOptions = {}): void {
  const usual = { teamCnt: FmtType.HUNT_NORMAL.length, needed, reqSaveFunc: save, reload: saved };
  SysRef.summitFormatManager.openFormat(saved(), true, { ...usual, ...options });
}

/** Whether each of the first so many has somebody in it. */
export const campaignTeamsStand = (count: number): boolean =>
  saved()
    .slice(0, count)
    .every(({ infos }) => infos.length > 0);
