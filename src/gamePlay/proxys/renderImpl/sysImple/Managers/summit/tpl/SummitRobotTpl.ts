import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A rival of the summit league that no player stands behind. */
export const SummitRobotTpl = new TplBase('mydb_zhuwangrobot_tbl_utf8', {
  robotId: '索引|d',
  robotName: '名字|s',
  headIcon: '头像|d',
  level: '等级|d',
  division: '段位ID|d',
  divisionName: '段位名称|s',
  team0: ['刷怪信息1|s', VCus.splitAsInts()],
  team1: ['刷怪信息2|s', VCus.splitAsInts()],
  team2: ['刷怪信息3|s', VCus.splitAsInts()],
});
export type SummitRobotTpl = TplRow<typeof SummitRobotTpl>;

/** Those that it has, each as pairs of a monster and its position. */
export const robotTeams = ({ team0, team1, team2 }: SummitRobotTpl) =>
  [team0, team1, team2].filter((team) => team[0]?.[0]);
