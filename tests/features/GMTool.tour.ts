import type { Hint } from '../../tools/tour/hints.ts';

// a wish with whatever he has typed would take the veteran's level, and with it most of the game
export default { avoid: { chuanjiabao: ['exe'] } } satisfies Hint;
