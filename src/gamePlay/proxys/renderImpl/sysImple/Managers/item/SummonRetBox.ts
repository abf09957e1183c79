import { SummonRetBoxUI } from '#ui/cells/SummonRetBoxUI';
import type { Card } from '../card/cardBase/Card.ts';
import { land } from './ItemGetBox.ts';

/** With `enable` a tap opens him; with `aniPlay` he hasn't been shown yet. */
type ObtainedHero = Card & { enable?: boolean; aniPlay?: boolean };

/** A hero who has just come. */
export class SummonRetBox extends SummonRetBoxUI<ObtainedHero> {
  protected override showData(hero: ObtainedHero): void {
    this.grid.dataSource = hero;
    this.grid.mouseEnabled = Boolean(hero.enable);
    if (!hero.aniPlay) return;
    hero.aniPlay = false;
    land(this.grid);
  }
}
