/*
 * Shows one of the player's teams with its city, strength and heroes. The button takes him to that
 * city, whose id is read from the cell's data at the tap.
 */
import { CBClanTeamBoxUI } from '#ui/cells/CBClanTeamBoxUI';
import type { Card } from '../../../card/cardBase/Card.ts';
import { CBClanTeamDetailPanel } from './CBClanTeamDetailPanel.ts';

interface PlacedTeam {
  cityid: number;
  name: string;
  cp: number;
  cards: readonly Card[];
}

/** A team of the player's, in a city. */
export class CBClanTeamBox extends CBClanTeamBoxUI<PlacedTeam> {
  override onAwake(): void {
    this.btnOper.on('tap', this, () => CBClanTeamDetailPanel.getMe().goToCity(this.dataSource!.cityid));
  }

  protected override showData({ name, cp, cards }: PlacedTeam): void {
    this.cityName.text = name;
    this.boxCP.subCp = cp;
    this.cards.array = cards;
  }
}
