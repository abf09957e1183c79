import { CardGrid } from './CardGrid.ts';

/** A hero's portrait that leaves taps to whatever holds it. It has no dot, since nothing here leads to what he waits for. */
export class FlatCardGrid extends CardGrid {
  protected override listenToTaps(): void {}

  protected override mark(name: string, visible: boolean): void {
    super.mark(name, visible && name !== 'tip');
  }
}
