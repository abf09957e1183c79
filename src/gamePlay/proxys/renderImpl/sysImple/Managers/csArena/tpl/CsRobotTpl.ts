import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A robot of the cross-server arena. */
export const CsRobotTpl = new TplBase('mydb_kuafujingjirobot_tbl_utf8', {
  id: '排名|d',
  head: '头像|d',
  name: '名字|s',
  sex: '性别|d',
  lev: '等级|d',
  res: '半身像|d',
  fightscore: '战力|s',
  card1: '刷怪信息1|s',
  card2: '刷怪信息2|s',
  card3: '刷怪信息3|s',
  bodyId: '展示模型|d',
  /** From 1; 0 is none. */
  hide: '隐藏队伍|d',
});
export type CsRobotTpl = TplRow<typeof CsRobotTpl>;

export function teamsOfRobot({ card1, card2, card3, fightscore, hide }: CsRobotTpl) {
  const powers = fightscore.split('|').map(Number);
  return [card1, card2, card3].map((monsters, i) => ({ monsters, power: powers[i] || 0, hidden: hide === i + 1 }));
}

/** The power by which a rival is listed leaves his hidden team out. */
export const seenPower = (teams: readonly { power: number; hidden: boolean }[]): number =>
  teams.reduce((sum, { power, hidden }) => sum + (hidden ? 0 : power), 0);
