/*
 * Declares the table of heroes, with neither a second key nor postCus, so a key gives a single
 * record built from its columns alone. Each caption ends in the letter by which PackReader reads
 * the value, d for a number and s for a text, before a converter sees it.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A hero as such, whatever its star and level. */
export const CardTpl = new TplBase('mydb_cardobj_tbl', {
  sign: '英雄标识|d',
  name: ['英雄名称|s', VCus.splitNameWith_],
  icon: ['头像|d', VCus.addPngExt],
  grade: '梯度|d',
  sceneModel: '模型资源|d',
  uiModel: '立绘资源|d',
  speak: '语音资源|d',
  sound: '展示音效|s',
  skillPort: ['技能底图资源|d', VCus.addPngExt],
  beDown: '是否可以被击倒|d',
  camp: '阵营|d',
  job: '职业|d',
  pos: '定位|s',
  attr1: ['初始属性|s', VCus.cusCompAttr('baseAttr', 'baseAttrDic')],
  attr2: ['成长属性|s', VCus.cusCompAttr('growAttr', 'growAttrDic')],
  wish: '是否心愿英雄|d',
  jewel: '专属|d',
  tx: '稀有度|d',
  bust: ['半身像|d', VCus.addPngExt],
  bossModel: 'BOSS模型资源|d',
  titleBg: ['英雄标签|s', VCus.split2Int('|')],
  awkSkill: ['觉醒技能|s', VCus.split2Int('_')],
});
export type CardTpl = TplRow<typeof CardTpl>;
