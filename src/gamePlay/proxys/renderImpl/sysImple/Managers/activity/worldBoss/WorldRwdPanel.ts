/*
 * Packs the reward ranges, the player's rank and his charge into one standing: `showMe` hands it
 * to `show`, and `draw` passes it with the view to `showStanding`. A missing rank travels on as
 * undefined.
 */
import { shijiebosszadanpaihangUI } from '#ui/shijiebosszadanpaihangUI';
import type { RewardRange } from '../../rank/rankRewards.ts';
import { EventWindow } from '../base/EventWindow.ts';
import type { Standing } from '../fateRace/contestPrizes.ts';
import { showStanding } from '../fateRace/contestPrizes.ts';

/** The prizes for smashing the most eggs. */
export class WorldRwdPanel extends EventWindow<shijiebosszadanpaihangUI, Standing> {
  constructor() {
    super(shijiebosszadanpaihangUI);
  }

  showMe(rwd: readonly RewardRange[], rank: number | undefined, charge: number): void {
    this.show({ rwd, rank, charge });
  }

  override draw(): void {
    showStanding(this.view, this.shown);
  }
}
