import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** A godhood at one of its levels. */
export const GodHoodTpl = new TplBase(
  'mydb_shenge_tbl',
  {
    id: '神格id|d',
    level: '神格等级|d',
    name: '神格名称|s',
    /** Its grade; 0 is mere material. */
    type: '神格类型|d',
    upExp: '升级所需累计经验|d',
    expValue: '被吞噬提供经验|d',
    attrs: ['基础属性|s', VCus.cusSplitAsArr()],
    /** What a hero of its camp, and one of its job, gets on top of them, in ten-thousandths. */
    camp: '阵营加成|d',
    job: '职业加成|d',
    /** The price of another camp or job. */
    itemUse: ['属性加成改造消耗|s', VCus.cusSplitAsArr()],
    cp: '评分|d',
    /** It has exclusive attributes, whose names are these strings. */
    godhead: '是否存在专属加成|d',
    exclusive: ['专属名称|s', (text: string) => splitAsInt(text, '|').filter(Boolean)],
    godHoodMax: '是否满级|d',
  },
  { viceKey: 'level' },
);
export type GodHoodTpl = TplRow<typeof GodHoodTpl>;
