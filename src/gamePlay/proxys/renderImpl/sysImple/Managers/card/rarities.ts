// How rare a kind of hero is, and the pictures that say so.
import { getFullResUrl } from '#game/resource/loader/ResType';

export const Rarity = {
  TX_N: 0,
  TX_R: 1,
  TX_SR: 2,
  TX_SSR: 3,
  TX_SSR_STAR: 4,
  TX_SSR_PLUS: 5,
  TX_SSR_COLOR: 6,
} as const;

const MARKS = ['n', 'r', 'sr', 'ssr', 'ssr1', 'ssr+', 'ssrc'];

export function getTxMarkRes(rarity: number, button = false, fullPath = true): string {
  const name = `${button ? 'sbtn' : 'img'}_${MARKS[rarity] ?? 'ssr+'}.png`;
  return fullPath ? getFullResUrl('uiACBase', name) : name;
}
