/*
 * Registers the hero star table when the module loads, with no second key, so one key gives one
 * record. Once the columns are converted, postCus adds blessExp from the second part of exps:
 * "5_300" gives 300, while a text without a second part gives NaN.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A hero at one of its stars. */
export const BaseStarTpl = new TplBase(
  'mydb_cardshengxing_tbl',
  {
    id: '主键|d',
    newId: '升星主键|d',
    sign: '英雄标识|d',
    star: '英雄星级|d',
    skill: ['挂接技能|s', VCus.split('|')],
    showSkill: ['展示技能|s', VCus.splitAsInts()],
    combineSkill: ['合击技能|s', VCus.split('_')],
    starVal: '升星系数|s',
    cost1: '本体英雄消耗|s',
    cost2: '阵营英雄消耗|s',
    srcCost: '消耗材料|s',
    task: '挂接升星任务|s',
    starFixed: '攻血成长提升|s',
    upSkill: '技能提升|s',
    actID: '激活道具ID|d',
    way: '升星方式|d',
    canBack: '能否献祭|d',
    reqCrystal: '需求共鸣等级|d',
    resolveItem: '拆分获得道具|s',
    attr3: ['英灵属性|s', VCus.cusCompAttr('valAttr', 'valAttrDic')],
    exps: ['首次激活获得祝福经验|s', VCus.split('_')],
  },
  { postCus: ({ exps }) => ({ blessExp: Number.parseInt(exps[1]!, 10) }) },
);
export type BaseStarTpl = TplRow<typeof BaseStarTpl>;
