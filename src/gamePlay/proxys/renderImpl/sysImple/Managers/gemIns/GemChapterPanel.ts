/*
 * Shows what a sweep pays, from the best normal and hard stages together, and how many sweeps are
 * left. The caller hands these over through `showMe`, which stores them before opening because
 * `draw` reads them from the fields.
 */
import { eachOnce } from '#game/resource/pattern/itemLists';
import { guanfuxuanshang2UI } from '#ui/guanfuxuanshang2UI';
import { SysRef } from '../../SysRef.ts';
import { itemOf } from '../card/backItems.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { GemInsTpl } from './tpl/GemInsTpl.ts';

/** Offers the day's sweep. */
export class GemChapterPanel extends ManagerBase<guanfuxuanshang2UI> {
  private rewards: GemInsTpl['sweepRwd'] = [];
  private sweepsLeft = 0;

  constructor() {
    super(guanfuxuanshang2UI, { free: true, single: false });
  }

  /** The highest perfect stage of each difficulty. */
  showMe(normal: GemInsTpl, hard: GemInsTpl | undefined, sweepsLeft: number): void {
    this.rewards = [...normal.sweepRwd, ...(hard?.sweepRwd ?? [])];
    this.sweepsLeft = sweepsLeft;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnSweep.on('tap', this, () => {
      SysRef.gemInsManager.sweep();
      // The manager opens this panel anew with fresh numbers if it is still open when the
      // dungeon's state arrives, so it closes right after sending.
      this.closeMe();
    });
  }

  override draw(): void {
    const { view, sweepsLeft } = this;
    const rewards = eachOnce(this.rewards).sort((a, b) => a.dwBaseId - b.dwBaseId);
    view.listItem.array = rewards.map(({ dwBaseId, dwCount }) => itemOf(dwBaseId, dwCount));
    view.labCnt.text = sweepsLeft;
    view.imgTip.visible = sweepsLeft > 0;
    view.btnSweep.disabled = sweepsLeft === 0;
  }
}
