import { PurseUI } from '#ui/cells/PurseUI';
import { SysRef } from '../../SysRef.ts';
import { CoinIcon } from './CoinIcon.ts';
import { CoinType } from './CoinType.ts';

/** How much the player has of a currency, always up to date, with the way to more: `<Purse coin="99"/>`. */
export class Purse extends PurseUI {
  /** More of it is to be had right here. */
  isSource = false;
  private _coin: number = CoinType.GOLD;

  get coin(): number {
    return this._coin;
  }
  set coin(type: number) {
    this._coin = type;
    if (this.displayed) this.follow();
  }

  override onAwake(): void {
    this.on('display', this, this.follow);
    this.on('undisplay', this, () => SysRef.othersManager?.releaseWealthOff(this.labNum));
    if (this.displayed) this.follow();
  }

  private follow(): void {
    this.imgCoin.getScript(CoinIcon)!.coinType = this._coin;
    // diamonds can't be bought
    this.btnAdd.visible = this._coin !== CoinType.YB && !this.isSource;
    this.btnAdd.gray = !CoinType.hasWay(this._coin);
    SysRef.othersManager?.releaseWealthOff(this.labNum);
    SysRef.othersManager?.bindWealth(this._coin, this.labNum, this.btnAdd);
  }
}
