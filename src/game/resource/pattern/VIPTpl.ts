/*
 * Declares the table of VIP levels by caption and converter. `privilegeCnt` stays a text, while
 * its converter adds `privArr` and `privDic`. `monthCard` and `reward` become items with their
 * rows, so an id without a row makes the record fail.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A VIP level with its privileges. `privDic` tells how far each privilege goes. */
export const VIPTpl = new TplBase('mydb_vipconfig_tbl', {
  level: 'vip等级|d',
  recharge: '充值白金数量|d',
  name: 'vip等级名称|s',
  chargeDesc: '累充描述|s',
  privilege: '特权描述|s',
  bonusHuntT: '冒险额外累计时长|d',
  huntExpRate: '时长累计经验加成|d',
  huntGoldRate: '时长累计金币加成|d',
  huntCardExp: '时长累计英雄经验加成|d',
  gold: '点金额外加成|d',
  maxEnergy: '悬赏精力上限|d',
  privilegeCnt: ['特权枚举|s', VCus.cusCompAttr('privArr', 'privDic')],
  monthCard: ['大月卡额外奖励|s', VCus.splitAsItems],
  showLevel: '可看到当前vip档位等级|d',
  reward: ['礼包奖励|s', VCus.splitAsItems],
  giftDesc: 'vip奖励描述|s',
  money: '礼包价格|d',
});
export type VIPTpl = TplRow<typeof VIPTpl>;
