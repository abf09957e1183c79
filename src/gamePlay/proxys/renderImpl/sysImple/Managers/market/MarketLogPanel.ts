/*
 * Lists the guild's lots, the sold ones first by time of sale, then the unsold ones by saleID. It
 * asks for the log by the same command as the manager's log button, and the reply is passed in
 * from there.
 */
import type { pbQueryClanAuctionInfo } from '#game/kyr/netconnection/command';
import { paimaitipsUI } from '#ui/paimaitipsUI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { MarketCmd, MarketStatus } from './MarketCmd.ts';

/** What has become of the guild's lots. */
export class MarketLogPanel extends TipsBase<paimaitipsUI, pbQueryClanAuctionInfo> {
  constructor() {
    super(paimaitipsUI);
  }

  override askAnew(): void {
    this.sendRpcNotice(MarketCmd.REQ_CLAN_MARKET_LOG);
  }

  override renderInfo(): void {
    const { clanSaleItem, endTime } = this._info;
    const isRunning = SysRef.markManager.currMarketStatus === MarketStatus.OPENIN_CLAN;
    const lots = clanSaleItem?.saleItem ?? [];
    // The filter makes a new array, so sorting leaves the received message as it was.
    const sold = lots.filter(({ isSaled }) => isSaled).sort((a, b) => a.saleTime - b.saleTime);
    // While the auction runs an unsold lot may still find a buyer, so it is left out.
    const unsold = lots.filter(({ isSaled }) => !isSaled && !isRunning).sort((a, b) => a.saleID - b.saleID);
    this.view.listLog.array = [...sold, ...unsold].map((item) => ({ item, endTime }));
    this.view.boxEmptyTip.visible = sold.length + unsold.length === 0;
  }
}
