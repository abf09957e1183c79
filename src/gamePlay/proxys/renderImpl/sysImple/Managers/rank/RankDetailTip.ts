/*
 * Lists the holders that the reward manager keeps for one achievement, or an empty notice if there
 * are none.
 */
import { paihangjiangli1UI } from '#ui/paihangjiangli1UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';

/** The first few who reached one achievement. */
export class RankDetailTip extends TipsBase<paihangjiangli1UI, { index: number }> {
  constructor() {
    super(paihangjiangli1UI);
  }

  override draw(): void {
    this.renderInfo();
  }

  override renderInfo(): void {
    const holders = SysRef.rankRewardManager.holdersOf(this._info.index);
    // Places come from the order of the list: the first holder gets 1, the second 2.
    this.view.listRank.array = holders.map((holder, i) => ({ ...holder, rank: i + 1 }));
    this.view.boxEmptyTip.visible = holders.length === 0;
  }
}
