import type { FateEntry } from './FateEntry.ts';
import { expOf, type Fate, getFateTpl, isEdible, nextLevelOf } from './fateRules.ts';

/** The quick choices: everything, what is only food, and then a quality each. */
export const Quick = { ALL: 0, FOOD: 1 } as const;
export const QUA: readonly number[] = [-2, -1, 1, 2, 3, 4];

/** What a fate is about to devour, out of all that it could. */
export class Meal {
  readonly menu: readonly FateEntry[];
  /** In the order in which they were chosen. */
  readonly chosen: Set<FateEntry>;

  constructor(
    readonly target: Fate,
    bag: readonly FateEntry[],
    chosen: ReadonlySet<FateEntry> = new Set(),
  ) {
    this.menu = bag
      .filter(({ data, item }) => data.onlyId !== target.onlyId && isEdible(data, item.quality))
      .sort(
        (a, b) =>
          b.tpl.isExpProp - a.tpl.isExpProp ||
          b.item.quality - a.item.quality ||
          b.data.level - a.data.level ||
          b.data.baseId - a.data.baseId,
      );
    const ids = [...chosen].map(({ data }) => data.onlyId);
    this.chosen = new Set(this.menu.filter(({ data }) => ids.includes(data.onlyId)));
  }

  get exp(): number {
    return [...this.chosen].reduce((sum, { data }) => sum + expOf(data), 0);
  }

  /** The level that it promises. One that would only just be reached isn't promised. */
  get level(): number {
    const { baseId, expVal } = this.target;
    const exp = expVal + this.exp;
    let { level } = this.target;
    while (exp > (getFateTpl(baseId, level + 1)?.upExp ?? exp)) level++;
    return level;
  }

  toggle(entry: FateEntry): void {
    if (!this.chosen.delete(entry)) this.chosen.add(entry);
  }

  selectByType(quick: number, on: boolean): void {
    for (const entry of this.dishesOf(quick)) this.chosen[on ? 'add' : 'delete'](entry);
  }

  /** Of one sort only as many as it takes to pass the next level, the plain ones first. */
  private dishesOf(quick: number): readonly FateEntry[] {
    if (quick === Quick.ALL) return this.menu;
    const sort = this.menu
      .filter(({ tpl, item }) => (quick === Quick.FOOD ? tpl.isExpProp : item.quality === QUA[quick]))
      .sort((a, b) => a.data.level - b.data.level);
    let room = (nextLevelOf(this.target)?.upExp ?? 0) - this.target.expVal;
    return sort.filter(({ data }, i) => {
      const isNeeded = i === 0 || room >= 0;
      room -= expOf(data);
      return isNeeded;
    });
  }
}
