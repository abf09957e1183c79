import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** From when the battles of a `MapActType` may be skipped: past a stage of the campaign, or with a VIP level. */
export const SkipBattleTpl = new TplBase('mydb_tiaoguozhandou_tbl', {
  id: '序号|d',
  stageCnt: '战役关卡数|d',
  vipLevel: 'VIP限制|d',
});
export type SkipBattleTpl = TplRow<typeof SkipBattleTpl>;
