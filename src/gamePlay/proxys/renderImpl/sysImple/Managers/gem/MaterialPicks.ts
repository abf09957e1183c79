import type { ListOf } from '#engine';
import type { Gem } from './Gem.ts';
import type { GemMaterialCell } from './runtime/GemMaterialCell.ts';
import { onCellTap } from './runtime/onCellTap.ts';

/** A list with a cell for each copy of a gem, and which of them are picked. */
export class MaterialPicks {
  private readonly indexes = new Set<number>();
  private readonly list: ListOf<GemMaterialCell>;

  /** `tapped` gets a cell that isn't picked yet, and picks it if it may; `changed` hears each change by a tap. */
  constructor(list: ListOf<GemMaterialCell>, tapped: (gem: Gem, pick: () => void) => void, changed: () => void) {
    this.list = list;
    list.renderHandler = (cell, index) => {
      cell.imgPicked.visible = this.indexes.has(index);
    };
    onCellTap(list, (index) => {
      const { array } = list;
      const toggle = () => {
        // a question may have been answered after the list has changed
        if (list.array !== array) return;
        if (!this.indexes.delete(index)) this.indexes.add(index);
        list.refresh();
        changed();
      };
      if (this.indexes.has(index)) toggle();
      else tapped(array[index]!, toggle);
    });
  }

  get picked(): Gem[] {
    return [...this.indexes].map((index) => this.list.array[index]!);
  }

  /** What is picked stays so for as long as the same gems are on offer. */
  offer(gems: readonly Gem[]): void {
    const { array } = this.list;
    const isThere = ({ tpl, data }: Gem, i: number) => tpl === array[i]?.tpl && data.onlyid === array[i].data.onlyid;
    if (gems.length === array.length && gems.every(isThere)) return;
    this.indexes.clear();
    this.list.array = gems;
    this.list.scrollTo(0);
  }

  /** Picks anew: those of which `wants` says so, asked in their order. */
  pickWhere(wants: (gem: Gem) => boolean): void {
    this.indexes.clear();
    this.list.array.forEach((gem, index) => {
      if (wants(gem)) this.indexes.add(index);
    });
    this.list.refresh();
  }
}
