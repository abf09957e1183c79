import { yunshironghe1UI } from '#ui/yunshironghe1UI';
import { SysRef } from '../../SysRef.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { FateParam } from './FateCmd.ts';
import type { FateEntry } from './FateEntry.ts';
import { FatePicker } from './FatePicker.ts';
import { isFusable } from './fateRules.ts';

interface Wanted {
  /** The kind of fate, and the slot of the fusion for which it is. */
  data: number;
  index: 1 | 2;
}

/** Picks one of the two fates of a fusion. One that is worn is listed too, and can be taken off here. */
export class FateFuseBagPanel extends FatePicker<yunshironghe1UI> {
  private kind = 0;

  constructor() {
    super(yunshironghe1UI);
  }

  openPanel({ data, index }: Wanted): void {
    this.kind = data;
    this.pick(1, ([onlyId]) => SysRef.fateFuseManager.refreshSource(index, onlyId));
  }

  protected override get candidates(): FateEntry[] {
    const leastStar = this.getGpV(FateParam.FUSE_STAR);
    return SysRef.fateManager
      .getAllBagInfo()
      .filter(
        ({ data }) => data.baseId === this.kind && isFusable(data, leastStar) && !SysRef.fateFuseManager.isPlaced(data),
      );
  }

  protected override changeSelect(entry: FateEntry): void {
    const fates = SysRef.fateManager;
    const wearer = fates.fateInCard(entry.data.onlyId);
    if (wearer) MessageBox.showMsg('是否卸下', () => fates.reqTakeOff(entry.data.onlyId, wearer.OnlyID));
    else super.changeSelect(entry);
  }
}
