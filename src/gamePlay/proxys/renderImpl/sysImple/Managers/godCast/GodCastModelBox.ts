/*
 * Fills a line-up cell from a monster card: figure, ground effect, camp flag, job icon and level.
 * The figure and the effect outlive a single showData call, so that a change of data replaces only
 * what differs. A cell with nobody in it, or with a card that is not known, gives up both.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { GodCastModelBoxUI } from '#ui/cells/GodCastModelBoxUI';
import { CardCamp } from '../card/CardCamp.ts';
import { CardJob } from '../card/CardJob.ts';
import type { MonsCard } from '../card/cardBase/MonsCard.ts';

const GROUND_EFFECT = 50032;

/** A cell of the enemy's line-up, with whoever stands on it. */
export class GodCastModelBox extends GodCastModelBoxUI<MonsCard | null> {
  private figure?: { role: PlayerUIRole; model: number };
  private effect: SkEffect | null = null;

  protected override showData(enemy: MonsCard | null): void {
    const model = enemy?.isKnown ? enemy.Tpl.sceneModel : 0;
    this.boxMarks.visible = model !== 0;
    // The old role is disposed of before its successor is built, and a card with the same model
    // keeps the figure that stands there.
    if (model !== this.figure?.model) {
      this.figure?.role.dispose();
      this.figure = model ? { model, role: this.model.addChild(AvatarProxy.getUIRole({ szModel: model })) } : undefined;
    }
    if (!enemy || !model) {
      this.effect?.dispose();
      this.effect = null;
      return;
    }
    // Cards that follow one another share the effect; it is played anew only after an empty cell
    // has disposed of it.
    this.effect ??= ResGetTools.playSkEffect(this.boxEff, GROUND_EFFECT, MotionCfg.EFF, true);
    this.camp.skin = getFullResUrl('uiACBase', CardCamp.getGridFlagRes(enemy.Camp));
    this.imgJob.skin = getFullResUrl('uiACBase', CardJob.getIcon(enemy.Job));
    this.level.text = enemy.Level;
  }
}
