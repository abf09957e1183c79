import { SysRef } from '../../SysRef.ts';
import { MapActType } from '../map/MapActType.ts';
import { BuffPanel } from './BuffPanel.ts';
import { BuffRwdPanel } from './BuffRwdPanel.ts';
import { TrialField } from './TrialField.ts';

/** Where the waves of the endless trial are fought. */
export class EndlessPracField extends TrialField {
  override readonly isFastest = true;
  protected readonly buffPanel = BuffPanel.getMe();
  protected readonly wavePanel = BuffRwdPanel.getMe();

  override initManager(): void {
    this.serve(SysRef.endlessPractice, MapActType.ENDLESS_PRACTICE);
  }

  protected reqNextWave(): void {
    SysRef.endlessPractice.reqEnter();
  }

  protected offerBuffs(): void {
    SysRef.endlessPractice.reqBuffs();
  }
}
