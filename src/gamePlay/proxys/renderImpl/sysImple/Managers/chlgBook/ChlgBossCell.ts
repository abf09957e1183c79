/*
 * Draws one boss as a card, with marks for passed and chosen. A tap calls `choose` of the entry
 * held at that moment, so a cell that gets another entry needs no new handler.
 */
import { ChlgBossCellUI } from '#ui/cells/ChlgBossCellUI';
import { getNewCard } from '../card/shownHeroes.ts';

interface BossEntry {
  monster: number;
  isPassed: boolean;
  isChosen: boolean;
  choose(): void;
}

/** A boss of the chosen group. */
export class ChlgBossCell extends ChlgBossCellUI<BossEntry> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.choose());
  }

  protected override showData({ monster, isPassed, isChosen }: BossEntry): void {
    this.card.dataSource = getNewCard(monster, true);
    this.state.visible = isPassed;
    this.imgChosen.visible = isChosen;
  }
}
