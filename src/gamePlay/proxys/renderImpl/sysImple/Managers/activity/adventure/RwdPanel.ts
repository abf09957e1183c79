/*
 * Hands the standing it is given to the window, and at each draw leaves it to `showStanding` to
 * fill the view, so the prize layout is decided there.
 */
import { qimiaomaoxianpaihangjiangliUI } from '#ui/qimiaomaoxianpaihangjiangliUI';
import { EventWindow } from '../base/EventWindow.ts';
import type { Standing } from '../fateRace/contestPrizes.ts';
import { showStanding } from '../fateRace/contestPrizes.ts';

/** The prizes of the board's ranking. */
export class RwdPanel extends EventWindow<qimiaomaoxianpaihangjiangliUI, Standing> {
  constructor() {
    super(qimiaomaoxianpaihangjiangliUI);
  }

  showMe(standing: Standing): void {
    this.show(standing);
  }

  override draw(): void {
    showStanding(this.view, this.shown);
  }
}
