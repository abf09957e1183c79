/*
 * Draws one lot and sends the offers for it. Both buttons end in the same `offer`, one with the
 * next bid and one with the fixed price. They read `dataSource` at the tap, so a cell that has
 * been given another lot offers for that one. Each drawing starts the countdown to the lot's end,
 * and leaving the display stops it.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { MarketItemBoxUI } from '#ui/cells/MarketItemBoxUI';
import { SysRef } from '../../SysRef.ts';
import { CoinType } from '../shop/CoinType.ts';
import type { LotEntry } from './MarketPage.ts';
import { goodsOf, nextBid } from './marketRules.ts';

const UNKNOWN_ITEM = '#f84c4c';

/**
 * The label and the tap both take the sum from here, so they can't follow different rules. Whether
 * somebody has bid already counts too.
 */
const bidFor = ({ tpl, item }: LotEntry) => nextBid(tpl, item.price, Boolean(item.auctionPlayer));

/** A lot, to bid for or to buy at once. */
export class MarketItemBox extends MarketItemBoxUI<LotEntry> {
  override onAwake(): void {
    this.btnOnce.on('tap', this, () => SysRef.markManager.offer(this.dataSource!, bidFor(this.dataSource!)));
    this.fixed.on('tap', this, () =>
      SysRef.markManager.offer(this.dataSource!, this.dataSource!.tpl.fixedPiece.amount),
    );
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData(lot: LotEntry): void {
    const { tpl, item, endTime } = lot;
    const goods = goodsOf(item.saleID);
    // A lot without a bidder gives undefined here, which is no player's ID.
    const isAhead = item.auctionPlayer?.playerID === LoginInfo.loginOnlyID;
    this.boxItem.dataSource = tpl.rwd[0];
    this.labName.text = goods?.name ?? '';
    this.labName.color = goods ? QualityType.getColor(goods.quality) : UNKNOWN_ITEM;
    this.imgOwn.visible = isAhead;
    this.statusdesc.visible = Boolean(item.auctionPlayer);
    this.imgOnce.resID = CoinType.getCoinResId(tpl.startPrice.coinType);
    this.labOnce.text = bidFor(lot);
    this.btnOnce.label = isAhead ? '已竞价' : '竞价';
    // Who is ahead can't bid again, but the fixed price stays open to him.
    this.btnOnce.disabled = isAhead;
    this.imgFixed.resID = CoinType.getCoinResId(tpl.fixedPiece.coinType);
    this.labFixed.text = tpl.fixedPiece.amount;
    TimerServer.countDown(endTime, this, this.labTime, null, '[hh]:[mm]:[ss]后结束');
  }
}
