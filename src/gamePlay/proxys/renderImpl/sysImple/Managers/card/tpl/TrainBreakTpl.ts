import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What it takes to break through to a stage of training. */
export const TrainBreakTpl = new TplBase('mydb_xunliantupo_tbl', {
  star: '训练段数|d',
  reqLev: '玩家等级|d',
  cost: ['突破消耗|s', VCus.cusSplitAsArr()],
});
export type TrainBreakTpl = TplRow<typeof TrainBreakTpl>;
