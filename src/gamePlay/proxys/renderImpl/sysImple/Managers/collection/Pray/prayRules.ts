// Which lattices can be used, which of them is running, and how long a prayer takes.

import type { stMuseumQiYuanBox } from '#game/kyr/netconnection/generated/messages';
import { PrayLatticeTpl } from './PrayLatticeTpl.ts';
import { PrayTpl } from './PrayTpl.ts';

const WHOLE = 10_000;

export const prayLevelRow = (level: number): PrayLatticeTpl | undefined => PrayLatticeTpl.peek(level);

/** The lowest quality first. */
export const allTributes = (): PrayTpl[] => PrayTpl.all.toSorted((a, b) => a.quality - b.quality);

/** From which level a lattice can be used; never, if no level has that many. */
export const levelOfLattice = (boxID: number): number =>
  PrayLatticeTpl.all.find(({ pos }) => pos > boxID)?.lev ?? Number.POSITIVE_INFINITY;

export const prayerSeconds = ({ time }: PrayTpl, level: number): number =>
  Math.round(time * (1 - (prayLevelRow(level)?.time ?? 0) / WHOLE));

export const canRaisePrayer = (level: number, stars: number): boolean =>
  stars >= (prayLevelRow(level + 1)?.needStar ?? Number.POSITIVE_INFINITY);

export interface Lattice extends stMuseumQiYuanBox {
  state: 'locked' | 'idle' | 'running' | 'waiting' | 'done';
}

/** Prayers are said one after the other: the one that ends next is running. */
export function latticesAt(boxes: readonly stMuseumQiYuanBox[], level: number, now: number): Lattice[] {
  const next = Math.min(...boxes.map(({ endTime }) => endTime).filter((end) => end > now));
  const stateOf = ({ boxID, endTime }: stMuseumQiYuanBox): Lattice['state'] => {
    if (!endTime) return levelOfLattice(boxID) <= level ? 'idle' : 'locked';
    if (endTime <= now) return 'done';
    return endTime === next ? 'running' : 'waiting';
  };
  return boxes.map((box) => ({ ...box, state: stateOf(box) }));
}
