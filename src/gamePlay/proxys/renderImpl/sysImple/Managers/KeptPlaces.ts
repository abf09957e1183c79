import { type ScrollBar, stage, type View } from '#engine';
import { barsIn } from './tabsAndBars.ts';

interface Place {
  bar: ScrollBar;
  value: number;
}

const selfPlaced = new WeakSet<ScrollBar>();

/** Leaves a list alone that follows what is added at its end: it may have grown while the player was away. */
export function placesItself(bar: ScrollBar): void {
  selfPlaced.add(bar);
}

/** How far down the player is in the lists of a view. */
export const placesIn = (view: View): Place[] =>
  barsIn(view).flatMap((bar) => (selfPlaced.has(bar) ? [] : { bar, value: bar.value }));

/** Keeps lists where the player has them while they are filled anew. */
export class KeptPlaces {
  private places: Place[] = [];

  /** The next drawing leaves the lists there; those that are filled later follow, unless the player is quicker. */
  stayAt(places: Place[]): void {
    this.places = places;
    stage.once('press', this, this.forget);
  }

  forget(): void {
    this.places = [];
  }

  /** They have been drawn. Those that are still empty are scrolled the next time. */
  drawn(): void {
    for (const { bar, value } of this.places) bar.value = value;
    this.places = this.places.filter(({ bar, value }) => value > 0 && bar.max === 0);
  }
}
