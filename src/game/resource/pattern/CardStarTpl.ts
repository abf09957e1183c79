import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** How the portrait of a hero is framed at a star, and what the star does for its attributes. */
export const CardStarTpl = new TplBase(
  'mydb_yingxiongshengxing_tbl',
  {
    star: '英雄星级|d',
    per: ['升星系数|s', VCus.cusCompAttr('perAttr', 'perDic')],
    attr: ['固定属性|s', VCus.cusCompAttr('attrArr', 'attrDic')],
    icon: '头像框|s',
    bg: '头像底图|s',
    pSLevel: '赋灵等级|d',
    bgEff: '特效|d',
  },
  { viceKey: 'pSLevel' },
);
export type CardStarTpl = TplRow<typeof CardStarTpl>;
