import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of a reward track. What holds for the whole grade is read from its first level. */
export const RewardTpl = new TplBase('mydb_ZhanLing_tbl', {
  index: '排序|d',
  /** The tier that sells the paid part. */
  rechargeid: '充值类型id|d',
  type: '战令类型|d',
  funId: '对应功能ID|d',
  grade: '轮数|d',
  /** Its bit in both logs of claims. */
  order: '奖励排序|d',
  /** The points that it takes. */
  con: '领取条件值|d',
  free: ['免费奖励|s', VCus.splitAsItems],
  rmb: ['付费奖励|s', VCus.splitAsItems],
  /** What buying gives at once, and what it promises. */
  actRwd: ['战令激活奖励|s', VCus.splitAsItems],
  showRwd: ['前端展示奖励|s', VCus.splitAsItems],
  /** Of the points. */
  name: '积分名称|s',
  text: ['激活文本图|s', VCus.addPngExt],
  bg: ['背景资源图|s', VCus.addJpgExt],
  /** Not 0 for the tracks that share the window. */
  limitType: '限时类型|d',
  isFashion: '是否皮肤|d',
  /** Of the optional track; otherwise 0. */
  group: ['组数|s', (text: string) => Number(text)],
  /** The currency that counts its points. */
  resType: '资源类型|d',
  /** Points are sold for so many diamonds at a time, each of which buys so many ten-thousandths of one. */
  buyResPrice: '战令资源直购价格|d',
  buyResRate: '战令资源直购比例|d',
});
export type RewardTpl = TplRow<typeof RewardTpl>;
