/*
 * Draws a suit's name above its steps, taking the name from the first step, or leaving it blank
 * without any, and marks each step to repeat that name.
 */
import { BadgeSuitBoxUI } from '#ui/cells/BadgeSuitBoxUI';
import { stackCells } from '../../../Others/stackCells.ts';
import type { SuitStep } from '../badgeRules.ts';
import { SuitStepCell } from './SuitStepCell.ts';

/** A suit with its steps. */
export class BadgeSuitBox extends BadgeSuitBoxUI<{ steps: readonly SuitStep[] }> {
  protected override showData({ steps }: { steps: readonly SuitStep[] }): void {
    this.labName.text = steps[0]?.row.name ?? '';
    stackCells(
      this.boxDesc,
      SuitStepCell,
      steps.map((step) => ({ ...step, named: true })),
    );
  }
}
