import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A boss of the challenge book. What concerns a whole group is said by its first row. */
export const ChlgBookTpl = new TplBase(
  'mydb_tiaozhanshu_tbl',
  {
    group: '组数|d',
    sign: '标识字|s',
    /** Its place in the group, and its bit in the group's record. */
    order: '关卡排序|d',
    name: 'BOSS名称|s',
    /** Its monster. */
    id: 'BOSS怪物id|d',
    insId: '引用副本id|d',
    recCp: '副本推荐战力|d',
    recLev: '副本推荐等级|d',
    /** So many days of the zone must be over. */
    srvDay: '开服时间需求|d',
    reqCp: '玩家总战力需求|d',
    /** For so many seconds after its group was unlocked it also brings `limitRwd`. */
    limitTime: '限时挑战持续时间|d',
    rwd: ['关卡奖励|s', VCus.splitAsItems],
    limitRwd: ['限时挑战奖励|s', VCus.splitAsItems],
    skills: ['助阵激活技能|s', VCus.splitAsSkill],
    skillDesc: '助阵技能介绍|s',
    supRwd: ['助阵奖励|s', VCus.splitAsItems],
  },
  { force2Arr: true },
);
export type ChlgBookTpl = TplRow<typeof ChlgBookTpl>;
