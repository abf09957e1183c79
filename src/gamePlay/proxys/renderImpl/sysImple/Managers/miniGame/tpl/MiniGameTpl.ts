import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A stage of the puzzles. Its action says which puzzle it is, and so what its pictures and points mean. */
export const MiniGameTpl = new TplBase('mydb_minigames_tbl', {
  passId: '关卡编号|d',
  id: '接取触发引导组|d',
  type: '小游戏类型|d',
  desc: '关卡文字|s',
  time: '关卡时间|d',
  open: '关卡开启条件|d',
  rwd: '奖励|s',
  gameactionId: '行为id|d',
  chapter: '章节|d',
  tip: '提示文本|s',
  res: '图片资源|s',
  condition: '小游戏完成条件|d',
  options: '游戏选项|s',
  bgRes: '背景资源|s',
  pos1: ['坐标|s', VCus.cusCompAttr('pos', 'posObj')],
  hidnBtn: '不可点击按钮|s',
});
export type MiniGameTpl = TplRow<typeof MiniGameTpl>;
