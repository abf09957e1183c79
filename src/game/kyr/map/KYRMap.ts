/*
 * Updates the generators first and the particles after them, both by the time of the engine's
 * clock.
 */
import { clock } from '#engine';
import { Leader } from '#vesk/framework/Leader';
import { Particle } from './Particle.ts';
import { ParticleGener } from './ParticleGener.ts';

/** Leads what flies about on maps. */
export class KYRMap extends Leader {
  override update(): void {
    ParticleGener.updateInstances(clock.now);
    Particle.updateInstances(clock.now);
  }
}
