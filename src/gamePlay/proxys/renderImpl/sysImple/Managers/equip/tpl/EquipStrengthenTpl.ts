import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A glory piece at a level of strengthening. */
export const EquipStrengthenTpl = new TplBase(
  'mydb_zhuangbeiqianghua_tbl',
  {
    id: '装备ID|d',
    level: '装备强化等级|d',
    /** Upgrades multiply these, and leave the fixed ones alone. */
    attr: ['装备强化属性|s', VCus.cusSplitAsArr()],
    fixedAttr: ['装备强化固定属性|s', VCus.cusSplitAsArr()],
    cost: ['装备强化消耗|s', VCus.splitAsItems],
    reborn: ['装备重生返还|s', VCus.splitAsItems],
    desc: '装备强化效果文本|s',
    /** The player's level that it takes. */
    rest: '冒险等级限制|d',
    cp: '评分|d',
  },
  { viceKey: 'level' },
);
export type EquipStrengthenTpl = TplRow<typeof EquipStrengthenTpl>;
