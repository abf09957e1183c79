import { splitAsItem } from '#game/resource/pattern/itemLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A round of the card flip. */
export const OptionFanPaiTpl = new TplBase('mydb_fanpai_tbl', {
  index: '序号|d',
  loop: '轮次|d',
  /** The big prizes that it unlocks. The third number of each says how often it can be won. */
  bigRwds: ['可选大奖|s', VCus.splitAsItems],
  /** What lies under the other cards. None of these may equal a big prize: that is told by its item and count. */
  normalRwds: ['一般奖池|s', VCus.splitAsItems],
  costItem: ['单次翻牌消耗|s', (text: string) => splitAsItem(text)],
});
export type OptionFanPaiTpl = TplRow<typeof OptionFanPaiTpl>;
