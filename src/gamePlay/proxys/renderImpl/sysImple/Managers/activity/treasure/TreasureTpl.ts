import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A draw of the dragon's treasure. It gives from `min` to `max` of the event's prize. */
export const TreasureTpl = new TplBase(
  'mydb_Julongbaozang_tbl',
  {
    cnt: '次数|d',
    /** What has to be paid in for it, in hundredths of a yuan. */
    money: '累充金额|d',
    /** In diamonds. */
    cost: '投入钻石|d',
    minOrMax: ['显示区间|s', VCus.split2Int('_')],
  },
  { postCus: ({ minOrMax: [min = 0, max = 0] }) => ({ min, max }) },
);
export type TreasureTpl = TplRow<typeof TreasureTpl>;
