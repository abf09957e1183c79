import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A wave on a floor of a camp's trial. One with pools begins with a choice: a buff out of each. */
export const CampPracticeTpl = new TplBase(
  'mydb_zhenyingshilian_tbl',
  {
    camp: '阵营类型|d',
    floor: '层数|d',
    wave: '波数|d',
    id: '副本id|d',
    firstRwd: ['首通奖励|s', VCus.splitAsItems],
    buff1: '增益buff池1|s',
    buff2: '增益buff池2|s',
    buff3: '增益buff池3|s',
  },
  { force2Arr: true },
);
export type CampPracticeTpl = TplRow<typeof CampPracticeTpl>;
