import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { RankCmd } from './RankCmd.ts';
import { entriesOf, type RankEntry } from './RankEntry.ts';

/**
 * Hands a panel the entries of its ranking while it is open, and has it drawn anew. Everybody hears every list, whoever has
 * asked for it. The nights move places: an open panel asks again on each new day.
 *
 *     hearRanking(this, () => this.rankType, (entries) => (this.entries = entries));
 */
export function hearRanking(
  panel: ManagerBase,
  typeOf: () => number | undefined,
  take: (entries: readonly RankEntry[]) => void,
): void {
  panel.listen(RankCmd.RET_RANK_INFO, (answer) => {
    if (!panel.isOpen || answer.type !== typeOf()) return;
    take(entriesOf(answer));
    panel.redraw();
  });
  panel.listen(Session.NEW_DAY, () => {
    const type = panel.isOpen && typeOf();
    if (type) SysRef.rankManager.reqRankInfo(type);
  });
}
