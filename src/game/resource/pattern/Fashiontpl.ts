import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A skin of a hero. */
export const Fashiontpl = new TplBase('mydb_fashion_tbl', {
  id: '索引|d',
  sign: '英雄标识|d',
  name: '皮肤名称|s',
  res: ['图片资源|d', VCus.addPngExt],
  modelUI: '展示模型|d',
  modelScene: '战斗模型|d',
  /** Added to the model of a status that changes the figure. */
  modelOff: '变身资源偏移|d',
  /** Written before the id of a skill, it names that skill's look in this skin. */
  skillIDOff: '时装技能偏移|d',
  relattrs: ['属性|s', VCus.cusSplitAsArr()],
  itemID: '对应道具|d',
  showfight: '预览序号|d',
});
export type Fashiontpl = TplRow<typeof Fashiontpl>;
