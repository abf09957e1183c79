import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** A rank of the peerage. */
export const JueweiTpl = new TplBase('mydb_juewei_tbl', {
  level: '爵位等级|d',
  name: '爵位名称|s',
  /** Its large badge, and its small one. */
  res: ['爵位图片|d', VCus.addPngExt],
  showRes: ['爵位资源|d', VCus.addPngExt],
  /** For reaching it. */
  rwd: ['爵位升级奖励|s', VCus.splitAsItems],
  /** The achievements that lead to it. */
  task: ['爵位升级任务|s', (text: string) => splitAsInt(text, '|').filter(Boolean)],
  attrArr: ['爵位属性|s', VCus.cusSplitAsArr()],
  dailyRwd: ['爵位每日奖励|s', VCus.splitAsItems],
});
export type JueweiTpl = TplRow<typeof JueweiTpl>;
