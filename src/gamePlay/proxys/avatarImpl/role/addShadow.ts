import type { Sprite } from '#engine';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';

/** Puts a shadow under somebody's feet. */
export function addShadow(role: Sprite): void {
  const shadow = role.addChildAt(new IconApe('touying.png', true), 0);
  shadow.anchorX = 0.5;
  shadow.anchorY = 0.5;
}
