/*
 * Maps the table of adventure battles to typed rows, with the reward text split into items.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A battle of the adventure. */
export const AdventureFieldTpl = new TplBase('mydb_qimiaofuben_tbl', {
  ce: '战力限制|d',
  insId: '副本id|d',
  rwd: ['通关奖励|s', VCus.splitAsItems],
});
export type AdventureFieldTpl = TplRow<typeof AdventureFieldTpl>;
