import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

const priceOf = (text: string) => {
  const [coinType = 0, amount = 0] = splitAsInt(text);
  return { coinType, amount };
};

/** A kind of lot. */
export const MarketTpl = new TplBase('mydb_paimaihang_tbl', {
  id: '索引|d',
  rwd: ['奖励物品|s', VCus.splitAsItems],
  openDay: '开服天数|d',
  dropRate: '掉落概率|d',
  itemType: '物品类型|d',
  typeName: '类型名称|s',
  startPrice: ['起拍价|s', priceOf],
  /** The step from one bid to the next. */
  oncePrice: ['单次竞拍|s', priceOf],
  /** For which it is bought at once. */
  fixedPiece: ['一口价|s', priceOf],
});
export type MarketTpl = TplRow<typeof MarketTpl>;

export const lotRow = (saleID: number) => MarketTpl.peek(saleID);

/** The item that stands for a lot. */
export const goodsOf = (saleID: number): ItemTpl | undefined => ItemTpl.peek(lotRow(saleID)?.rwd[0]?.dwBaseId ?? 0);

/** The first bid is the starting price; none is more than the lot can be bought for. */
export const nextBid = ({ oncePrice, fixedPiece }: MarketTpl, price: number, hasBidder: boolean): number =>
  Math.min(fixedPiece.amount, hasBidder ? price + oncePrice.amount : price);

const Dividend = { RATE: 827, MOST_EACH: 828, BASE: 845 };

/** What those who fought the chieftain share among them, of the sum of all bids. */
export function dividendOf(bids: number, participants: number, parameter: (id: number) => number): number {
  const share = ((bids + parameter(Dividend.BASE)) * parameter(Dividend.RATE)) / 10_000;
  return Math.floor(Math.min(share, parameter(Dividend.MOST_EACH) * participants));
}

/** Of so many seconds after midnight. */
export const timeOfDay = (seconds: number): string => formatByMiniSec('[hh]:[mm]', seconds * 1000, true);
