/*
 * Lets icons fall out of a monster and sends them to the treasure chest. Each icon is either out,
 * on the layer with its tweens, or spare, waiting for the next drop, so that icons are used again
 * rather than made anew.
 */
import { ease, type Sprite, stopTweens, tween } from '#engine';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { TplParser } from '#game/resource/pattern/TplParser';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { SysRef } from '../../../SysRef.ts';
import { anyOf } from './huntRules.ts';

/** How many icons a hit drops, and of which items. */
const GP_DROPS = 305;
const SIZE = 72;
const SPREAD = 80;
const FALL = { from: -170, way: 200, ms: 500 };
const FLIGHT = { after: 1000, ms: 400 };

/** What monsters drop: it bounces on the ground, and flies into the chest. */
export class Loot {
  private readonly count = TplParser.getIns().getGpV(GP_DROPS);
  private readonly pictures = splitAsInt(TplParser.getIns().getGpS(GP_DROPS), '_').map(
    (id) => `${ItemTpl.get(id)?.icon ?? ''}`,
  );
  private readonly spare: IconApe[] = [];
  private readonly out = new Set<IconApe>();

  constructor(private readonly layer: Sprite) {}

  drop(monster: Sprite): void {
    const chest = SysRef.combatInfoManager.uiLoader?.view?.imgHuntTreasure;
    if (!chest) return;
    // The goal is worked out in the layer's coordinates, since the icons are moved there.
    const goal = chest.toNode({ x: chest.width / 2, y: chest.height / 2 }, this.layer);
    for (let n = 0; n < this.count; n++) {
      const icon = this.layer.addChild(this.spare.pop() ?? new IconApe('', false, false));
      const from = monster.toNode({ x: (2 * Math.random() - 1) * SPREAD, y: FALL.from }, this.layer);
      Object.assign(icon, { width: SIZE, height: SIZE, anchorX: 0.5, anchorY: 0.5, ...from });
      icon.resID = anyOf(this.pictures) ?? '';
      this.out.add(icon);
      // The second tween begins when the fall ends, so the delay is 1000 - 500 = 500 ms on the
      // ground. An icon is out for 500 + 500 + 400 = 1400 ms.
      const flight = { ease: ease.circIn, delay: FLIGHT.after - FALL.ms, onDone: () => this.recover(icon) };
      tween<Sprite>(icon, { y: from.y + FALL.way }, FALL.ms, {
        ease: ease.bounceOut,
        onDone: () => tween<Sprite>(icon, goal, FLIGHT.ms, flight),
      });
    }
  }

  clear(): void {
    for (const icon of this.out) this.recover(icon);
  }

  private recover(icon: IconApe): void {
    stopTweens(icon);
    icon.removeSelf();
    // Only an icon that was still out becomes spare, so none can be in the list twice.
    if (this.out.delete(icon)) this.spare.push(icon);
  }
}
