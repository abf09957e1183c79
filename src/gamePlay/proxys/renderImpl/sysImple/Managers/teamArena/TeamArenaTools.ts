import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TplParser } from '#game/resource/pattern/TplParser';

const Parameter = { WIN_POINTS: 905, LOSE_POINTS: 906 };
const STAGE_NAMES = ['休赛期', '组队期', '比赛期'];
const Weekday = { SUNDAY: 0, FRIDAY: 5, SATURDAY: 6 };

/** The week of the arena for teams: they form on Friday and fight at the weekend. */
export const TeamArenaTools = {
  OFF_SEASON: 1,
  TEAM_SEASON: 2,
  FIGHT_SEASON: 3,

  /** The two lists of the hall. */
  HALL_TEAM: 1,
  HALL_INVITE: 2,

  getCurrStage(): number {
    const weekday = new Date(serverTime() * 1000).getDay();
    if (weekday === Weekday.SATURDAY || weekday === Weekday.SUNDAY) return TeamArenaTools.FIGHT_SEASON;
    return weekday === Weekday.FRIDAY ? TeamArenaTools.TEAM_SEASON : TeamArenaTools.OFF_SEASON;
  },

  getStageDesc: (): string => STAGE_NAMES[TeamArenaTools.getCurrStage() - 1]!,
  getWinPoint: (): number => TplParser.getIns().getGpV(Parameter.WIN_POINTS),
  getLosePoint: (): number => TplParser.getIns().getGpV(Parameter.LOSE_POINTS),
};
