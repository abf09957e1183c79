/*
 * Draws one look in the strip of skins and passes a tap back through the look's own show callback,
 * so the cell knows nothing of the window.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SkinCellUI } from '#ui/cells/SkinCellUI';

const ASIDE = 0.9;

interface Look {
  icon: string;
  name: string;
  isOwned: boolean;
  hasTip: boolean;
  isShown: boolean;
  show(): void;
}

/** One of a hero's looks. */
export class SkinCell extends SkinCellUI<Look> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource?.show());
  }

  protected override showData({ icon, name, isOwned, hasTip, isShown }: Look): void {
    this.imgicon.resID = icon;
    this.fashionname.text = name;
    // Visible while the look is not owned, contrary to what the name suggests.
    this.imgisget.visible = !isOwned;
    this.imgTip.visible = hasTip;
    this.imgFrame.skin = getFullResUrl('uiACBase', isShown ? 'row-on.png' : 'row.png');
    this.face.scale = isShown ? 1 : ASIDE;
  }
}
