import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What a hero gets once a whole family of its gear has reached `rest`. */
export const StrengthenMasterTpl = new TplBase(
  'mydb_qianghuadashi_tbl',
  {
    type: '类型|d',
    /** The page of the star chart, from 1. */
    sonType: '子类型|d',
    level: '强化大师等级|d',
    rest: '全身强化等级需求|d',
    attr: ['属性|s', VCus.cusSplitAsArr()],
    desc: '强化大师文本|s',
  },
  { force2Arr: true },
);
export type StrengthenMasterTpl = TplRow<typeof StrengthenMasterTpl>;
