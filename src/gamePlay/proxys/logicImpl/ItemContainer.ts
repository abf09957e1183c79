import type { Id } from '#game/kyr/netconnection/Id';
import type { Item } from './Item.ts';

/** Items by a number that they share. */
class Shelves {
  private readonly shelves = new Map<number, Map<Id, Item>>();

  of(key: number): Iterable<Item> {
    return this.shelves.get(key)?.values() ?? [];
  }

  put(key: number, id: Id, item: Item): void {
    const shelf = this.shelves.get(key);
    if (shelf) shelf.set(id, item);
    else this.shelves.set(key, new Map([[id, item]]));
  }

  take(key: number, id: Id): void {
    const shelf = this.shelves.get(key);
    if (shelf?.delete(id) && !shelf.size) this.shelves.delete(key);
  }
}

/**
 * Items that the player has. Counting or finding one never goes through all of them, however many there are: cost labels
 * and red dots may ask as often as they like.
 */
export class ItemContainer {
  /** How many cells are open. */
  maxGrid = 0;
  private readonly held = new Map<Id, Item>();
  private readonly byBase = new Shelves();
  private readonly byType = new Shelves();
  private readonly counts = new Map<number, number>();

  get items(): ReadonlyMap<Id, Item> {
    return this.held;
  }

  get usedGrid(): number {
    return this.held.size;
  }

  get leftGrid(): number {
    return Math.max(0, this.maxGrid - this.usedGrid);
  }

  getItemCountByBaseId(id: number): number {
    return this.counts.get(id) ?? 0;
  }

  /** A new list for whoever asks, to be sorted at will. */
  getItemsByBaseId(id: number): Item[] {
    return [...this.byBase.of(id)];
  }

  getItemByBaseId(id: number): Item | undefined {
    for (const item of this.byBase.of(id)) return item;
    return undefined;
  }

  getItemsByType(type: number): Item[] {
    return [...this.byType.of(type)];
  }

  /** Takes in an item whose rows have been read. Gives back the one with the same id, whose place it takes. */
  updateRef(item: Item): Item | undefined {
    const id = item.i64Id!;
    const former = this.held.get(id);
    // a new map entry would move it to the end, and lists shall stay in their order
    if (former && former.dwBaseId !== item.dwBaseId) this.unlist(former);
    else if (former) this.count(former, -1);
    this.held.set(id, item);
    this.byBase.put(item.dwBaseId, id, item);
    this.byType.put(item.baseInfo!.type, id, item);
    this.count(item, 1);
    return former;
  }

  /** Takes an item out, and gives it back if it was there. */
  delRef(id: Id): Item | undefined {
    const item = this.held.get(id);
    if (!item) return undefined;
    this.held.delete(id);
    this.unlist(item);
    return item;
  }

  private unlist(item: Item): void {
    this.byBase.take(item.dwBaseId, item.i64Id!);
    this.byType.take(item.baseInfo!.type, item.i64Id!);
    this.count(item, -1);
  }

  private count({ dwBaseId, dwCount = 0 }: Item, sign: 1 | -1): void {
    const count = this.getItemCountByBaseId(dwBaseId) + sign * dwCount;
    if (count) this.counts.set(dwBaseId, count);
    else this.counts.delete(dwBaseId);
  }
}
