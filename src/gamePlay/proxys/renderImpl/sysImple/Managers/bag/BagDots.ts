import type { Id } from '#game/kyr/netconnection/Id';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { BagTab } from './bagTabs.ts';

function tabOf(item: Item): number | undefined {
  if (ItemKind.isEquip(item)) return BagTab.EQUIP;
  if (ItemKind.isProp(item)) return BagTab.PROP;
  if (ItemKind.isCardFragment(item)) return BagTab.FRAGMENT;
  return ItemKind.isGloryFragment(item) ? BagTab.SPECIAL : undefined;
}

/** Knows what the player has seen in the bag, so that only news light its tabs. */
export class BagDots {
  /** What was ready at the last look. */
  private known = new Set<Id>();
  /** The tabs that were shown since their last news. */
  private readonly visited = new Set<number>();
  /** The tabs that had news while they were the selected one: they keep quiet until tomorrow, or the next level. */
  private readonly quiet = new Set<number>();

  visit(tab: number): void {
    this.visited.add(tab);
  }

  wake(): void {
    this.quiet.clear();
  }

  /** The tabs that are lit, when these items are ready. */
  look(ready: readonly Item[], selected?: number): Set<number> {
    const lit = new Set<number>();
    for (const item of ready) {
      const tab = tabOf(item);
      if (tab === undefined) continue;
      lit.add(tab);
      if (!this.known.has(item.i64Id!)) this.visited.delete(tab);
    }
    this.known = new Set(ready.map(({ i64Id }) => i64Id!));
    // equipment goes on asking to be worn
    for (const tab of this.visited) if (tab !== BagTab.EQUIP) lit.delete(tab);
    if (selected !== undefined && lit.has(selected)) this.quiet.add(selected);
    for (const tab of this.quiet) lit.delete(tab);
    return lit;
  }
}
