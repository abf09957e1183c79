/*
 * Wraps an avatar role in a sprite and turns what happens to a troop into motions and effects on
 * it. The player's figures and the others get their roles from different sources, but share one
 * scale and one way to change looks. It holds no hit points: `GuysModel` decides how many figures
 * there are and tells each what to show.
 */
import { Sprite } from '#engine';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { ModelType } from '../../card/ModelType.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';

const Effect = { CHANGES: 1201, RUNS: 1202, GROWS: 900002, BEATEN: 100101 };
const SIZE = 0.55;

/** Monsters have a look only for panels. */
const modelOf = (look: number) => FeatureTool.getCosModelID(look) || FeatureTool.getCosModelID(look, true);

/** One figure of a troop, which stands for several. */
export class GuyModel extends Sprite {
  private readonly role: PlayerUIRole;

  constructor(look: number, isPlayer: boolean) {
    super();
    const szModel = modelOf(look);
    this.role = this.addChild(isPlayer ? AvatarProxy.getUIRole({ szModel }) : AvatarProxy.getShadowUIRole({ szModel }));
    this.role.scale = SIZE;
    // Only the player's figures get this effect from the start; monsters get it through `dash`,
    // when they rush at the player.
    if (isPlayer) ResGetTools.playSkEffect(this.role, Effect.RUNS, MotionCfg.EFF, true, 0, false);
  }

  changeLook(look: number): void {
    this.play(Effect.CHANGES);
    // The role itself stays, so its place and scale outlast the change.
    this.role.changeModel({ type: ModelType.CLOTHS, model: modelOf(look) });
  }

  attack(): void {
    this.role.gotoAndPlay(false, MotionCfg.ATTACK, true);
  }

  idle(): void {
    this.role.toStand();
  }

  addHp(): void {
    this.play(Effect.GROWS);
  }

  beaten(): void {
    this.play(Effect.BEATEN);
  }

  dash(ms: number): void {
    this.play(Effect.RUNS, ms);
  }

  private play(effect: number, ms = 0): void {
    ResGetTools.playSkEffect(this.role, effect, MotionCfg.EFF, false, ms, false);
  }
}
