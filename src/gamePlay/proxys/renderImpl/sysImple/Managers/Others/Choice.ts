/** So many out of a list, in the order in which they were chosen. */
export class Choice {
  ids: readonly number[];

  constructor(
    readonly needed: number,
    ids: readonly number[] = [],
  ) {
    this.ids = ids;
  }

  get isFull(): boolean {
    return this.ids.length >= this.needed;
  }

  /** "2/3" */
  get count(): string {
    return `${this.ids.length}/${this.needed}`;
  }

  has(id: number): boolean {
    return this.ids.includes(id);
  }

  /** Gives false if there was no room for it. */
  toggle(id: number): boolean {
    if (this.has(id)) this.ids = this.ids.filter((one) => one !== id);
    else if (this.isFull) return false;
    else this.ids = [...this.ids, id];
    return true;
  }

  /** Whether `fill` would add any of these. */
  canFill(candidates: readonly number[]): boolean {
    return !this.isFull && candidates.some((id) => !this.has(id));
  }

  /** Adds the first of these until there are enough. */
  fill(candidates: readonly number[]): void {
    this.ids = [...new Set([...this.ids, ...candidates])].slice(0, this.needed);
  }

  /** Forgets what is no longer on offer. */
  keep(candidates: readonly number[]): void {
    this.ids = this.ids.filter((id) => candidates.includes(id));
  }

  /**
   * The choice when the bag or the step has changed: the same while the step takes as many and all of them are there, and else
   * the first of these. Of what a step before has cost and done, either may be told first.
   */
  renewed(needed: number, candidates: readonly number[]): Choice {
    const stays = needed === this.needed && this.isFull && this.ids.every((id) => candidates.includes(id));
    return new Choice(needed, stays ? this.ids : candidates.slice(0, needed));
  }
}
