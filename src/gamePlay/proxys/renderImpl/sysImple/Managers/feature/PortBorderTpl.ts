/*
 * Describes the table of head frames, one row a frame. Picture numbers become file names on
 * reading, so 9300003 is kept as "9300003.png".
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A frame around a player's head. */
export const PortBorderTpl = new TplBase('mydb_touxiangkuang_tbl', {
  id: '头像框ID|d',
  /** Gives it. */
  item: '道具|d',
  name: '头像框名称|s',
  namePic: ['名称图片|d', VCus.addPngExt],
  sortIndex: '头像框排序|d',
  pic: ['头像框图片|d', VCus.addPngExt],
  eff: '头像框特效|s',
  desc: '头像框说明|s',
  expireT: '头像框时长|d',
  action: '跳转面板|d',
  attrs: '附加属性|s',
  autoWear: '是否自动穿戴|d',
});
export type PortBorderTpl = TplRow<typeof PortBorderTpl>;
