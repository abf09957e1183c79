import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A glory piece at one of its levels, with the factors of its three groups of attributes in ten-thousandths. */
export const EquipUpLevelTpl = new TplBase(
  'mydb_zhuangbeishengji_tbl',
  {
    id: '装备ID|d',
    level: '装备等级|d',
    /** 0 at the top. */
    nextLevel: '下一等级|d',
    base: ['装备基础属性加成|s', VCus.splitAsDic()],
    strengthen: ['装备强化属性加成|s', VCus.splitAsDic()],
    inscription: ['装备铭文属性加成|s', VCus.splitAsDic()],
    upLevelCost: ['装备升级消耗|s', VCus.splitAsItems],
    resolve: ['装备分解返还|s', VCus.splitAsItems],
  },
  { viceKey: 'level' },
);
export type EquipUpLevelTpl = TplRow<typeof EquipUpLevelTpl>;
