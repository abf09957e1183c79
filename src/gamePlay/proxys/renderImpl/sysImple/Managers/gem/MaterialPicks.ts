import type { ListOf } from '#engine';
import type { Gem } from './Gem.ts';
import type { GemMaterialCell } from './runtime/GemMaterialCell.ts';
import { onCellTap } from './runtime/onCellTap.ts';

const isSame = (a: Gem, b: Gem) => a.tpl === b.tpl && a.data.onlyid === b.data.onlyid;

/** What is left of some gems when others are taken away, each once. */
function without(gems: readonly Gem[], taken: readonly Gem[]): Gem[] {
  const left = [...gems];
  for (const gem of taken) {
    const at = left.findIndex((one) => isSame(one, gem));
    if (at >= 0) left.splice(at, 1);
  }
  return left;
}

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

  /** What is picked stays so. Of equal copies those are gone that were picked first. */
  offer(gems: readonly Gem[]): void {
    const { picked } = this;
    const gone = without(this.list.array, gems);
    const left = without(picked, gone);
    if (!gone.length && gems.length === this.list.array.length) return;
    this.indexes.clear();
    for (const gem of left) this.indexes.add(gems.findIndex((one, i) => isSame(one, gem) && !this.indexes.has(i)));
    this.list.array = gems;
    if (!left.length) this.list.scrollTo(0);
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
