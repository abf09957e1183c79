import { readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { plain } from '../../world/art/pictures.ts';
import { writeAtlas } from './art/atlas.ts';
import { writeFont } from './art/letters.ts';
import { drawAll, type Picture } from './art/studio.ts';
import type { PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

/** The folders of the resource server that hold nothing but pictures. */
const OWN = ['ui', 'icon', 'map', 'bitmapFont', 'res/atlas'];

/** Removes pictures that nobody draws any more. */
function clear(root: string, since: number): void {
  for (const folder of OWN) {
    for (const entry of readdirSync(join(root, folder), { recursive: true, withFileTypes: true })) {
      const file = join(entry.parentPath, entry.name);
      if (entry.isFile() && statSync(file).mtimeMs < since) rmSync(file);
    }
  }
}

/**
 * Draws every picture of the world: small ones of the interface onto an atlas a folder, the signs of bitmap fonts onto a
 * page a font, all others as files of their own.
 */
export const step: PackStep = {
  name: 'art',
  inputs: ['world/art', 'world/tables', 'tools/pack/art'],

  async run(pack) {
    const cache = join(pack.cache, 'art');
    const start = Date.now() - 1000; // the clock of files is a little coarser
    const folders = new Map<string, Picture[]>(plain.map((name) => [`ui/${name}`, []]));
    for (const picture of await drawAll(pack.root, cache)) {
      const folder = dirname(picture.address);
      folders.set(folder, [...(folders.get(folder) ?? []), picture]);
    }
    for (const [folder, pictures] of folders) {
      for (const { address, file } of pictures) {
        if (file) writeWhole(join(pack.res, address), readFileSync(join(cache, file)));
      }
      if (folder.startsWith('bitmapFont/')) await writeFont(join(pack.res, `${folder}.fnt`), pictures, cache);
      if (!folder.startsWith('ui/')) continue;
      const weight = await writeAtlas(join(pack.res, `res/atlas/${folder}.json`), pictures, cache);
      if (weight > 100_000) pack.log(`art: ${folder} weighs ${Math.round(weight / 1000)} kB`);
    }
    clear(pack.res, start);
  },
};
