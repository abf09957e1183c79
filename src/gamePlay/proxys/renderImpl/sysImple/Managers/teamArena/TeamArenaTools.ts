import { weekdayOf } from '#game/kyr/render/sysTools/calendar';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TplParser } from '#game/resource/pattern/TplParser';
import { Stage, stageOn, TeamArenaParam } from './teamArenaRules.ts';

const STAGE_NAMES = ['休赛期', '组队期', '比赛期'];

/** The week of the arena for teams: they form on Friday and fight at the weekend. */
export const TeamArenaTools = {
  ...Stage,

  /** The two lists of the hall. */
  HALL_TEAM: 1,
  HALL_INVITE: 2,

  getCurrStage: (): number => stageOn(weekdayOf(serverTime())),
  getStageDesc: (): string => STAGE_NAMES[TeamArenaTools.getCurrStage() - 1]!,
  getWinPoint: (): number => TplParser.getIns().getGpV(TeamArenaParam.WIN_POINTS),
  getLosePoint: (): number => TplParser.getIns().getGpV(TeamArenaParam.LOSE_POINTS),
};
