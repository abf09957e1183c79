import { battleClock } from '#engine';
import { DollUnit } from './DollUnit.ts';

/** A layer of somebody who fights: it follows the speed of the battle. */
export class CombatDollUnit extends DollUnit {
  constructor() {
    super();
    this.clock = battleClock;
  }
}
