import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A shop. */
export const ShopTypeTpl = new TplBase('mydb_Shop_tbl', {
  id: '商店编号|d',
  name: '商店名称|s',
  /** Its tab in the window; -1 where only its own feature shows it. */
  tabIndex: '所属页签|d',
  /** The balance that it shows: this currency, unless it names an item. */
  wealthType: '货币类型|d',
  costItemID: '道具货币|d',
  /** Further balances. */
  otherCoins: ['货币类型2|s', VCus.split2Int('_')],
  /** A `ShopRefreshType`. */
  refresh: '刷新类型|d',
  freeRefreshNum: '免费刷新上限|d',
  /** What a paid refresh is paid with, and how much of it. */
  refreshCost: ['手动刷新消耗|s', VCus.split2Int('_')],
  costRefreshNum: '刷新次数上限|d',
  /** The string with the shopkeeper's phrases, between "|". */
  speakWords: '随机文字|d',
  /** It opens when so many days of the zone are over. */
  reqOpenSrvDay: '开服天数|d',
  otherBg: ['额外背景图|d', VCus.addJpgExt],
});
export type ShopTypeTpl = TplRow<typeof ShopTypeTpl>;
