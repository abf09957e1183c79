/*
 * Puts one hero into the cell's grid and labels, and reads `dataSource` only when tapped, so the
 * button opens the hero the cell holds by then.
 */
import { HExpdTavernCellUI } from '#ui/cells/HExpdTavernCellUI';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';

/** A hero that waits to be hired. */
export class HExpdTavernCell extends HExpdTavernCellUI<Card> {
  override onAwake(): void {
    this.btnObs.on('tap', this, () => SysRef.cardObServeMain.openCard(this.dataSource!));
  }

  protected override showData(hero: Card): void {
    this.boxGrid.dataSource = hero;
    this.labName.text = hero.Name;
    this.labCP.text = hero.Cp;
  }
}
