import { ComBatSkEffect } from './ComBatSkEffect.ts';

/** An effect of a battle that is too large or slow for single poses. */
export class ComBatSkRtEffect extends ComBatSkEffect {
  override mode: 'cached' | 'live' = 'live';
}
