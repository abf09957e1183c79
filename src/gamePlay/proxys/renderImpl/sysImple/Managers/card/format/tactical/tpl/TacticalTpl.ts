import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const attrs = VCus.cusSplitAsArr();

/** A tactic at one of its stars. Basic ones have the quality 0, and only the star 0. */
export const TacticalTpl = new TplBase(
  'mydb_Zhenfa_tbl',
  {
    id: '阵法ID|d',
    name: '阵法名称|s',
    quality: '品质|d',
    iconRes: ['图标|d', VCus.addPngExt],
    /** The cells that may be used, in the order in which they are filled. */
    pos: ['放置阵位|s', VCus.split2Int('_')],
    openLev: '开启等级|d',
    star: '星级|d',
    maxLevel: '等级上限|d',
    /** What it takes to reach this star. */
    upStarCost: ['升星材料|s', VCus.splitAsItems],
    cardAttr: ['全英雄属性|s', attrs],
    pos0Attr: ['位置0属性|s', attrs],
    pos1Attr: ['位置1属性|s', attrs],
    pos2Attr: ['位置2属性|s', attrs],
    pos3Attr: ['位置3属性|s', attrs],
    pos4Attr: ['位置4属性|s', attrs],
    pos5Attr: ['位置5属性|s', attrs],
    pos6Attr: ['位置6属性|s', attrs],
    pos7Attr: ['位置7属性|s', attrs],
    pos8Attr: ['位置8属性|s', attrs],
    desc: '阵法说明|s',
  },
  { viceKey: 'star' },
);
export type TacticalTpl = TplRow<typeof TacticalTpl>;
