import type { Point } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';

/** How far a thumb rolls as it taps, in units of the stage. Only then does it scroll or drag. */
export const SLACK = 20;
/** How steeply `ease.expoOut` begins: what turns a speed into a distance. */
const STEEPNESS = 10 * Math.LN2;
/** How fast a finger lets go is told by the way that it has gone for so long at least, in ms. */
const LATELY = 30;

interface Place extends Readonly<Point> {
  /** When the finger was there, on the frame clock. */
  time: number;
}

/** The way of a finger that does more than tap. It begins where a thumb has rolled so far: what it moves doesn't leap after it. */
export class Swipe {
  private readonly from: Place;
  /** Where it was lately, up to now. */
  private readonly places: Place[];

  constructor(pressed: Place, now: Place) {
    const [x, y] = [now.x - pressed.x, now.y - pressed.y];
    const share = SLACK / Math.hypot(x, y);
    // the finger may have rested until just now
    const time = Math.max(pressed.time, now.time - LATELY);
    this.from = { x: pressed.x + x * share, y: pressed.y + y * share, time };
    this.places = [this.from, now];
  }

  goTo(place: Place): void {
    const { places } = this;
    places.push(place);
    while (places[1]!.time <= place.time - LATELY) places.shift();
  }

  /** It is lifted where it was last. */
  end(time: number): void {
    this.goTo({ ...this.places.at(-1)!, time });
  }

  /** How far it has gone, as a node measures. */
  wayIn(node: Sprite): Point {
    return between(node, this.from, this.places.at(-1)!);
  }

  /** How far what it has moved still glides there, by `ease.expoOut` within `ms`. */
  glideIn(node: Sprite, ms: number): Point {
    const [before, now] = [this.places[0]!, this.places.at(-1)!];
    const time = now.time - before.time;
    const times = time > 0 ? ms / STEEPNESS / time : 0;
    const { x, y } = between(node, before, now);
    return { x: x * times, y: y * times };
  }
}

function between(node: Sprite, from: Point, to: Point): Point {
  const [start, end] = [node.toLocal(from), node.toLocal(to)];
  return { x: end.x - start.x, y: end.y - start.y };
}
