import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A level of the runner. `GuysEvent` reads its events. */
export const GuysTpl = new TplBase('mydb_tovrekdianbing_tbl', {
  id: '关卡id|d',
  condi: '开启条件|d',
  model: '初始模型|d',
  atk: '初始攻击|d',
  hp: '初始生命|d',
  modelNum: '每X生命1模型|d',
  lineNum: '赛道数量|d',
  rwds: '奖励|s',
  bossName: 'BOSS名称|s',
  events: '关卡|s',
});
export type GuysTpl = TplRow<typeof GuysTpl>;
