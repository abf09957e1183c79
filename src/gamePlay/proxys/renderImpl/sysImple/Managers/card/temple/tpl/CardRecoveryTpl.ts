import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What it costs to roll back a hero of some star. */
export const CardRecoveryTpl = new TplBase('mydb_yingxionghuitui_tbl', {
  star: '星级|d',
  type: '回退类型|d',
  recoveryItem: ['返还道具|s', VCus.split2Int('_')],
  needItem: ['消耗道具|s', VCus.split2Int('_')],
});
export type CardRecoveryTpl = TplRow<typeof CardRecoveryTpl>;
