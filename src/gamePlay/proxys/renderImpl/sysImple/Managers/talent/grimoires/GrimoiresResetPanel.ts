/*
 * Lists the resetItem of a grimoire's present row and sends the reset when the player confirms.
 * Each bag refresh replaces the info with the latest state of the grimoire, so the list and the
 * request follow a level gained while the panel is open.
 */
import { modianchongzhiUI } from '#ui/modianchongzhiUI';
import { SysRef } from '../../../SysRef.ts';
import { itemOf } from '../../card/backItems.ts';
import { WearableTip } from '../../card/WearableTip.ts';
import type { Grimoire } from './Grimoire.ts';
import { GrimoiresCmd } from './GrimoiresCmd.ts';

/** Shows what a reset gives back, before it is made. */
export class GrimoiresResetPanel extends WearableTip<modianchongzhiUI, Grimoire> {
  constructor() {
    super(modianchongzhiUI);
  }

  override initManager(): void {
    this.follow(GrimoiresCmd.GRIMOIRES_BAG_REFRESH, (book) => SysRef.grimoiresManager.latest(book));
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
