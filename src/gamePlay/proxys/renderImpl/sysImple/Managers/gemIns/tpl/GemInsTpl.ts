import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A stage of the gem dungeon at one difficulty. */
export const GemInsTpl = new TplBase('mydb_baoshifuben_tbl', {
  index: '索引|d',
  difficulty: '难度|d',
  chapter: '章节|d',
  name: '章节名称|s',
  passName: '关卡名称|s',
  /** Its number in the chapter. Hard ones begin at 101. */
  pass: '关卡|d',
  /** What the chapter asks, in its first stage: a level, stars of the chapter before, and days that have passed. */
  challengelev: '挑战所需等级|d',
  challengeStar: '挑战所需上一章星级|d',
  serverday: '服务器天数|d',
  insID: '副本id|d',
  recCP: '推荐战力|d',
  firstRwd: ['首通奖励|s', VCus.splitAsItems],
  sweepRwd: ['扫荡奖励|s', VCus.splitAsItems],
  /** The second star: kind, comparison and count of one or two conditions on the line-up. */
  con1: '条件1|d',
  con1Type: '条件1判断|d',
  con1Parm: '条件1参数|d',
  extraCon1: '额外条件1|d',
  extraCon1Type: '额外条件1判断|d',
  extraCon1Parm: '额外条件1参数|d',
  /** The third, on how the battle went. */
  con2: '条件2|d',
  con2Type: '条件2判断|d',
  con2Parm: '条件2参数|d',
  showCon1: '条件1说明|s',
  showCon2: '条件2说明|s',
});
export type GemInsTpl = TplRow<typeof GemInsTpl>;
