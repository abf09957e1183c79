import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A talent at one of its levels. There is no row for level 0, at which it is learned. */
export const TalentTpl = new TplBase(
  'mydb_tianfu_tbl',
  {
    ID: '天赋id|d',
    name: '天赋名称|s',
    /** The star that this level needs, what it takes to reach that, and the skill that it gives with its level. */
    star: '天赋星级|d',
    upStarLev: '升星所需总等级|d',
    upStarCost: ['升星消耗|s', VCus.splitAsItems],
    skill: ['激活被动技能|s', VCus.split2Int('_')],
    /** The level, what it takes to reach it, and what all heroes get by it. */
    lev: '天赋等级|d',
    upLevCost: ['升级消耗|s', VCus.splitAsItems],
    attr: ['升级属性|s', VCus.cusSplitAsArr()],
  },
  { force2Arr: true },
);
export type TalentTpl = TplRow<typeof TalentTpl>;
