/*
 * Draws one task row: its text, progress and rewards, and a single button that either claims or
 * leads to where the task is done. showData fills the row from a Goal, while the tap handler, set
 * once in onAwake, reads dataSource at each tap and so acts on whichever goal the row holds by
 * then.
 */
import { gild } from '#game/kyr/render/sysTools/gild';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { OptionFanPaiTaskBoxUI } from '#ui/cells/OptionFanPaiTaskBoxUI';
import { GameAction } from '../../Others/GameAction.ts';
import type { Goal } from '../activityRules.ts';
import { claimRow } from '../sendActOperate.ts';

const Text = { CLAIMED: 20, GO: 21, CLAIM: 457, NOT_REACHED: 991 } as const;

/** A task that earns flips. */
export class OptionFanPaiTaskBox extends OptionFanPaiTaskBoxUI<Goal> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => {
      const { canGet, tpl } = this.dataSource!;
      if (canGet) claimRow(tpl);
      else GameAction.workFor(tpl.key2);
    });
  }

  protected override showData({ tpl, val, canGet, hasGet }: Goal): void {
    const { btnGet } = this;
    this.desc.html = StrTools.formatHTML(tpl.desc, '#f4f4f4');
    // Progress stops at the goal: a val of 7 against a key1 of 5 reads 5.
    this.pro.text = Math.min(val, tpl.key1);
    this.pro.color = val >= tpl.key1 ? '#bebebe' : '#d93c3c';
    this.condi.text = tpl.key1;
    this.rwd.array = tpl.rwd;
    this.imgTip.visible = canGet;
    gild(btnGet, canGet);
    // days of logging in have no way that leads to them
    const aim = tpl.key2 ? Text.GO : Text.NOT_REACHED;
    // Without a key2 there is nowhere to lead, so the button then works only while the reward can
    // be claimed.
    btnGet.disabled = hasGet || (!canGet && !tpl.key2);
    btnGet.gray = !canGet && GameAction.isClosed(tpl.key2);
    btnGet.label = StrTools.toStr(hasGet ? Text.CLAIMED : canGet ? Text.CLAIM : aim);
  }
}
