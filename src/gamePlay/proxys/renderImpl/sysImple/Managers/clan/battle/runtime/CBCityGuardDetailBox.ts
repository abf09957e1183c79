import { Box, type Label, type List } from '#engine';
import type { CPBox } from '../../../rolePortrait/CPBox.ts';
import type { TeamRow } from '../city/cityTeams.ts';

/** A team in a row, of whichever width its layout has. */
export class CBCityGuardDetailBox extends Box {
  protected override showData({ name, cp, cards }: TeamRow): void {
    const boxCP = this.getChild('boxCP') as CPBox;
    (this.getChild('name') as Label).text = name;
    (this.getChild('cards') as List).array = cards;
    boxCP.cp = cp;
    boxCP.visible = cp !== 0;
  }
}
