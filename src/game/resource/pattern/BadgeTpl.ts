import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A badge at one of its levels. */
export const BadgeTpl = new TplBase(
  'mydb_wenzhang_tbl',
  {
    id: '纹章id|d',
    lev: '纹章等级|d',
    name: '纹章名称|s',
    /** 0 is mere material. */
    quality: '纹章类型|d',
    /** The socket that it fits. */
    type: '装备类型|d',
    /** How far it can be awakened. */
    star: '星级|d',
    upExp: '升级累计经验|d',
    expValue: '被吞提供经验|d',
    isMax: '是否满级|d',
    attr: ['属性|s', VCus.cusSplitAsArr()],
    cp: '评分|d',
    suitId: '套装id|d',
  },
  { viceKey: 'lev' },
);
export type BadgeTpl = TplRow<typeof BadgeTpl>;
