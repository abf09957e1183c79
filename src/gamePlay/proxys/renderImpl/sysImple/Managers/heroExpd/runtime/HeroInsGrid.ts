import type { ProgressBar } from '#engine';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../../card/bagQueries.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

/** A hero with the hit points that its `ext` has left. One that has none of that is unhurt. */
export class HeroInsGrid extends CardGrid {
  protected override showData(card?: Card | null): void {
    const { hpnow = 1, hpMax = 1, hireOnlyId = 0 } = card?.ext ?? {};
    const bar = this.getChild<ProgressBar>('progHP');
    this.showCard(card);
    this.mark('tip', false);
    this.mark('team', false);
    this.mark('imgHired', Boolean(hireOnlyId));
    if (bar) bar.value = hpMax ? Math.min(1, hpnow / hpMax) : 0;
    this.gray = hpnow === 0;
  }

  protected override onMouseClick(card: Card): void {
    const own = !card.ext?.hireOnlyId && getCard(card.OnlyID);
    if (own) SysRef.cardMain.openCard(own);
  }
}
