import type { FuncOpenTpl } from './tpl/FuncOpenTpl.ts';

/** How far a row wants the player to have come, in each respect. 0 asks for nothing. */
export const ASKED = {
  level: (row) => row.dwOpenLevel,
  /** The day of the server's life; the table counts those that have to be over. */
  day: (row) => row.daysOpen && row.daysOpen + 1,
  worldLev: (row) => row.worldLev,
  maxStar: (row) => row.maxStar,
  vip: (row) => row.reqVip,
  stage: (row) => row.reqStage,
  power: (row) => row.reqCP,
  topFloor: (row) => row.pracTowerFloor,
  crystalLev: (row) => row.crystalLev,
} satisfies Record<string, (row: FuncOpenTpl) => number>;

export type Standing = keyof typeof ASKED;

const STANDINGS = Object.keys(ASKED) as Standing[];

export function fallsShort(row: FuncOpenTpl, what: Standing, reached: (what: Standing) => number): boolean {
  const asked = ASKED[what](row);
  return asked > 0 && asked > reached(what);
}

/** Whether a function is open to somebody. The world asks this, too. */
export function isOpenAt(row: FuncOpenTpl, reached: (what: Standing) => number): boolean {
  return !row.openSoon && !STANDINGS.some((what) => fallsShort(row, what, reached));
}
