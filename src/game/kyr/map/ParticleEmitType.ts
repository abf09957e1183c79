/** Where particles begin. */
export const ParticleEmitType = {
  /** At the generator's own point. */
  POINT: 0,
  /** Anywhere in its rectangle. */
  CUSTOM: 2,
  /** Anywhere on its picture, where that isn't empty. */
  CUSTOM_VISIBLE: 3,
} as const;
export type ParticleEmitType = (typeof ParticleEmitType)[keyof typeof ParticleEmitType];
