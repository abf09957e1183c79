import { Filter, type Sprite } from '#engine';

const plain = (red: number, green: number) => [
  new Filter([0, 0, 0, 0, red, 0, 0, 0, 0, green, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0]),
];
const YELLOW = plain(255, 255);
const RED = plain(255, 0);

/** Up to here somebody is about to fall. */
export const LAST_HP = 0.3;

/** Turns a bar yellow and then red as the hit points run out. */
export function setHpFilter(bar: Sprite, ratio: number): void {
  bar.filters = ratio >= 0.6 ? null : ratio > LAST_HP ? YELLOW : RED;
}
