import { SkEffect } from './SkEffect.ts';

/** An effect so large or slow that one would see its single poses. */
export class SkRtEff extends SkEffect {
  override mode: 'cached' | 'live' = 'live';
}
