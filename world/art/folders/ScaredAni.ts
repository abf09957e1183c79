// The sacred beasts on their page, each under the number of its model.
import type { Shelf } from '../drawing.ts';
import { BEASTS, compose, monster } from '../figures/monster.ts';
import { skin } from '../interface/skin.ts';

const FIRST = 5201;
const standing = (kind: string) => () =>
  skin(640, 470, null, `<g transform="translate(320 432) scale(1.08)">`, compose(monster({ kind })), '</g>');

export default {
  'ui/shengshou': Object.fromEntries(BEASTS.map((kind, i) => [FIRST + i, standing(kind)])),
} satisfies Shelf;
