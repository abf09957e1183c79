export interface Place {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface Shelf {
  y: number;
  height: number;
  taken: number;
  /** The free stretches, from left to right. */
  gaps: { x: number; width: number }[];
}

/** Texts of one size differ by a few pixels in height; rounded up they share their shelves. */
const STEP = 8;

/**
 * Gives out rectangles of a page and takes them back. They stand side by side on shelves, as lines of text have few
 * heights; a shelf that becomes empty joins its empty neighbours.
 */
export class Shelves {
  private readonly width: number;
  private readonly shelves: Shelf[];

  constructor(width: number, height: number) {
    this.width = width;
    this.shelves = [this.shelf(0, height)];
  }

  get empty(): boolean {
    return this.shelves.every((shelf) => !shelf.taken);
  }

  take(width: number, height: number): Place | null {
    const high = Math.ceil(height / STEP) * STEP;
    let best: Shelf | undefined;
    for (const shelf of this.shelves) {
      if (shelf.height < high || (best && costOf(shelf, high) >= costOf(best, high))) continue;
      if (shelf.gaps.some((gap) => gap.width >= width)) best = shelf;
    }
    if (!best) return null;
    if (!best.taken && best.height > high) {
      this.shelves.splice(this.shelves.indexOf(best) + 1, 0, this.shelf(best.y + high, best.height - high));
      best.height = high;
    }
    const gap = best.gaps.find((one) => one.width >= width)!;
    const place = { x: gap.x, y: best.y, width, height };
    gap.x += width;
    gap.width -= width;
    best.taken++;
    return place;
  }

  free({ x, y, width }: Place): void {
    const index = this.shelves.findIndex((shelf) => shelf.y === y);
    const shelf = this.shelves[index]!;
    if (--shelf.taken === 0) {
      this.join(index);
      return;
    }
    const after = shelf.gaps.findIndex((gap) => gap.x >= x);
    shelf.gaps.splice(after < 0 ? shelf.gaps.length : after, 0, { x, width });
    shelf.gaps = shelf.gaps.reduce<Shelf['gaps']>((joined, gap) => {
      const last = joined.at(-1);
      if (last && last.x + last.width === gap.x) last.width += gap.width;
      else if (gap.width) joined.push(gap);
      return joined;
    }, []);
  }

  private join(index: number): void {
    let first = index;
    let end = index + 1;
    if (first > 0 && !this.shelves[first - 1]!.taken) first--;
    if (end < this.shelves.length && !this.shelves[end]!.taken) end++;
    const joined = this.shelves.slice(first, end);
    const height = joined.reduce((sum, shelf) => sum + shelf.height, 0);
    this.shelves.splice(first, end - first, this.shelf(joined[0]!.y, height));
  }

  private shelf(y: number, height: number): Shelf {
    return { y, height, taken: 0, gaps: [{ x: 0, width: this.width }] };
  }
}

/** What a shelf wastes: height above the text, or, where it is still empty, the start of a new shelf. */
function costOf(shelf: Shelf, height: number): number {
  return shelf.taken ? shelf.height - height : height / 2;
}
