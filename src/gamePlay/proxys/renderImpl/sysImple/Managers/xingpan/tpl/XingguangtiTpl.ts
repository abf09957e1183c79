import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** An astral of the star chart at one of its levels. The levels of one kind have consecutive ids. */
export const XingguangtiTpl = new TplBase('mydb_xingguangti_tbl', {
  id: '唯一索引|d',
  dwBaseId: '星光体id|d',
  /** 0 at the top. */
  nextBaseId: '下级id|d',
  name: '名称|s',
  score: '评分|d',
  icon: ['星光体图标|d', VCus.addPngExt],
  inLib: '是否在图鉴中出现|d',
  lev: '星光体等级|d',
  type: '星光体类型|d',
  attr: ['属性|s', VCus.cusSplitAsArr()],
  /** Boosts what all astrals give, in ten-thousandths. */
  attr2: ['属性2|s', VCus.cusSplitAsArr()],
  /** The core, which gives its page's skill. */
  actSkill: '是否激活技能|d',
  /** The copies of itself that an upgrade takes. */
  cost: ['升级消耗星光体|s', VCus.cusSplitAsArr()],
});
export type XingguangtiTpl = TplRow<typeof XingguangtiTpl>;
