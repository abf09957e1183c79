import { copyFileSync, mkdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { writeAtlas } from './art/atlas.ts';
import { drawAll, type Picture } from './art/studio.ts';
import type { PackStep } from './step.ts';

/** Draws every picture of the world: small ones of the interface onto an atlas a folder, all others as files of their own. */
export const step: PackStep = {
  name: 'art',
  inputs: ['world/art', 'world/tables', 'tools/pack/art'],

  async run(pack) {
    const cache = join(pack.cache, 'art');
    const drawn = await drawAll(pack.root, cache);
    const folders = new Map<string, Picture[]>();
    for (const picture of drawn) {
      if (picture.file) {
        const file = join(pack.res, picture.address);
        mkdirSync(dirname(file), { recursive: true });
        copyFileSync(picture.file, file);
      }
      const [, folder] = picture.address.match(/^ui\/([^/]+)\//) ?? [];
      if (folder) folders.set(folder, [...(folders.get(folder) ?? []), picture]);
    }
    for (const [folder, members] of folders) {
      const weight = await writeAtlas(join(pack.res, `res/atlas/ui/${folder}.json`), members, cache);
      pack.log(`art: atlas ${folder}, ${members.length} pictures, ${Math.round(weight / 1000)} kB`);
    }
  },
};
