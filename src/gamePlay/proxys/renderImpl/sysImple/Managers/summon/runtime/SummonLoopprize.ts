/*
 * Shows one milestone with its prize and answers a tap by its state: a prize that can be had is
 * requested from the server, while in other states the tap opens the tips of the item.
 */
import { SummonLoopprizeUI } from '#ui/cells/SummonLoopprizeUI';
import { SysRef } from '../../../SysRef.ts';
import { SItemTips } from '../../tips/SItemTips.ts';
import { PrizeState, SummonCmd } from '../SummonCmd.ts';
import type { Milestone } from '../summonState.ts';

/**
 * The id is in the second place of rwd and the count in the third.
 */
const itemOf = ({ rwd }: Milestone) => ({ dwBaseId: rwd[1]!, dwCount: rwd[2] });

/** A milestone of the loop prizes. */
export class SummonLoopprize extends SummonLoopprizeUI<Milestone> {
  override onAwake(): void {
    this.ctn.on('tap', this, this.tapped);
  }

  protected override showData(milestone: Milestone): void {
    const { level, state } = milestone;
    this.boxItem.dataSource = itemOf(milestone);
    this.num.text = level;
    // Stays lit after the prize is taken, unlike the tip, which shows only while it can be had.
    this.act.visible = state !== PrizeState.CANNOT;
    this.got.visible = state === PrizeState.GOT;
    this.tip.visible = state === PrizeState.CAN;
  }

  private tapped(): void {
    const milestone = this.dataSource!;
    const { type, level, state } = milestone;
    if (state === PrizeState.CAN) SysRef.summonMain.request(SummonCmd.REQ_GETLOOPRIZE, { type, lev: level });
    else SItemTips.showTips(itemOf(milestone));
  }
}
