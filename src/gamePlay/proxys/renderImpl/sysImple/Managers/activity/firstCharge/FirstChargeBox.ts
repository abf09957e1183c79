/*
 * Draws one day's cell: its number, its first two rewards, a mark once claimed and a tip while
 * claimable.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FirstChargeBoxUI } from '#ui/cells/FirstChargeBoxUI';
import type { FirstChargeDay } from './firstChargeRules.ts';

const DAY_TEXT = 1221;

/** A day of a first charge. */
export class FirstChargeBox extends FirstChargeBoxUI<FirstChargeDay> {
  protected override showData({ tpl, claimed, claimable }: FirstChargeDay): void {
    // The row counts days from 0, so day 0 reads as 1.
    this.day.text = StrTools.toStr(DAY_TEXT, [tpl.day + 1]);
    this.ctn0.dataSource = tpl.rwd[0];
    this.ctn1.dataSource = tpl.rwd[1];
    this.state.visible = claimed;
    this.tip.visible = claimable;
  }
}
