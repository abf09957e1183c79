// What both sides know of the world boss.
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

export const WorldBossOper = { FIGHT: 0, CRAZY_FIGHT: 1 } as const;
export const WorldBossCode = { NO_TICKET: 1, FIGHTING: 2, NO_TEAM: 3, FAILED: 4 } as const;

/** The `subType` of its rows. */
export const WorldBossRows = { BOSS: 1, BRACKET: 2, EGG: 3 } as const;

const USUAL_BOSS = 2004;

type Rows = readonly Pick<ActivityDetailTpl, 'subType' | 'key1' | 'key2' | 'key4'>[];

const bracketsOf = (rows: Rows) => rows.filter(({ subType }) => subType === WorldBossRows.BRACKET);

export const monsterIn = (rows: Rows): number =>
  rows.find(({ subType, key1 }) => subType === WorldBossRows.BOSS && key1 === 1)?.key4 || USUAL_BOSS;

/** How many brackets a damage has reached: so many times the prize is given. */
export const multiplierOf = (rows: Rows, damage: number): number =>
  new Set(bracketsOf(rows).flatMap(({ key1 }) => (damage >= key1 ? key1 : []))).size;

/** How far a damage is on its way through its bracket, from 0 to 1. */
export function fillOf(rows: Rows, damage: number): number {
  const brackets = bracketsOf(rows);
  if (damage >= (brackets.at(-1)?.key1 ?? Infinity)) return 1;
  const bracket = brackets.find(({ key1, key2 }) => key1 <= damage && damage < key2);
  return bracket ? (damage - bracket.key1) / (bracket.key2 - bracket.key1) : 0;
}
