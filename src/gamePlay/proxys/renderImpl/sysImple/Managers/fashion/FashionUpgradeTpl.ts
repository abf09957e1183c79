import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of a skin. */
export const FashionUpgradeTpl = new TplBase(
  'mydb_shizhuangshengji_tbl',
  {
    /** The skin's id. */
    sign: '时装标识|d',
    name: '时装名称|s',
    cardSign: '英雄标识|d',
    level: '时装等级|d',
    costItems: ['消耗道具|s', VCus.cusSplitAsArr()],
    /** All that its levels add, up to this one. */
    attr: ['时装属性加成|s', VCus.cusSplitAsArr()],
  },
  { force2Arr: true },
);
export type FashionUpgradeTpl = TplRow<typeof FashionUpgradeTpl>;
