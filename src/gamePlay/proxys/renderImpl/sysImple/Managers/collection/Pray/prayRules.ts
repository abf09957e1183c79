// Which lattices can be used, which of them is running, and how long a prayer takes.

import type { stMuseumQiYuanBox } from '#game/kyr/netconnection/generated/messages';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { PrayLatticeTpl } from './PrayLatticeTpl.ts';
import { PrayTpl } from './PrayTpl.ts';

TplBase.registerTpl('mydb_CangpinQiyuan_tbl', PrayLatticeTpl);
TplBase.registerTpl('mydb_Gongpin_tbl', PrayTpl);

const WHOLE = 10_000;
const levels = TplTable.getTbl<PrayLatticeTpl>('mydb_CangpinQiyuan_tbl');

export const prayLevelRow = (level: number): PrayLatticeTpl | undefined => levels.peek(level);

/** The lowest quality first. */
export const allTributes = (): PrayTpl[] =>
  TplTable.getTbl<PrayTpl>('mydb_Gongpin_tbl').all.toSorted((a, b) => a.quality - b.quality);

/** From which level a lattice can be used; never, if no level has that many. */
export const levelOfLattice = (boxID: number): number =>
  levels.all.find(({ pos }) => pos > boxID)?.lev ?? Number.POSITIVE_INFINITY;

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
