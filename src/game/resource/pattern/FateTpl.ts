import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const attrs = VCus.cusSplitAsArr();

/** A fate at one of its levels. Its item has the same id, and says how rare it is. */
export const FateTpl = new TplBase(
  'mydb_yunshi_tbl',
  {
    id: '索引|d',
    fateID: '运势id|d',
    level: '等级|d',
    name: '运势名称|s',
    icon: ['运势图标|d', VCus.addPngExt],
    eff: '运势特效|d',
    /** What cells say of its type. */
    remark: '备注|s',
    /** A hero wears one of a type, and none beside those with which it clashes. */
    type: '运势类型|d',
    clashFate: ['冲突运势|s', VCus.split2Int('|')],
    /** All the experience that this level takes, and what it is worth to a fate that devours it. */
    upExp: '升级经验|d',
    exp: '基础经验|d',
    /** What the wearer gets; what tips show; what the summary lists apart. */
    attr: ['属性|s', attrs],
    attr3: ['基础属性|s', attrs],
    attr4: ['激活属性|s', attrs],
    attrType: ['属性类型|s', VCus.split2Int('|')],
    desc: '运势特效描述|s',
    desc2: '运势吞噬描述|s',
    exCP: '额外战力|d',
    score: '评分|d',
    /** Only good for being devoured; made by fusion; of the fairies. */
    isExpProp: '是否经验道具|d',
    isRonghe: '是否为双属性运势|d',
    isFairy: '是否为仙术运势|d',
    exRes: '出售获取资源|d',
    skill: '特殊技能|d',
    showAttr: '总属性面板是否显示特效描述|d',
    bgType: '获取后进入背包类型|d',
    isRecord: '是否记录|d',
    crystalLev: '共鸣等级|d',
  },
  { viceKey: 'level' },
);
export type FateTpl = TplRow<typeof FateTpl>;
