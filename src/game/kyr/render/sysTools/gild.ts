import type { Button } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';

const GOLD = { skin: 'button-gold.png', color: '#201a16' };
const BLUE = { skin: 'button-blue.png', color: '#f4f4f4' };

/** For a button that changes its meaning: it is gold for the likely step, and blue for any other. */
export function gild(button: Button, isLikely: boolean): void {
  const { skin, color } = isLikely ? GOLD : BLUE;
  button.skin = getFullResUrl('uiACBase', skin);
  button.dressTitle({ color });
}
