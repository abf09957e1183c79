// Every picture of the game by the address under which the client asks for it, each drawn when it is first needed:
//
//   (await picturesOf('baseUI'))['ui/baseUI/window.png']()     { svg, width, height, slice }

import { readdirSync } from 'node:fs';
import type { Recipe, Shelf } from './drawing.ts';

/** These come first, so that no core is left alone with them at the end. */
const slowest = ['start', 'lands', 'home', 'heroes', 'dungeons', 'guild', 'people', 'battle', 'baseUI', 'letters'];

/** The files in folders/ that name the pictures. */
const files = readdirSync(`${import.meta.dirname}/folders`).filter((file) => file.endsWith('.ts'));
export const shelves = [...new Set([...slowest, ...files.sort().map((file) => file.slice(0, -3))])];

/** Features whose screens are built of the kit alone: their atlases are asked for like all others, and are empty. */
export const plain = ['shop', 'taofa', 'xunbao', 'yingxiongwangzuo'];

/** The recipes of a file in folders/ by their addresses; a name without an ending is a PNG. A file of parts has none. */
export async function picturesOf(shelf: string): Promise<Record<string, Recipe>> {
  const { default: folders = {} }: { default?: Shelf } = await import(`./folders/${shelf}.ts`);
  return Object.fromEntries(
    Object.entries(folders).flatMap(([folder, recipes]) =>
      Object.entries(recipes).map(([name, draw]) => [
        `${folder}/${/\.(png|jpg)$/.test(name) ? name : `${name}.png`}`,
        draw,
      ]),
    ),
  );
}
