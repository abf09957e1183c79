import { clock, ease, type List, Script, tween } from '#engine';

const MS = 300;
const GAP = 60;
/** From how far, in cells. */
const WAY = 1.5;

/** Lets the cells of a list slide into their places, one after the other. Where those are, the list says in every frame. */
export abstract class ListSlide extends Script {
  declare owner: List;
  /** The entries that were in sight when it began, and how long ago that was. */
  private readonly slide = { first: 0, count: 0, ms: 0 };

  /** Along which axis it comes, and from which end. */
  protected abstract readonly axis: 'x' | 'y';
  protected abstract readonly from: 1 | -1;

  override onAwake(): void {
    this.owner.on('fill', this, this.refilled);
  }

  override onEnable(): void {
    this.exe();
  }

  /** Does it again, for a list that was filled anew. */
  exe(): void {
    const { owner, slide } = this;
    Object.assign(slide, { first: owner.startIndex, count: owner.inSight, ms: 0 });
    tween(slide, { ms: this.length }, this.length, { replace: true, onStep: () => this.shift() });
    // those that have yet to be made will be there before it is their turn
    owner.eachCell(() => this.shift());
  }

  private get length(): number {
    return MS + GAP * (this.slide.count - 1);
  }

  /** Filling puts the cells in their places, where they are not to be seen yet. */
  private refilled(): void {
    if (this.slide.count && this.slide.ms < this.length) clock.later(this, this.shift);
  }

  private shift(): void {
    const { owner, axis, slide } = this;
    owner.placeCells();
    for (let n = 0; n < slide.count; n++) {
      const cell = owner.findCell(slide.first + n);
      const share = Math.max(0, (slide.ms - GAP * n) / MS);
      if (!cell || share >= 1) continue;
      const away = WAY * (1 - ease.backOut(share));
      cell[axis] += this.from * away * (axis === 'x' ? cell.width : cell.height);
      if (away > 0.1) cell.slid();
    }
  }
}
