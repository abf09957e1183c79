// The sacred beasts on their page, each under the number of its model.
import { BEASTS, compose, monster } from '../figures/monster.mjs';
import { skin } from '../interface/skin.mjs';

const FIRST = 5201;
const standing = (kind) => () => skin(640, 470, null, `<g transform="translate(320 432) scale(1.08)">`, compose(monster({ kind })), '</g>');

export default { 'ui/shengshou': Object.fromEntries(BEASTS.map((kind, i) => [FIRST + i, standing(kind)])) };
