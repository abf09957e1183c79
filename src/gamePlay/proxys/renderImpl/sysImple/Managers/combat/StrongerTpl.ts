import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A way to become stronger that a defeat offers. */
export const StrongerTpl = new TplBase('mydb_shibaibianqiang_tbl', {
  id: '序号|d',
  order: '优先级|d',
  res: ['图标资源|s', VCus.addPngExt],
  funName: '功能名称|s',
  gameActionID: '行为|d',
  /** The function that has to be open. Without one it is offered from `lev` on. */
  funID: '功能编号|d',
  maxLev: '满级消失判断|d',
  lev: '开启等级|d',
});
export type StrongerTpl = TplRow<typeof StrongerTpl>;
