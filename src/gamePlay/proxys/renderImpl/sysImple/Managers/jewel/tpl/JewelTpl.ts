import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const list = VCus.cusSplitAsArr();

/** A hero's own treasure at one of its levels. What concerns a star is read from the first row of that star. */
export const JewelTpl = new TplBase(
  'mydb_zhuanshu_tbl',
  {
    id: '专属标识|d',
    icon: '专属图片|s',
    name: '专属名称|s',
    star: '专属星级|d',
    starCost: ['升星消耗|s', list],
    upStarAttr: ['升星属性|s', list],
    lev: '专属等级|d',
    levCost: ['升级消耗|s', list],
    attr: ['属性|s', list],
    skill: ['强化技能|s', VCus.splitAsSkills],
    skillDesc: ['强化技能说明|s', (text: string) => (text === '0' ? '' : text)],
    resetItem: ['重置返还材料|s', list],
    resetUpStar: ['升星重置返还|s', list],
    rank: '评分|d',
  },
  { viceKey: 'lev' },
);
export type JewelTpl = TplRow<typeof JewelTpl>;
