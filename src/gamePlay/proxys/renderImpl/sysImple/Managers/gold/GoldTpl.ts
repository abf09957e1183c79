import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** An offer of the gold exchange. */
export const GoldTpl = new TplBase('mydb_dianjin_tbl', {
  id: 'ID|d',
  type: '类型|d',
  /** The price of each use, one after the other; none for the free offer. */
  cost: ['消耗资源|s', (text: string) => splitAsPair(text)],
  /** For how many minutes it gives the gold of the player's stage. */
  times: '挂机时间|d',
  /** Its uses between two refreshes, and how many more the event allows. */
  buy: '购买次数|d',
  extraCount: '活动额外次数|d',
});
export type GoldTpl = TplRow<typeof GoldTpl>;
