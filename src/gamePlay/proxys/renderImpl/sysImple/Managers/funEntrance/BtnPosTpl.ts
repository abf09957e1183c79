import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** An entrance button of the main screen: where it stands, and from when on. */
export const BtnPosTpl = new TplBase('mydb_zhujiemiantubiao_tbl', {
  id: '索引|d',
  /** 1 the grid, 2 the column. */
  type: '类型|d',
  order: '顺序|d',
  name: '控件名|s',
  level: '等级条件|d',
  vip: 'vip限制|d',
  /** What stands on it, unless the layout has the button. */
  func: '功能名称|s',
  /** Shown without anybody who asks for it. */
  resident: '是否常驻|d',
  /** The background of what it opens. */
  picRes: '背景资源图|d',
  /** Stays when the others are folded away. */
  contraction: '收缩后依旧显示|d',
  iconSkin: ['按钮皮肤|d', VCus.addPngExt],
  iconEff: '按钮特效|d',
  skins: '主城按钮皮肤|s',
});
export type BtnPosTpl = TplRow<typeof BtnPosTpl>;
