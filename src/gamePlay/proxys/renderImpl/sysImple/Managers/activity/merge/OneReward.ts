/*
 * Shows one reward with one button, and leaves the layout and special cases to subclasses. The
 * dot, the panel and the tap all go through goal, so a subclass that overrides goalOf changes them
 * together.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { MergePrizeUI } from '#ui/MergePrizeUI';
import { RDType } from '../../redDot/RDType.ts';
import type { Goal } from '../activityRules.ts';
import { ActivityImpl, type Around } from '../base/ActivityImpl.ts';
import { claimRow } from '../sendActOperate.ts';

const Text = { CLAIMED: 20, CLAIM: 457 };

/** A poster with the one reward of its period. */
export abstract class OneReward<Kind extends Around<MergePrizeUI>> extends ActivityImpl<Kind> {
  protected get goal(): Goal | undefined {
    // The last row counts if there are several; with none the goal is undefined.
    const row = this._tpls.at(-1);
    return row && this.goalOf(row);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.goal?.canGet ?? false;
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, () => this.goal && this.take(this.goal));
  }

  override renderPanel(): void {
    const { view, goal } = this;
    this.renderBanner(view);
    view.listItem.array = goal?.tpl.rwd ?? [];
    // Disabled when claimed or when there is no goal, but not when it is too early, so such a tap
    // still reaches take.
    view.btnBuy.disabled = goal?.hasGet ?? true;
    view.btnBuy.label = StrTools.toStr(goal?.hasGet ? Text.CLAIMED : Text.CLAIM);
    view.imgTip.visible = this.checkTip();
  }

  /** Who is too early is told so by the server. */
  protected take({ tpl }: Goal): void {
    claimRow(tpl);
  }
}
