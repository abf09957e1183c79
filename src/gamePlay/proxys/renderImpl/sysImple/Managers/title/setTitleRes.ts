import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { TitleTpl } from './TitleTpl.ts';

/** The light around a title, and of which kind it is: it goes on while the icon is drawn again. */
const lights = new WeakMap<IconApe, { eff: number; effect: SkEffect }>();

/** Shows a title on an icon; 0 takes it off. */
export function setTitleRes(icon: IconApe, titleId: number): void {
  const row = titleId ? TitleTpl.get(titleId) : null;
  const light = lights.get(icon);
  if (light && light.eff !== row?.eff) {
    light.effect.destroy();
    lights.delete(icon);
  }
  if (row?.eff && !lights.has(icon)) {
    const effect = ResGetTools.playSkEffect(icon, row.eff, 'texiao', true)!;
    lights.set(icon, { eff: row.eff, effect });
    icon.on('loaded', effect, () => effect.pos(icon.width / 2, icon.height / 2));
  }
  icon.resize2Text = true;
  icon.resID = String(row?.titleRes ?? '');
}
