import { isOpenAt, type Standing } from '#features/funcOpen/conditions';
import { FuncOpenTpl } from '#features/funcOpen/tpl/FuncOpenTpl';
import type { Player } from '../Player.ts';
import { FAILED, need } from './refusals.ts';
import { table } from './tables.ts';

export const functions = table(FuncOpenTpl);

/** How far somebody can have come: what opens functions, and what only events ask for. */
export type Reached = Standing | 'advancedDraws';

/** How far a player has come in one respect, as the feature says that counts it; 0 while there is none. */
export const standingOf = (player: Player, what: Reached): number =>
  player.game.features
    .having('standing')
    .find(({ standing }) => standing[what])
    ?.standing[what]?.(player) ?? 0;

/** By the client's own rule. A function without a row is always open. */
export function isOpen(player: Player, funcId: number): boolean {
  const row = functions.get(funcId);
  return !row || isOpenAt(row, (what) => standingOf(player, what));
}

export function needOpen(player: Player, funcId: number, code = FAILED): void {
  need(isOpen(player, funcId), code);
}
