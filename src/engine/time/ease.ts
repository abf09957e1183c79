import { Easing } from '@tweenjs/tween.js';

/** What share of the way is done after a share of the time; both go from 0 to 1, though the way may overshoot. */
export type Ease = (share: number) => number;

const families = {
  quad: Easing.Quadratic,
  cubic: Easing.Cubic,
  quart: Easing.Quartic,
  quint: Easing.Quintic,
  sine: Easing.Sinusoidal,
  expo: Easing.Exponential,
  circ: Easing.Circular,
  elastic: Easing.Elastic,
  back: Easing.Back,
  bounce: Easing.Bounce,
};

type Name = 'linear' | `${keyof typeof families}${'In' | 'Out' | 'InOut'}`;

/** `linear`, and `quad`, `cubic`, `quart`, `quint`, `sine`, `expo`, `circ`, `elastic`, `back` and `bounce` with In, Out and InOut. */
export const ease = Object.fromEntries([
  ['linear', Easing.Linear.None],
  ...Object.entries(families).flatMap(([name, family]) =>
    (['In', 'Out', 'InOut'] as const).map((end) => [name + end, family[end]]),
  ),
]) as Record<Name, Ease>;
