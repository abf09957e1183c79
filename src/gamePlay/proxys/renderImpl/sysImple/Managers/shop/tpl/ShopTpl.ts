import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** Something that the shop `typeID` may have on its shelves. */
export const ShopTpl = new TplBase('mydb_ShopMall_tbl', {
  id: '索引|d',
  typeID: '商店编号|d',
  itemName: '物品名称|s',
  itemID: '物品id|d',
  itemNum: '单次购买获得物品数量|d',
  moneyType: '货币类型|d',
  price: '物品价格|d',
  /** Items, in the place of that price. Shelves show the first; the exchanges of events all of them. */
  exChangeItemCost: ['兑换所需道具及数量|s', VCus.splitAsItems],
  singleBuyMax: '单次购买最大数量|d',
  discnt: '折扣|d',
  discntDesc: '折扣文字|s',
  /** Unless it is 0, `limitTime` can be bought until the shop is refreshed. */
  limitType: '限购类型|d',
  limitTime: '限购次数|d',
  limitDesc: '限购描述|d',
  reqLev: '开启等级|d',
  reqOpenSrvDay: '开服天数|d',
  /** A `ShopGate`, how far one has to have come there, and the string that says so. */
  funReqID: '限购玩法|d',
  funReqNum: '限购条件|d',
  funReqDesc: '条件描述|d',
  sort: '排序|d',
  showRdTip: '显示红点|d',
});
export type ShopTpl = TplRow<typeof ShopTpl>;
