/*
 * Fills one row of the auction log from a lot and the end of its auction. A sold lot shows its
 * buyer, the moment of sale and the price. An unsold one shows a fixed text for the buyer, hides
 * the price, and gets a closing time only once the market status has passed that of the guild
 * auction.
 */
import type { stAuctionSaleItem } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { MarketLogBoxUI } from '#ui/cells/MarketLogBoxUI';
import { SysRef } from '../../SysRef.ts';
import { hoursOf } from '../clan/leader/chieftainRules.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { CoinType } from '../shop/CoinType.ts';
import { MarketStatus } from './MarketCmd.ts';
import { goodsOf, lotRow, timeOfDay } from './marketRules.ts';

const NOBODY_TEXT = 379;

interface LoggedLot {
  item: stAuctionSaleItem;
  endTime: number;
}

/**
 * Takes seconds, while Date wants milliseconds.
 */
const dated = (format: string, moment: number) => TimerServer.formatByDate(format, new Date(moment * 1000));

export class MarketLogBox extends MarketLogBoxUI<LoggedLot> {
  protected override showData({ item, endTime }: LoggedLot): void {
    const { saleID, isSaled, saleTime, price, auctionPlayer } = item;
    const isOver = SysRef.markManager.currMarketStatus > MarketStatus.OPENIN_CLAN;
    // Only the day comes from endTime; the time of day is the end of the configured hours.
    const closing = dated('[momo]-[dd] ', endTime) + timeOfDay(hoursOf(FunID.MARKET_CLAN).end);
    this.labItem.text = goodsOf(saleID)?.name ?? '';
    this.labName.text = isSaled ? (auctionPlayer?.nickName ?? '') : StrTools.toStr(NOBODY_TEXT);
    this.labTime.text = isSaled ? dated('[momo]-[dd] [hh]:[mm]', saleTime) : isOver ? closing : '';
    this.labTips.visible = !isSaled;
    this.imgCoin.visible = this.labPrice.visible = isSaled;
    // A lot without a row falls back to YB.
    this.imgCoin.resID = CoinType.getCoinResId(lotRow(saleID)?.oncePrice.coinType ?? CoinType.YB);
    this.labPrice.text = price;
  }
}
