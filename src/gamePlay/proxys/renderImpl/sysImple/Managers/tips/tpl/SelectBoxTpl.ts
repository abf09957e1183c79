import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What may be chosen from a box. Requests name a choice by its place in the list. */
export const SelectBoxTpl = new TplBase('mydb_OptionsBox_tbl', {
  id: '宝箱ID|d',
  items: ['道具奖励|s', VCus.splitAsItems],
});
export type SelectBoxTpl = TplRow<typeof SelectBoxTpl>;
