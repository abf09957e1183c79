import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A square of the board. The order of the rows is that of the track. */
export const AdventureTpl = new TplBase('mydb_qimiaomaoxian_tbl', {
  id: '格子序号|d',
  eventType: '触发事件|d',
  desc: '事件说明|s',
  rwdPreview: ['奖励预览|s', VCus.splitAsItems],
  /** The world draws one of these. */
  roundRwd: ['随机奖励|s', VCus.splitAsItems],
  rwd: ['固定奖励|s', VCus.splitAsItems],
  rotation: '棋子移动方向|d',
});
export type AdventureTpl = TplRow<typeof AdventureTpl>;
