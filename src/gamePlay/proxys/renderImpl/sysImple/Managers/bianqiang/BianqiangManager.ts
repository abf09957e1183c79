import { bianqiangUI } from '#ui/bianqiangUI';
import { ManagerBase } from '../ManagerBase.ts';
import type { BianqiangCell } from './BianqiangCell.ts';
import { BianqiangTpl } from './BianqiangTpl.ts';
import { entriesOf, type GuideEntry, GuideTab } from './guideEntries.ts';

/** The strategy guide: where things are had, what beginners ask, and how to grow. All of it stands in its table. */
export class BianqiangManager extends ManagerBase<bianqiangUI> {
  private entries: readonly GuideEntry[] = [];
  /** A cell that nobody sees, for finding out how high a row is. */
  private gauge!: BianqiangCell;
  private readonly heights = new Map<string, number>();

  constructor() {
    super(bianqiangUI, { free: true });
  }

  getTplsByType(tab: number): GuideEntry[] {
    return entriesOf(BianqiangTpl.get(tab) ?? []);
  }

  getCellHeightByType(entry: GuideEntry): number {
    const key = `${entry.tpl.index} ${entry.tpl.mIndex} ${entry.status}`;
    if (!this.heights.has(key)) {
      this.gauge.dataSource = entry;
      this.heights.set(key, this.gauge.height);
    }
    return this.heights.get(key)!;
  }

  /** What was unfolded is found so again. */
  override wayBack(): () => void {
    const { entries } = this;
    const goBack = super.wayBack();
    return () => {
      goBack();
      this.entries = this.view.listBeStrong.array = entries;
    };
  }

  override initPanel(): void {
    const { tabType, listBeStrong } = this.view;
    this.gauge = listBeStrong.createCell() as BianqiangCell;
    listBeStrong.asFun = (entry: GuideEntry) => this.getCellHeightByType(entry);
    tabType.on('change', this, this.showTab);
  }

  override afterOpen(): void {
    const { tabType } = this.view;
    if (tabType.selectedIndex === GuideTab.RES) this.showTab();
    else tabType.selectedIndex = GuideTab.RES;
  }

  /** Unfolds a topic, or folds it. What the last one has to say would be out of sight. */
  toggle(entry: GuideEntry): void {
    const { listBeStrong } = this.view;
    const index = this.entries.indexOf(entry);
    entry.status = !entry.status;
    listBeStrong.array = [...this.entries];
    if (index === this.entries.length - 1) listBeStrong.scrollTo(index);
  }

  private showTab(): void {
    const { tabType, listBeStrong } = this.view;
    this.entries = this.getTplsByType(tabType.selectedIndex);
    listBeStrong.array = this.entries;
    listBeStrong.scrollTo(0);
  }
}
