import { DESIGN, type Sprite, stage } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ComBatSkEffect } from './animation/ComBatSkEffect.ts';
import { ComBatSkRtEffect } from './animation/ComBatSkRtEffect.ts';
import { EffectAnimation } from './animation/EffectAnimation.ts';
import { MotionCfg } from './animation/MotionCfg.ts';
import { SkEffect } from './animation/SkEffect.ts';
import { SkRtEff } from './animation/SkRtEff.ts';

/** Adds an effect to a container, in its middle unless told otherwise. */
function add<Effect extends Sprite>(effect: Effect, container: Sprite, centre: boolean): Effect {
  if (centre) effect.pos(Math.floor(container.width / 2), Math.floor(container.height / 2));
  return container.addChild(effect);
}

function player<Effect extends SkEffect>(Kind: new () => Effect) {
  return (
    container: Sprite,
    effId?: number | string,
    motion: string = MotionCfg.EFF,
    loop = false,
    cycleMs = 0,
    centre = true,
  ): Effect | null => {
    if (!StrTools.validResID(effId)) return null;
    const effect = new Kind();
    effect.resID = String(effId);
    effect.changeMotion(motion, loop, true);
    if (cycleMs) effect.circleT = cycleMs;
    return add(effect, container, centre);
  };
}

const playLarge = player(ComBatSkRtEffect);

/**
 * Plays effects by their numbers. What is played once leaves by itself; what loops stays until its owner disposes of it.
 * No number, or 0, plays nothing.
 *
 *     ResGetTools.playSkEffect(this.boxHead, 1012, 'show');
 */
export const ResGetTools = {
  playSkEffect: player(SkEffect),
  /** For what is large or slow. */
  playSkRtEff: player(SkRtEff),
  /** In battles, at their speed. */
  playComBatSkEffect: player(ComBatSkEffect),

  /** In battles, for what is large; some effects fill the whole screen, however high that is. */
  playComBatSkRtEffect(...args: Parameters<typeof playLarge>): ComBatSkRtEffect | null {
    const effect = playLarge(...args);
    if (effect?.cfgTpl?.fullEff) effect.scale = Math.round((stage.height / DESIGN.height) * 100) / 100;
    return effect;
  },

  /** One that was painted frame by frame. */
  playEffect(
    container: Sprite,
    effId?: number | string,
    motion = 'start',
    loop = false,
    cycleMs = 0,
    centre = true,
  ): EffectAnimation | null {
    if (!StrTools.validResID(effId)) return null;
    const effect = new EffectAnimation();
    effect.changeSkin(String(effId), motion);
    effect.play({ loop, cycle: cycleMs || effect.cycleTime });
    return add(effect, container, centre);
  },
};
