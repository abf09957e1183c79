import { modianchongzhiUI } from '#ui/modianchongzhiUI';
import { SysRef } from '../../../SysRef.ts';
import { itemOf } from '../../card/backItems.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import type { Grimoire } from './Grimoire.ts';

/** Shows what a reset gives back, before it is made. */
export class GrimoiresResetPanel extends TipsBase<modianchongzhiUI, Grimoire> {
  constructor() {
    super(modianchongzhiUI);
  }

  override initPanel(): void {
    this.view.btnDone.on('tap', this, () => {
      SysRef.grimoiresManager.reset(this._info);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    this.view.listItem.array = this._info.grimoiresTpl.resetItem.map(({ dwBaseId, dwCount }) =>
      itemOf(dwBaseId, dwCount),
    );
  }
}
