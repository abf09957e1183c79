import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A glory piece at a stage of its inscription. The top level has a single row. */
export const EquipInscriptionTpl = new TplBase(
  'mydb_zhuangbeimingwen_tbl',
  {
    id: '装备ID|d',
    level: '装备铭文等级|d',
    name: '铭文等级名称|s',
    stage: '装备铭文阶段|d',
    attr: ['装备铭文属性|s', VCus.cusSplitAsArr()],
    fixedAttr: ['装备铭文固定属性|s', VCus.cusSplitAsArr()],
    cost: ['装备铭刻消耗|s', VCus.splitAsItems],
    reborn: ['装备重生返还|s', VCus.splitAsItems],
    rest: '冒险等级限制|d',
    /** What completing the stage brings; in the last stage also what completing the level does. */
    desc: ['装备铭文效果文本|s', VCus.split('|')],
    cp: '评分|d',
  },
  { force2Arr: true },
);
export type EquipInscriptionTpl = TplRow<typeof EquipInscriptionTpl>;
