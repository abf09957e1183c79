import { Image } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { WealthNumGridUI } from '#ui/cells/WealthNumGridUI';
import { SItemTips } from '../tips/SItemTips.ts';
import { CoinType } from './CoinType.ts';

const ENOUGH = '#95b1a5';
const SHORT = '#db7777';

/** A price in gold, diamonds or guild contribution: "ctn" for the coin, "num", and "add" where more can be had. */
export class WealthNumGrid extends WealthNumGridUI<{ type: number; value: number } | null> {
  private type = 0;
  private readonly coin = new Image();

  override onAwake(): void {
    this.getChild('add')?.on('tap', this, this.getMore);
  }

  protected override showData(price: { type: number; value: number } | null): void {
    this.visible = Boolean(price);
    if (!price) return;
    const { type, value } = price;
    this.type = type;
    const box = this.ctn;
    box.addChild(this.coin).size(box.width, box.height);
    this.coin.skin = CoinType.getCoinIcon(type);
    const { num } = this;
    num.text = StrTools.getCurrencyStr(value);
    // what a player has of guild contribution is counted apart from what things cost in it
    const held = CoinType.getCoinNum(type === CoinType.CLAN_CONTRI ? CoinType.JUN_GONG : type);
    num.color = held >= value ? ENOUGH : SHORT;
  }

  private getMore(): void {
    if (this.type === CoinType.CLAN_CONTRI) SItemTips.showTips({ dwBaseId: CoinType.getCoinItem(this.type) });
    else CoinType.getCoinWay(this.type);
  }
}
