/*
 * Draws one diviner from two pictures that share the name in `res`: the plain one, dimmed unless
 * it is current, and the `_1` one that lights it.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { DivineBoxUI } from '#ui/cells/DivineBoxUI';
import type { DivinationTpl } from '../tpl/DivinationTpl.ts';

interface Rung {
  tpl: DivinationTpl;
  current: boolean;
}

/** A diviner. The one on whose rung the player stands is lit. */
export class DivineBox extends DivineBoxUI<Rung> {
  protected override showData({ tpl, current }: Rung): void {
    this.head.skin = getFullResUrl('uiACBase', `${tpl.res}.png`);
    this.head.alpha = current ? 1 : 0.55;
    this.select.skin = getFullResUrl('uiACBase', `${tpl.res}_1.png`);
    this.select.visible = current;
    // The lowest rung, 0, has no mark.
    this.imgOnward.visible = tpl.id > 0;
  }
}
