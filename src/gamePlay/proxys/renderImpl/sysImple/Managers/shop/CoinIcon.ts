/*
 * Keeps either a currency type or an item id for its image, and setting one clears the other. Both
 * setters and onAwake end in show, which picks the icon; tapped and held go by the same pair of
 * fields.
 */
import { type Image, Script, type Touch } from '#engine';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { heldOf } from '../item/holdings.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import { CoinType } from './CoinType.ts';

/** Lets an image show a currency or an item. A tap tells what it is. */
export class CoinIcon extends Script {
  declare owner: Image;
  private _coinType = 0;
  private _itemID = 0;
  private icon = '';

  get coinType(): number {
    return this._coinType;
  }
  set coinType(type: number) {
    // Zero is ignored, so the image keeps what it showed before.
    if (!type) return;
    this._coinType = type;
    this._itemID = 0;
    this.show();
  }

  get itemID(): number {
    return this._itemID;
  }
  set itemID(id: number) {
    if (!id) return;
    this._itemID = id;
    this._coinType = 0;
    this.show();
  }

  /** How much the player has of what it shows. */
  get held(): number {
    return heldOf(this._coinType || this._itemID);
  }

  override onAwake(): void {
    this.owner.isPrice = true;
    this.owner.on('tap', this, this.tapped);
    this.show();
  }

  private show(): void {
    const { owner, _coinType, _itemID } = this;
    // A type can be set before there is an owner; onAwake calls show again, and the icon appears
    // then.
    if (!owner || !(_coinType || _itemID)) return;
    const icon = _coinType ? CoinType.getCoinResId(_coinType) : CoinType.getItemIcon(_itemID);
    // The owner is renewed only when the icon differs, not when the same one is set again.
    if (this.icon !== icon) owner.renew();
    this.icon = icon;
    if (owner instanceof IconApe) owner.resID = icon;
    else owner.skin = icon && getFullResUrl('icon', icon);
  }

  private tapped(touch: Touch): void {
    const dwBaseId = this._coinType ? CoinType.getCoinItem(this._coinType) : this._itemID;
    // Without an item there is no tip to show, and the touch isn't stopped.
    if (!dwBaseId) return;
    touch.stop();
    SItemTips.showTips({ dwBaseId });
  }
}
