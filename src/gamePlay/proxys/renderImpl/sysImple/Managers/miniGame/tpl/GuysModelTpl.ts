import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What a gate may turn the runner's troop into. */
export const GuysModelTpl = new TplBase('mydb_tovrekdianbingbianshen_tbl', {
  id: '变身id|d',
  model: '模型|d',
  atkAdd: '攻击系数|d',
  name: '变身名称|s',
});
export type GuysModelTpl = TplRow<typeof GuysModelTpl>;
