import { RewardBoxUI } from '#ui/cells/RewardBoxUI';
import { SysRef } from '../../SysRef.ts';
import { isFreeDue, isPaidDue, lineOf, type TrackLevel } from './trackRules.ts';

/** Whoever shows a track. */
export interface TrackPanel {
  /** Claims all that is due. */
  reqAll(type: number): void;
}

export interface TrackRow extends TrackLevel {
  man: TrackPanel;
  zOrder: number;
  /** Its rewards aren't chosen yet. */
  isBlank?: boolean;
}

/** A level of a track: the free reward, its piece of the line of progress, the paid rewards. */
export class RewardBox extends RewardBoxUI<TrackRow> {
  override onAwake(): void {
    for (const plus of [this.add, this.rwdadd]) plus.on('tap', this, () => SysRef.rewardManager.giftshow());
  }

  protected override showData(row: TrackRow): void {
    const { tpl, man, canGet, isBlank = false } = row;
    this.zOrder = row.zOrder;
    this.line.dataSource = { ...lineOf(row), label: String(tpl.con), reached: canGet };

    const claimIf = (due: boolean) => (due ? () => man.reqAll(tpl.type) : undefined);
    const [free] = isBlank ? [] : tpl.free;
    this.free.visible = free !== undefined;
    if (free) this.free.dataSource = { item: free, got: row.freeGot, claim: claimIf(isFreeDue(row)) };
    this.rwd.array = (isBlank ? [] : tpl.rmb).map((item) => ({
      item,
      got: row.rmbGot,
      locked: !row.pay,
      claim: claimIf(isPaidDue(row)),
    }));
    this.add.visible = isBlank;
    this.rwdadd.visible = isBlank;
  }
}
