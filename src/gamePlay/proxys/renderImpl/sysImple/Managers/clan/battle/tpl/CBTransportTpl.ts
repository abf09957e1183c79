import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A kind of convoy. */
export const CBTransportTpl = new TplBase('mydb_zizhong_tbl', {
  id: '运输ID|d',
  name: '运输名称|s',
  quality: '运输品质|d',
  /** How often it is offered. */
  weight: '权重|d',
  /** In seconds. */
  time: '运输时间|d',
  playerRwd: ['运输个人奖励|s', VCus.splitAsItems],
  clanRwd: ['运输公会奖励|s', VCus.splitAsItems],
  /** The battles at its three stations, and what each of them gives. */
  monFB1: '怪物副本1|d',
  monFB2: '怪物副本2|d',
  monFB3: '怪物副本3|d',
  monPlayerRwd1: ['怪物1个人奖励|s', VCus.splitAsItems],
  monPlayerRwd2: ['怪物2个人奖励|s', VCus.splitAsItems],
  monPlayerRwd3: ['怪物3个人奖励|s', VCus.splitAsItems],
  monClanRwd1: ['怪物1公会奖励|s', VCus.splitAsItems],
  monClanRwd2: ['怪物2公会奖励|s', VCus.splitAsItems],
  monClanRwd3: ['怪物3公会奖励|s', VCus.splitAsItems],
  cond: '怪物奖励条件|d',
  param: '条件参数|d',
  desc: '奖励条件文本|s',
});
export type CBTransportTpl = TplRow<typeof CBTransportTpl>;
