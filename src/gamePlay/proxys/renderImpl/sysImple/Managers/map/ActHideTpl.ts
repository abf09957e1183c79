import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** Where a part of the interface is seen: only in the listed scenes, or in all but those. */
export const ActHideTpl = new TplBase('mydb_jiemianguihua_tbl', {
  id: '索引|d',
  actList: ['活动地图类型|s', VCus.split2Int('|')],
  showInAct: '活动中显示|d',
});
export type ActHideTpl = TplRow<typeof ActHideTpl>;
