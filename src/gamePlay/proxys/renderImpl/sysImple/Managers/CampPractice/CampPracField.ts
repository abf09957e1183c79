/*
 * Ties the shared TrialField to the camp trial. Requests for the next wave, the buffs and the
 * result go to `SysRef.campPrac`, and the floor and wave shown here are read from the wave panel's
 * `info`.
 */
import { battleClock } from '#engine';
import { SysRef } from '../../SysRef.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { TrialField } from '../EndlessPractice/TrialField.ts';
import { MapActType } from '../map/MapActType.ts';
import { CampBuffPanel } from './CampBuffPanel.ts';
import { CampBuffRwdPanel } from './CampBuffRwdPanel.ts';

const BANNER_MS = 1000;

/** Where the waves of the camp trial are fought, each announced by its number. */
export class CampPracField extends TrialField {
  protected readonly buffPanel = CampBuffPanel.getMe();
  protected readonly wavePanel = CampBuffRwdPanel.getMe();

  override initManager(): void {
    this.serve(SysRef.campPrac, MapActType.CAMP_PRACTICE);
  }

  /**
   * Until a wave is known, it counts as floor 1, wave 1.
   */
  override nameOf({ name }: InsTpl): string {
    const { floor = 1, wave = 1 } = this.wavePanel.info ?? {};
    return `${name}·${floor}层${wave}波`;
  }

  protected reqNextWave(): void {
    SysRef.campPrac.reqFight();
  }

  protected offerBuffs(): void {
    SysRef.campPrac.chooseBuff();
  }

  /**
   * `isOpen` is read first, as ending the run may change it. A run that was won or watched leads
   * back to the page, and the result then waits for that.
   */
  protected override endRun(win: boolean): void {
    const leadsBack = win || this.isOpen;
    super.endRun(win);
    SysRef.campPrac.showResult(leadsBack);
  }

  protected override showEndless(): void {
    super.showEndless();
    const { view, wavePanel } = this;
    view.boxFightStartEff.visible = false;
    if (!wavePanel.info) return;
    view.labWave.text = wavePanel.info.wave;
    view.boxWave.visible = true;
    battleClock.once(BANNER_MS, this, this.hideWave);
  }

  private hideWave(): void {
    this.view.boxWave.visible = false;
  }

  /**
   * Without the cancel, a banner timer from this battle could hide the banner of the next one too
   * early.
   */
  override afterClose(): void {
    super.afterClose();
    battleClock.cancel(this, this.hideWave);
    this.hideWave();
  }
}
