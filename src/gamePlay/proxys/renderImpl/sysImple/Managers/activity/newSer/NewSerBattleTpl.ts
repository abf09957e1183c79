import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** The boss of a day. A period gives its bosses by their days. */
export const NewSerBattleTpl = new TplBase(
  'mydb_kaifushilian_tbl',
  {
    seqId: '期数|d',
    /** From 1. */
    day: '天数|d',
    model: 'BOSS模型id|d',
    name: 'BOSS名称|s',
    /** Skills with their levels. */
    skill: ['技能展示|s', (text: string) => splitAsPair(text)],
    statusDesc: '增益状态描述|s',
    /** The signs of the heroes that do well against it. */
    cards: ['推荐英雄|s', (text: string) => splitAsInt(text, '|')],
  },
  { force2Arr: true },
);
export type NewSerBattleTpl = TplRow<typeof NewSerBattleTpl>;

/** What so much damage brings on a day. */
export const NewSerBattleRwdTpl = new TplBase(
  'mydb_gerenshanghai_tbl',
  { seqId: '期数|d', day: '分类|d', dmg: '最高伤害量|d', rwd: ['奖励|s', VCus.splitAsItems] },
  { force2Arr: true },
);
export type NewSerBattleRwdTpl = TplRow<typeof NewSerBattleRwdTpl>;
