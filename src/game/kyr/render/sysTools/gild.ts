import type { Button } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';

/** The pictures of wide and of narrow buttons. */
const WIDE = { gold: 'sbtn_yellow01.png', blue: 'sbtn_blue01.png' };
export const NARROW: typeof WIDE = { gold: 'sbtn_yellow03.png', blue: 'sbtn_blue03.png' };
const WORDS = { onGold: '#201a16', onBlue: '#f4f4f4' };

/** For a button that changes its meaning: it is gold for the likely step, and blue for any other. */
export function gild(button: Button, isLikely: boolean, { gold, blue } = WIDE): void {
  button.skin = getFullResUrl('uiACBase', isLikely ? gold : blue);
  button.title.color = isLikely ? WORDS.onGold : WORDS.onBlue;
}
