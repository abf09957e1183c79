import type { BianqiangTpl } from './BianqiangTpl.ts';

export const GuideTab = { RES: 0, QUESTION: 1, GUIDELINE: 2 } as const;

/** A topic, with the ways or the answers that unfold from it. */
export interface GuideEntry {
  readonly tpl: BianqiangTpl;
  readonly subs: BianqiangTpl[];
  /** It is unfolded. */
  status: boolean;
}

/** The topics among the rows of a tab, all folded. Only guidelines stand without anything below them. */
export function entriesOf(rows: readonly BianqiangTpl[]): GuideEntry[] {
  const entries = rows.map((tpl): GuideEntry => ({ tpl, subs: [], status: false }));
  for (const row of rows) entries[row.fromM - 1]?.subs.push(row);
  return entries.filter(({ tpl, subs }) => tpl.index === GuideTab.GUIDELINE || subs.length > 0);
}
