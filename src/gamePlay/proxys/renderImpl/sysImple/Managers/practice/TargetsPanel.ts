/*
 * Lists a tower's targets and decides what a tap on each does. Subclasses say where the targets
 * come from and how one is claimed.
 */
import { shilianzhita4UI } from '#ui/shilianzhita4UI';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import type { Target, TargetRow } from './towerRules.ts';

/** The rewards of a tower for having come so far. */
export abstract class TargetsPanel<Row extends TargetRow> extends ManagerBase<shilianzhita4UI> {
  constructor() {
    super(shilianzhita4UI, { free: true, single: false });
  }

  protected abstract get targets(): readonly Target<Row>[];
  protected abstract claim(row: Row): void;

  override draw(): void {
    this.view.listTarget.array = this.targets.map((target) => ({
      ...target,
      // Bound to the target as it was drawn, so the panel must be redrawn after a claim or climb.
      go: () => {
        if (target.canGet) this.claim(target.tpl);
        else GameAction.workFor(0, this);
      },
    }));
  }

  override afterOpen(): void {
    this.view.listTarget.scrollTo(0);
  }
}
