/*
 * Shows an advanced tactic and what it gives each cell, and passes its id to TacticalWearPanel
 * when the player taps to wear it.
 */
import { zhenfa4UI } from '#ui/zhenfa4UI';
import { TipsBase } from '../../../Others/TipsBase.ts';
import { TacticalWearPanel } from './TacticalWearPanel.ts';
import type { TacticEntry } from './tacticRules.ts';

/** An advanced tactic, before the line-up takes it. */
export class TacticalWearTip extends TipsBase<zhenfa4UI, TacticEntry> {
  constructor() {
    super(zhenfa4UI, { atlas: 'zhandou.json' });
  }

  override initPanel(): void {
    this.view.btnWear.on('tap', this, () => {
      // Closes itself first; the setter below then closes the panel too.
      this.closeMe();
      TacticalWearPanel.getMe().nowType = this._info.tpl.id;
    });
  }

  override renderInfo(): void {
    this.view.head.dataSource = this._info;
    this.view.spots.dataSource = this._info.tpl;
  }
}
