import type { Id } from '#game/kyr/netconnection/Id';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';

/** A badge or a godhood, complete as an item. */
export interface Piece extends Item {
  onlyId: number;
  baseId: number;
  expVal: Id;
}

/** What the server has said of the badges, or the godhoods, that no hero wears. */
export class LooseBag<Thing extends Piece> {
  readonly byId = new Map<number, Thing>();
  private sorted?: readonly Thing[];
  /** What it holds is from before a lost line, and may have been used up since. */
  private outdated = false;

  /** The lowest id first. */
  get all(): readonly Thing[] {
    this.sorted ??= [...this.byId.values()].sort((a, b) => a.onlyId - b.onlyId);
    return this.sorted;
  }

  expectWhole(): void {
    this.outdated = true;
  }

  /** Gives whether any has come or gone. The first whole list after a login replaces what there was. */
  merge(things: readonly Thing[], isWhole: boolean): boolean {
    const replaces = isWhole && this.outdated;
    if (replaces) this.byId.clear();
    if (isWhole) this.outdated = false;
    const had = this.byId.size;
    for (const thing of things) this.byId.set(thing.onlyId, thing);
    this.sorted = undefined;
    return replaces || this.byId.size > had;
  }

  /** Gives whether it held any of them. */
  remove(onlyIds: readonly number[]): boolean {
    this.sorted = undefined;
    return onlyIds.filter((id) => this.byId.delete(id)).length > 0;
  }

  /** As the bag's window shows them: each by itself, and then a stack of each material, made by `plain` of its first. */
  stacked(isMaterial: (thing: Thing) => boolean, plain: (first: Thing) => Thing): Thing[] {
    const stacks: Record<number, Thing> = {};
    for (const thing of this.all.filter(isMaterial)) {
      const stack = stacks[thing.baseId];
      if (stack) stack.dwCount!++;
      else stacks[thing.baseId] = plain(thing);
    }
    return [...this.all.filter((thing) => !isMaterial(thing)), ...Object.values(stacks)];
  }
}
