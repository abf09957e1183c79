import { ActGoalCellUI } from '#ui/cells/ActGoalCellUI';
import { GameAction } from '../../Others/GameAction.ts';
import { type Goal, MONEY } from '../activityRules.ts';
import { claimRow } from '../sendActOperate.ts';
import { showGoal } from './goalRow.ts';

/** A goal of an event: how far it is, what it brings, and a button that claims it or leads to where it is worked for. */
export class ActGoalCell extends ActGoalCellUI<Goal> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => claimRow(this.dataSource!.tpl));
    this.btnGo.on('tap', this, () => GameAction.workFor(this.dataSource!.way));
  }

  protected override showData({ tpl, way, ...state }: Goal): void {
    const { desc, key1: target, rwd, actionID } = tpl;
    showGoal(this, { ...state, desc, target, rwd, isMoney: actionID === MONEY, hasWay: way > 0 });
    this.btnGo.gray = GameAction.isClosed(way);
  }
}
