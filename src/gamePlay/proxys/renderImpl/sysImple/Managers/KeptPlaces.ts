import { type ScrollBar, stage, type View } from '#engine';
import { barsIn } from './tabsAndBars.ts';

interface Place {
  bar: ScrollBar;
  value: number;
}

/** How far down the player is in the lists of a view. */
export const placesIn = (view: View): Place[] => barsIn(view).map((bar) => ({ bar, value: bar.value }));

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
