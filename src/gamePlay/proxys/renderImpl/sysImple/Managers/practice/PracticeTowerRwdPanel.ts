/*
 * Ties the shared panel of targets to the trial tower, whose manager derives the targets and sends
 * the claims.
 */
import { SysRef } from '../../SysRef.ts';
import type { PracticeTowerRwdTpl } from './PracticeTowerRwdTpl.ts';
import { TargetsPanel } from './TargetsPanel.ts';

export class PracticeTowerRwdPanel extends TargetsPanel<PracticeTowerRwdTpl> {
  protected get targets() {
    return SysRef.practiceTower.targets;
  }

  protected claim({ index }: PracticeTowerRwdTpl): void {
    SysRef.practiceTower.claim(index);
  }
}
