import { TplBase, type TplRow } from './TplBase.ts';
import { VCus } from './VCus.ts';

/** A monster: a hero's look with a strength of its own. */
export const MonsterTpl = new TplBase('mydb_monster_tbl', {
  id: '怪物ID|d',
  sign: '英雄标识|d',
  star: '星级|d',
  level: '等级|d',
  attr: ['额外属性|s', VCus.cusCompAttr('attrs', 'attrDic')],
  skill: ['额外技能|s', VCus.cusSkill()],
  cp: '怪物战力|d',
  isBoss: '是否boss|d',
});
export type MonsterTpl = TplRow<typeof MonsterTpl>;
