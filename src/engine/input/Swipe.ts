import type { Point } from '../display/Rect.ts';

/** How fast a finger lets go is told by the way that it has gone for so long at least, in ms. */
const LATELY = 30;

interface Place extends Readonly<Point> {
  /** When the finger was there, on the frame clock. */
  time: number;
}

/** The way of a finger, from where it has gone further than a thumb rolls as it taps. */
export class Swipe {
  readonly from: Place;
  private readonly places: Place[];

  constructor(from: Place) {
    this.from = from;
    this.places = [from];
  }

  goTo(place: Place): void {
    this.places.push(place);
  }

  /** It is lifted where it was last. */
  end(time: number): void {
    this.places.push({ ...this.places.at(-1)!, time });
  }

  /** Where the finger would be `ms` later if it didn't stop. */
  ahead(ms: number): Point {
    const { places } = this;
    const { x, y, time } = places.at(-1)!;
    const before = places.findLast((one) => one.time <= time - LATELY) ?? this.from;
    const times = time > before.time ? ms / (time - before.time) : 0;
    return { x: x + (x - before.x) * times, y: y + (y - before.y) * times };
  }
}
