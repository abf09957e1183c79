/*
 * Draws the picture of a fate and keeps at most one moving effect on it, replaced only when its id
 * changes. An empty cell hides the picture and drops the effect.
 */
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { FateIconUI } from '#ui/cells/FateIconUI';
import type { ShownFate } from '../FateEntry.ts';
import { starRowOf } from '../fateRules.ts';

/**
 * Only at exactly this star is the effect looked up in the star's own row.
 */
const TOP_STAR = 3;

/** The picture of a fate. Some move, those with three stars in their own way. */
export class FateIcon extends FateIconUI<ShownFate | null> {
  private effect: SkEffect | null = null;
  private effId = 0;

  protected override showData(fate: ShownFate | null): void {
    this.imgIcon.visible = fate !== null;
    if (fate) this.imgIcon.resID = String(fate.tpl?.icon || fate.item.icon);
    // The effect of the star goes first, then that of the fate, then 0 for none.
    const ofStar = fate?.data.starlv === TOP_STAR ? starRowOf(fate.data.baseId, TOP_STAR)?.eff : 0;
    this.play(ofStar || fate?.tpl?.eff || 0);
  }

  private play(effId: number): void {
    // Drawing the same fate again leaves its effect running instead of starting it over.
    if (effId === this.effId) return;
    this.effId = effId;
    this.effect?.destroy();
    this.effect = ResGetTools.playSkEffect(this, effId, MotionCfg.EFF, true);
  }
}
