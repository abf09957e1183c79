/*
 * Draws one reward's progress and its buttons. showData splits the received state into claimable
 * and claimed for showGoal, then rewords a reward that is still locked; a claim goes to the
 * hundred manager by the reward's type.
 */
import { HundredCellUI } from '#ui/cells/HundredCellUI';
import { SysRef } from '../../../SysRef.ts';
import { GameAction } from '../../Others/GameAction.ts';
import { showGoal } from '../base/goalRow.ts';
import { HundredType } from './HundredCmd.ts';
import { type HundredReward, Received } from './hundredRules.ts';

const TO_SUMMON = 8;

/** A reward of the hundred draws, with what it still waits for. */
export class HundredCell extends HundredCellUI<HundredReward> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => SysRef.wonderfulActManager.hundredManager.claim(this.dataSource!.tpl.type));
    this.btnGo.on('tap', this, () => GameAction.workFor(TO_SUMMON));
  }

  protected override showData({ tpl, received, alive, val, target }: HundredReward): void {
    const hasWay = tpl.type === HundredType.HEROES;
    const [canGet, hasGet] = [received === Received.DUE, received === Received.CLAIMED];
    showGoal(this, { desc: tpl.describe, val, target, rwd: tpl.rwd, canGet, hasGet, hasWay });
    this.btnGet.label = '领取';
    // What follows is for locked rewards only. One that isn't activated says so; otherwise the
    // wait is told, so a target of 7 with val 3 leaves 4, in days with condition1 and in minutes
    // without.
    if (received !== Received.LOCKED) return;
    this.btnGo.label = '领取';
    if (!alive) this.labPro.text = '（付费激活后领取）';
    else this.labPro.text = `（再等${target - val}${tpl.condition1 ? '天' : '分钟'}可领）`;
  }
}
