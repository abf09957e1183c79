/*
 * Gathers the heroes in the saved card data that aren't marked as shown and bring blessing
 * experience, and presents them with their total. Nothing opens when there are none.
 */
import { zhufu1UI } from '#ui/zhufu1UI';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { getTpl } from '../card/heroTables.ts';
import { genCard } from '../card/shownHeroes.ts';
import { TipsBase } from '../Others/TipsBase.ts';

/** The heroes that have brought the blessing experience since the player last looked. */
export class BlessTipPanel extends TipsBase<zhufu1UI, readonly Card[]> {
  constructor() {
    super(zhufu1UI, { standsAlone: true });
  }

  /** Each hero at each star is presented once. */
  presentNewHeroes(): void {
    // The empty array makes flatMap leave an entry out, so heroes without blessing experience are
    // neither presented nor reported below.
    const heroes = Object.values(CardTool.saveData).flatMap((seen) =>
      seen && !seen.show && getTpl(seen.cardid, true)?.blessExp ? genCard(seen.cardid, 0) : [],
    );
    if (!heroes.length) return;
    // Every hero is reported first, and the changes are submitted once after the loop rather than
    // hero by hero.
    for (const { CardID } of heroes) CardTool.checkChangeData(CardID, true);
    CardTool.summitData();
    this.open(heroes.sort((a, b) => b.Star - a.Star));
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, this.closeMe);
  }

  override renderInfo(): void {
    const { listCard, labTotal } = this.view;
    listCard.array = this._info;
    // Heroes worth 10, 20 and 30 show 60.
    labTotal.text = this._info.reduce((sum, { BaseTpl }) => sum + BaseTpl.blessExp, 0);
  }
}
