/*
 * Lists the configured effects as small running previews and plays the chosen one large. The array
 * of effects is the common base: the list's indexes point into it, both when a cell is drawn and
 * when one is chosen. Both ways end in showIn(), which empties the box before it fills it.
 */
import { Sprite } from '#engine';
import { EffectConfigTpl } from '#game/resource/pattern/EffectConfigTpl';
import { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { galleryEffectsUI } from '#ui/galleryEffectsUI';

export const title = '特效';
export const about = 'SkEffect';
export const icon = 'go-skill';

const LARGE = 1.6;
const SMALL = 0.32;

interface Effect {
  id: string;
  motion: string;
}

/** Shows an effect over and over where one may have been before. */
function showIn(box: Sprite, { id, motion }: Effect, scale: number): void {
  // Walks a copy, so that the loop doesn't depend on a list that shrinks as children are
  // destroyed.
  for (const former of [...box.children]) former.destroy();
  const effect = box.addChild(new SkEffect());
  effect.resID = id;
  effect.changeMotion(motion, true);
  box.scale = scale;
}

export function open(): Sprite {
  const view = new galleryEffectsUI();
  const { listEffects, boxStage, labCall } = view;
  // A configuration with three motions gives three entries, each with the id of its own motion.
  const effects = EffectConfigTpl.all.flatMap((motions) =>
    Object.entries(motions).map(([motion, { id }]): Effect => ({ id: String(id), motion })),
  );
  const stage = boxStage.addChild(new Sprite()).pos(375, 350);
  listEffects.renderHandler = (cell, index) => {
    // Keeps an effect that is larger than its cell from covering the neighbours.
    cell.clip = { x: 0, y: 0, width: cell.width, height: cell.height };
    showIn(cell.getChild('effect')!, effects[index]!, SMALL);
  };
  listEffects.selectHandler = (index) => {
    const effect = effects[index]!;
    showIn(stage, effect, LARGE);
    labCall.text = `effect/${effect.id}  ${effect.motion}`;
  };
  listEffects.array = effects.map(({ id }) => ({ call: id }));
  listEffects.selectedIndex = 0;
  return view;
}
