import { FateCmd, FateParam } from '#features/fate/FateCmd';
import { getFateTpl } from '#features/fate/fateRules';
import type { stItemForFate } from '#game/kyr/netconnection/command';
import { kept, need, type Player, parameter } from '../kit/index.ts';

export type HeldFate = stItemForFate;

/** Those that no hero wears. */
const bagOf = kept('fate', () => ({ fates: [] as HeldFate[], next: 1 }));

export const fatesInBag = (player: Player): readonly HeldFate[] => bagOf(player).fates;

export const roomOf = (player: Player): number => parameter(FateParam.CAPACITY) - fatesInBag(player).length;

export const tellFates = (player: Player): void => player.send(FateCmd.MSG_BAG_INFO, { infos: bagOf(player).fates });

/** With just the experience of its level. */
export function fateAt(baseId: number, onlyId: number, level = 1, starlv = 0): HeldFate {
  return { baseId, onlyId, level, starlv, expVal: getFateTpl(baseId, level)!.upExp, cellIndex: 0 };
}

export const newFate = (player: Player, baseId: number, level?: number, starlv?: number): HeldFate =>
  fateAt(baseId, bagOf(player).next++, level, starlv);

/** Whether there is room is the caller's to ask, and so is telling. */
export function putIntoBag(player: Player, fates: readonly HeldFate[]): void {
  bagOf(player).fates.push(...fates.map((fate) => ({ ...fate, cellIndex: 0 })));
}

export function takeOutOfBag(player: Player, fates: readonly HeldFate[]): void {
  const bag = bagOf(player);
  bag.fates = bag.fates.filter((fate) => !fates.includes(fate));
}

/** Those that a client names, none of them twice. */
export function needInBag(player: Player, ids: readonly number[], code: number): HeldFate[] {
  const found = fatesInBag(player).filter(({ onlyId }) => ids.includes(onlyId));
  need(found.length === ids.length, code);
  return found;
}
