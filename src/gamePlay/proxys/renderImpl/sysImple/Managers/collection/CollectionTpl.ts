import { entriesOf } from '#game/resource/pattern/itemLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const orEmpty = (text: string) => (text === '0' ? '' : text);

/** A collectible at one of its stars. */
export const CollectionTpl = new TplBase('mydb_Cangpin_tbl', {
  id: '索引|d',
  collectionID: '藏品ID|d',
  name: '藏品名称|s',
  quality: '品质|d',
  icon: ['图标|s', VCus.addPngExt],
  star: '星级|d',
  /** What it takes to reach this star. The first of the first star's is its fragment. */
  upStar: ['升星材料|s', VCus.splitAsItems],
  describe: ['效果描述|s', (text: string) => entriesOf(text)],
  attrs: ['英雄属性|s', VCus.cusSplitAsArr()],
  /** Each a camp, an attribute and its value. */
  cmapHeroAttr: ['阵营英雄属性|s', (text: string) => entriesOf(text).map(VCus.split2Int('_'))],
  taskType: '任务类型|d',
  /** So many actions make a step of its task, of which so many count, each for this attribute. */
  taskParam: '任务参数|d',
  taskMax: '任务上限|d',
  onecTaskAtrr: ['单次任务英雄属性|s', VCus.cusSplitAsArr()],
  specialType: '特殊类型|d',
  specoalTypeValue: '特殊类型数值|d',
  addSkill: '附加技能|s',
  explain: '藏品说明|s',
  haveStr: ['进度展示|s', orEmpty],
  specialAttr: ['属性名称|s', orEmpty],
});
export type CollectionTpl = TplRow<typeof CollectionTpl>;
