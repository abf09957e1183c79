import { SysRef } from '../../../SysRef.ts';
import { CardFormatCmd } from './CardFormatCmd.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { type EditedTeam, NO_TEAM, slotsOf, toFormation } from './teams.ts';

const saved = () => FmtType.HUNT_NORMAL.map((type) => SysRef.cardFormatManager.getFmtByType(type)[0] ?? NO_TEAM);

function save(teams: readonly EditedTeam[]): void {
  const formations = FmtType.HUNT_NORMAL.map((type, i) => toFormation(teams[i]!, type));
  SysRef.summitFormatManager.request(CardFormatCmd.REQ_FORMAT_MULTI, { formations }, CardFormatCmd.RET_FORMAT);
}

/**
 * Opens the three teams with which the campaign and the trial tower are fought, or as many as a battle asks for:
 *
 *     openCampaignTeams({ isChlg: true, reqSaveCallBack: () => this.fight() }, stage.fmtCnt);
 *
 * If the first `needed` are about to fight, the player sees the one that he has yet to fill: at once, and again when he saves.
 * The first is the main team, which is never empty.
 */
export function openCampaignTeams(options: FormatOptions = {}, needed = 1): void {
  const turnToEmpty = (sizes: readonly number[]) => {
    const empty = sizes.slice(0, needed).indexOf(0);
    if (empty >= 0) SysRef.summitFormatManager.turnTo(empty);
  };
  const reqSaveFunc = (teams: readonly EditedTeam[]) => {
    turnToEmpty(teams.map((team) => slotsOf(team).length));
    save(teams);
  };
  const teams = saved();
  const usual = { teamCnt: FmtType.HUNT_NORMAL.length, reqSaveFunc, reload: saved };
  SysRef.summitFormatManager.openFormat(teams, true, { ...usual, ...options });
  turnToEmpty(teams.map(({ infos }) => infos.length));
}

/** Whether each of the first so many has somebody in it. */
export const campaignTeamsStand = (count: number): boolean =>
  saved()
    .slice(0, count)
    .every(({ infos }) => infos.length > 0);
