/*
 * Sets up the shared auction page for the time when the market is open to all servers. It adds no
 * behaviour of its own: what sets this page apart is in the options that it hands to `MarketPage`.
 */
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { paimaihang1UI } from '#ui/paimaihang1UI';
import { FunID } from '../funcOpen/FunID.ts';
import { MarketStatus } from './MarketCmd.ts';
import { MarketPage } from './MarketPage.ts';

/** The auction of what the guilds of all servers have left over. */
export class MarketCrossManager extends MarketPage<paimaihang1UI> {
  constructor() {
    super(paimaihang1UI, {
      funcId: FunID.MARKET_CROSS,
      status: MarketStatus.OPENIN_ALLSERVER,
      tab: 2,
      box: 'boxCrossMarket',
      slot: SaveDataEnum.MARKET_CROSS,
      invitation: '跨服拍卖开启中，是否前往拍卖',
      title: 'img_kfpm.png',
    });
  }
}
