import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const step = {
  /** The hero. */
  serType: '类型|d',
  /** Its bit in the record. */
  subIdx: '子条目排序|d',
  /** For how many seconds the pack runs. */
  contTime: '持续时间|d',
  star: '星级需求|d',
  freeReward: ['免费奖励|s', VCus.splitAsItems],
  nrechargeid: '充值编号|d',
  payReward: ['付费奖励|s', VCus.splitAsItems],
  img: ['宣传图|d', VCus.addJpgExt],
} as const;

/** A step of the pack that a hero brings when he is first won. */
export const GrowthGiftTpl = new TplBase(
  'mydb_chengzhanglibao_tbl',
  { ...step, fightid: '预览索引id|d' },
  { force2Arr: true },
);
export type GrowthGiftTpl = TplRow<typeof GrowthGiftTpl>;

/** A step of the pack whose hero the player chooses. Those of the hero 0 are shown until he has. */
export const CusGrowthGiftTpl = new TplBase('mydb_dingzhichengzhang_tbl', step, { force2Arr: true });
export type CusGrowthGiftTpl = TplRow<typeof CusGrowthGiftTpl>;
