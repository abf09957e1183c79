import { existsSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { plain } from '../../world/art/pictures.ts';
import { writeAtlas } from './art/atlas.ts';
import { writeFont } from './art/letters.ts';
import { drawAll, type Picture } from './art/studio.ts';
import type { Pack, PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

/** The folders of the resource server that hold nothing but pictures. */
const OWN = ['ui', 'icon', 'map', 'bitmapFont', 'res/atlas'];

/**
 * What is seen long after the rest of its folder, or by few, stays off its atlas: the first story has to wait for that, and
 * the city.
 */
const APART = [/^ui\/common\/(?!img_kcwz)/, /^ui\/zhujieperson\/city-\w+-off\./];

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
    const folders = new Map<string, Promise<Picture>[]>(plain.map((name) => [`ui/${name}`, []]));
    for (const [address, drawn] of await drawAll(pack.root, cache)) {
      const written = drawn.then((picture) => {
        if (picture.file) writeWhole(join(pack.res, address), readFileSync(join(cache, picture.file)));
        return picture;
      });
      pack.making.add(address, written);
      const folder = dirname(address);
      folders.set(folder, [...(folders.get(folder) ?? []), written]);
    }
    const sheets = [...folders].flatMap(([folder, pictures]) => {
      if (!/^(ui|bitmapFont)\//.test(folder)) return [];
      const file = folder.startsWith('ui/') ? `res/atlas/${folder}.json` : `${folder}.fnt`;
      const written = writeSheet(pack, file, pictures);
      pack.making.add(file, written);
      return written;
    });
    const all = [...[...folders.values()].flat(), ...sheets];
    return [...all, Promise.all(all).then(() => clear(pack.res, start))];
  },
};

/** Writes what comes together: an atlas, or a font. One that lacks a picture keeps the state that it had. */
async function writeSheet({ res, cache, log }: Pack, file: string, coming: Promise<Picture>[]): Promise<void> {
  const drawn = await Promise.allSettled(coming);
  const pictures = drawn.flatMap((one) => {
    if (one.status === 'rejected') return [];
    const { value } = one;
    return APART.some((seldom) => seldom.test(value.address)) ? [{ ...value, pixels: undefined }] : [value];
  });
  if (pictures.length < coming.length && existsSync(join(res, file))) return;
  const write = file.endsWith('.fnt') ? writeFont : writeAtlas;
  const weight = await write(join(res, file), pictures, join(cache, 'art'));
  if (weight > 100_000) log(`art: ${file} weighs ${Math.round(weight / 1000)} kB`);
}
