import { CardGrid } from './CardGrid.ts';

/** A hero's portrait that leaves taps to whatever holds it. */
export class FlatCardGrid extends CardGrid {
  protected override listenToTaps(): void {}
}
