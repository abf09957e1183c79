import type { Cus } from '#game/resource/pattern/columns';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { SkillBaseTpl } from './SkillBaseTpl.ts';

/** Takes over how the skill looks. Show id 0 is for skills of which only the results are seen. */
const absorbShow: Cus<number, number, Partial<SkillBaseTpl> & { readonly baseTpl?: SkillBaseTpl }> = (
  showId,
  record,
) => {
  const shows = SkillBaseTpl.get(showId ? (record.id as number) : 0);
  if (!shows) throw new Error(`技能表现数据不存在,技能id：${record.id} 表现id:${showId}`);
  const baseTpl = shows[showId];
  // looks that several skills share have an id of their own
  if (baseTpl) Object.assign(record, baseTpl, { baseTpl, id: record.id });
  return showId;
};

/** A skill at one of its levels, together with how it looks. */
export const SkillTpl = new TplBase(
  'mydb_skillinfo_tbl',
  {
    id: '技能id|d',
    baseID: ['表现id|d', absorbShow],
    name: '技能名称|s',
    resID: ['技能图标|d', VCus.addPngExt],
    desc: '技能说明|s',
    effDesc: '技能效果|s',
    tipsDesc: '技能描述变化|s',
    effSum: '技能效果概述|s',
    showBuff: '状态效果|s',
    actStar: '升级条件|d',
    alvieDesc: '激活条件|s',
    typeName: '类型描述|s',
    level: '技能等级|d',
    cdType: '冷却方式|d',
    attrs: '属性|s',
    bonusCP: '额外战力|d',
    quality: '技能品质|d',
    startCD: '初始冷却|d',
    cd: '技能冷却|d',
    cdDesc: '类型冷却|s',
    reportShow: '无战报信息|d',
    actAwk: '觉醒条件|d',
  },
  { viceKey: 'level' },
);
export type SkillTpl = TplRow<typeof SkillTpl>;
