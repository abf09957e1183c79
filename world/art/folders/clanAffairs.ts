// The titles of a country in the guild war.
import type { Shelf } from '../drawing.ts';
import { put } from '../interface/compose.ts';
import { gilt, night, words } from '../interface/lettering.ts';
import { skin } from '../interface/skin.ts';

/** By their types: those of a capital, then those of a great city; in each the ruler first, and everybody last. */
const titles = ['国主', '掌印', '守灯将', '国民', '城主', '主簿', '巡夜长', '街坊'];
const plates = ['holder-own', 'holder-foe', 'holder-other', 'holder-free'];

const title = (name: string, i: number) => () =>
  skin(
    168,
    52,
    null,
    put(plates[i % plates.length], { w: 168, h: 52 }),
    words(name, { x: 84, y: 25, size: 28, fill: gilt(), edges: [[night, 5]] }),
  );

export default {
  'ui/guildPK': Object.fromEntries(titles.map((name, i) => [`img_fenghao${i + 1}`, title(name, i)])),
} satisfies Shelf;
