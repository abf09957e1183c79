/*
 * Draws one side of a finished duel, and supplies the shape that such sides share. A side carries
 * its own outcome, so whoever fills two of them must give them opposite values of `won`.
 */
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { DuelSideUI } from '#ui/cells/DuelSideUI';
import { verdictOf } from '../../video/briefings.ts';
import type { Face } from './ArenaHead.ts';
import { myFace } from './ArenaHead.ts';

/** One of the two who have fought. */
export interface Duellist {
  face: Face;
  name: string;
  level: number;
  won: boolean;
}

/**
 * Takes the player's name and level at the time of the call; later changes don't reach the result.
 */
export const meAs = (won: boolean): Duellist => ({
  face: myFace(),
  name: MyLogicData.name,
  level: MyLogicData.getLevel(),
  won,
});

export class DuelSide extends DuelSideUI<Duellist> {
  protected override showData({ face, name, level, won }: Duellist): void {
    this.boxHead.dataSource = face;
    this.labName.text = name;
    this.labLev.text = level;
    this.imgState.skin = verdictOf(won);
  }
}
