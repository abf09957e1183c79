import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A skin that is on sale. */
export const Fashiontpl_shop = new TplBase('mydb_shizhuangtemai_tbl', {
  id: '索引|d',
  sign: '英雄标识|d',
  /** The skin. */
  featureSign: '时装标识|d',
  isShow: '展示开关|d',
  ShowOder: '展示顺序|d',
  /** The tiers of its pack, and of the gift for looking. */
  rmb: '充值档位|d',
  free: '免费档位|d',
  /** Its name as a picture. */
  img: ['名称资源图|s', VCus.addPngExt],
  showfight: '预览序号|d',
});
export type Fashiontpl_shop = TplRow<typeof Fashiontpl_shop>;
