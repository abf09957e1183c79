import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const asIds = (text: string) => text.split('_').map(Number).filter(Boolean);

/** A kind of rune. */
export const RuneTpl = new TplBase('mydb_fuwenshuxing_tbl', {
  id: '符文ID|d',
  name: '符文名称|s',
  quality: '符文品质|d',
  /** What each of its attributes, and each of its skills, is rolled from. */
  attr1: ['属性1|s', VCus.cusSplitAsArr()],
  attr2: ['属性2|s', VCus.cusSplitAsArr()],
  attr3: ['属性3|s', VCus.cusSplitAsArr()],
  skill1: ['技能1|s', asIds],
  skill2: ['技能2|s', asIds],
  /** Whether refining raises the skill by a level. */
  skill1Up: '技能1等级+1|d',
  skill2Up: '技能2等级+1|d',
  /** What refining makes of it, or 0. */
  refineId: '精炼目标ID|d',
  refineCost: ['精炼消耗|s', VCus.cusSplitAsArr()],
  /** Without a currency it can't be recast. Only the first of each counts. */
  castCostSrc: ['重铸消耗资源|s', VCus.cusSplitAsArr()],
  castCostItem: ['重铸消耗道具|s', VCus.cusSplitAsArr()],
  superCost: ['幸运重铸道具|s', VCus.cusSplitAsArr()],
  /** What melting gives. */
  back: ['分解返还|s', VCus.cusSplitAsArr()],
  score: '评分|d',
  /** After so many recasts of its quality the next is lucky, and has its skills at `superLev`. */
  superCnt: '幸运重铸次数|d',
  isMax: '是否最高品质|d',
  superLev: '幸运重铸技能等级|d',
  crystalLev: '共鸣等级|d',
});
export type RuneTpl = TplRow<typeof RuneTpl>;
