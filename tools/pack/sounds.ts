import { existsSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { compose, names } from '../../world/art/sounds/sounds.ts';
import { stateOf } from './art/sources.ts';
import type { PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

/** Composes the music and the noises. They share their instruments, so all are made anew when one of them changes. */
export const step: PackStep = {
  name: 'sounds',
  inputs: ['world/art/sounds'],

  async run({ root, res, cache, making }) {
    const kept = join(cache, 'sounds', stateOf(join(root, 'world/art/sounds')));
    const place = join(res, 'sound');
    const files = names.map((name) => `${name}.mp3`);
    for (const old of existsSync(place) ? readdirSync(place) : []) {
      if (!files.includes(old)) rmSync(join(place, old));
    }
    const bring = async (file: string) => {
      if (!existsSync(join(kept, file))) writeWhole(join(kept, file), await compose({ address: `sound/${file}` }));
      writeWhole(join(place, file), readFileSync(join(kept, file)));
    };
    return files.map((file) => {
      const made = bring(file);
      making.add(`sound/${file}`, made);
      return made;
    });
  },
};
