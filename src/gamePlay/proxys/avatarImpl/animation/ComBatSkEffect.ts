import { battleClock } from '#engine';
import { SkEffect } from './SkEffect.ts';

/** An effect that follows the speed of battles, and stands still while they do. */
export class ComBatSkEffect extends SkEffect {
  constructor() {
    super();
    this.clock = battleClock;
  }
}
