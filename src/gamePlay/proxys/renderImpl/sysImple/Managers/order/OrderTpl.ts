/*
 * Maps the columns of the bounty order table to typed fields, some through a converter: reqType
 * turns '1|2' into [1, 2]. The value gives access to the rows, and the type of the same name
 * describes one.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A kind of bounty order. */
export const OrderTpl = new TplBase('mydb_xuanshang_tbl', {
  id: '悬赏id|d',
  name: '任务名|s',
  quality: '品质|d',
  rwds: ['奖励|s', VCus.splitAsItems],
  desc: '品质描述|s',
  energy: '所需精力值|d',
  time: '所需时间|d',
  reqQua: '英雄星级要求|d',
  reqType: ['英雄阵营要求|s', (camps: string) => camps.split('|').map(Number)],
  maxNum: '最大派遣数量|d',
});
export type OrderTpl = TplRow<typeof OrderTpl>;
