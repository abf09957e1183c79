/*
 * Fills the box of one contender from plain data: the face goes to the head's own data source, and
 * the division id becomes a picture path through `iconOf`.
 */
import { SummitPlayerBoxUI } from '#ui/cells/SummitPlayerBoxUI';
import type { Face } from '../arena/runtime/ArenaHead.ts';
import { iconOf } from './summitView.ts';

export interface Contender {
  face: Face;
  name: string;
  division: number;
  divisionScore: number;
}

/** One of the two in a match. */
export class SummitPlayerBox extends SummitPlayerBoxUI<Contender> {
  protected override showData({ face, name, division, divisionScore }: Contender): void {
    this.boxHead.dataSource = face;
    this.labName.text = name;
    this.imgDivision.skin = iconOf(division);
    this.labScore.text = divisionScore;
  }
}
