import type { Hint } from '../../tools/tour/hints.ts';

// a wish with whatever he has typed would take the veteran's level, and with it most of the game
// and a finger on the list may come down on its only link
export default { avoid: { chuanjiabao: ['exe', 'pCmdList', 'htmlContent'] } } satisfies Hint;
