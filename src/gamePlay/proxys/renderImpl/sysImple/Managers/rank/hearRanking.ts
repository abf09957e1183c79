import type { ManagerBase } from '../ManagerBase.ts';
import { RankCmd } from './RankCmd.ts';
import { entriesOf, type RankEntry } from './RankEntry.ts';

/**
 * Hands a panel the entries of its ranking while it is open, and has it drawn anew. Everybody hears every list, whoever has
 * asked for it.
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
}
