/*
 * Keeps a single title icon that is made for the first title and reused for later ones, with its
 * bottom edge centred just above this sprite's origin.
 */
import { Sprite } from '#engine';
import { setTitleRes } from '#features/title/setTitleRes';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';

const SCALE = 0.7;
const GAP = 3;

/** What stands above somebody's head: the title that is worn. */
export class OverHeadInfo extends Sprite {
  private titleId = 0;
  private icon?: IconApe;

  changeTitle(titleId: number): void {
    // Since 0 is the starting value, asking for title 0 first makes no icon.
    if (titleId === this.titleId) return;
    this.titleId = titleId;
    this.icon ??= this.addIcon();
    setTitleRes(this.icon, titleId);
  }

  private addIcon(): IconApe {
    const icon = this.addChild(new IconApe());
    icon.scale = SCALE;
    icon.anchorX = 0.5;
    icon.anchorY = 1;
    icon.y = -GAP;
    return icon;
  }
}
