import { cpSync, existsSync, readdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { writeSounds } from '../../world/art/sounds/sounds.ts';
import { stateOf } from './art/sources.ts';
import type { PackStep } from './step.ts';

/** Composes the music and the noises. They share their instruments, so all are made anew when one of them changes. */
export const step: PackStep = {
  name: 'sounds',
  inputs: ['world/art/sounds'],

  async run(pack) {
    const kept = join(pack.cache, 'sounds', stateOf(join(pack.root, 'world/art/sounds')));
    if (!existsSync(kept)) {
      rmSync(`${kept}.part`, { recursive: true, force: true });
      await writeSounds(`${kept}.part`);
      renameSync(`${kept}.part`, kept);
    }
    const place = join(pack.res, 'sound');
    cpSync(kept, place, { recursive: true });
    const files = readdirSync(kept);
    for (const old of readdirSync(place)) if (!files.includes(old)) rmSync(join(place, old));
    const weight = files.reduce((sum, file) => sum + statSync(join(kept, file)).size, 0);
    pack.log(`sounds: ${files.length}, ${(weight / 1e6).toFixed(1)} MB`);
  },
};
