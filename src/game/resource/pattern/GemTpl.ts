import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const pairs = (text: string) => splitAsPair(text);
const lines = (text: string) => (!text || text === '0' ? [] : text.split('|'));

/** A gem at one of its levels and stars: each is an item of its own. The levels of a line have consecutive ids. */
export const GemTpl = new TplBase('mydb_baoshi_tbl', {
  id: '宝石ID|d',
  name: '宝石名称|s',
  icon: ['宝石图标|s', VCus.addPngExt],
  typeName: '宝石类型|s',
  lev: '宝石等级|d',
  star: '宝石星级|d',
  score: '评分|d',
  /** The positions that it fits. */
  pos: '装备部位|d',
  pos1: '装备部位2|d',
  /** A position holds at most `sonCount` of one `sonType`. */
  sonType: '宝石子类型|d',
  sonCount: '子类型穿戴数量|d',
  /** The caption of its group in the picker. */
  remark: '策划备注|s',
  showLib: '是否图鉴中显示|d',
  crystalLev: '共鸣等级|d',

  attr: ['属性|s', VCus.cusCompAttr('attrs', 'attrObj')],
  attr1: ['特殊属性|s', VCus.cusCompAttr('speAttr', 'speObj')],
  skills: ['技能|s', VCus.splitAsSkills],
  starSkill: ['升星技能预览|s', VCus.splitAsSkills],
  /** A text for each level, and for each star. */
  skillText: ['技能升级显示文本|s', lines],
  starText: ['技能升星显示文本|s', lines],

  upId: '升级后宝石ID|d',
  isMax: '是否满级|d',
  /** Gems that an upgrade takes beside the gem itself, and its currency. */
  upItemCost: ['升级消耗宝石|s', VCus.splitAsAmounts],
  upSrcCost: ['升级消耗资源|s', pairs],
  /** It takes part in the bulk upgrade. */
  canCom: '是否一键升级|d',

  starId: '升星后宝石ID|d',
  starCost: ['升星消耗道具|s', VCus.splitAsAmounts],
  starCostStone: ['升星消耗宝石|s', VCus.splitAsAmounts],
  /** What a reset gives back. With nothing there is no reset. */
  backItems: ['重置后可获得道具|s', VCus.splitAsAmounts],

  awkID: '觉醒后宝石id|d',
  awkCostLevel: '觉醒消耗宝石等级|d',
  awkCostCount: '觉醒消耗宝石数量|d',
  awakening: '是否觉醒宝石|d',
  /** What it is worth to an awakened gem that devours it. */
  expValue: '增长经验|d',
  /** All the experience that an awakened gem must have gathered to leave this level. */
  upExp: '升级所需经验|d',
  awkMax: '觉醒后是否满级|d',
});
export type GemTpl = TplRow<typeof GemTpl>;
