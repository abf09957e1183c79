import { CardLibraGrid } from '../../card/libra/CardLibraGrid.ts';

/** A hero to choose from: a tap only selects it. */
export class HeroPointCardBox extends CardLibraGrid {
  protected override listenToTaps(): void {}
}
