// The heroes that a player has in the contest, with their locks and their action points.

import { DragonVeinCode as Code, DragonVeinCmd, MineParam } from '#features/dragonVein/DragonVeinCmd';
import { demandOf } from '#features/dragonVein/mineRules';
import type { DragonVeinTpl } from '#features/dragonVein/tpl/DragonVeinTpl';
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { type HeldHero, heroesOf, heroKinds, heroStars, needHeroes } from '../card/index.ts';
import { Counter, DAILY, need, type Player, parameter } from '../kit/index.ts';
import { heldBy } from './holdings.ts';
import { buffs } from './tables.ts';

/** So many of the best are copied: the rest is fodder. */
const COPIED = 60;

const spent = new Counter('dragonVein.actions', DAILY);
/** What a client has been told: its heroes as a text, and how each stands. */
const told = new WeakMap<Player, { records: string; states: string[] }>();

const lockedOf = (player: Player): number[] =>
  heldBy(player).flatMap(({ lineUp, buffs: brought }) => [
    ...(lineUp?.places.map(({ id }) => id) ?? []),
    ...brought.flatMap(({ lockhero }) => lockhero),
  ]);

const starOf = ({ cardid }: HeldHero) => heroStars.row(cardid).star;

export const forgetTold = (player: Player): boolean => told.delete(player);

/** Tells what has changed. A client gets its first list only once it has `come` to the mines. */
export function tellHeroes(player: Player, come = false): void {
  const before = told.get(player);
  if (!before && !come) return;
  const locked = lockedOf(player);
  const cards = [...heroesOf(player)]
    .sort((a, b) => b.lev - a.lev || starOf(b) - starOf(a))
    .filter(({ cardonlyid }, place) => place < COPIED || locked.includes(cardonlyid))
    .map((info) => ({ info, lock: locked.includes(info.cardonlyid), resVal: spent.of(player, info.cardonlyid) }));
  const records = JSON.stringify(cards.map(({ info }) => info));
  const states = cards.map(({ lock, resVal }) => `${lock} ${resVal}`);
  const changed = cards.filter((_, i) => states[i] !== before?.states[i]);
  told.set(player, { records, states });
  if (records !== before?.records) player.send(DragonVeinCmd.RET_MY_COPY_HEROS, { cards });
  else if (changed.length) player.send(DragonVeinCmd.RET_LOCK_HEROS, { cards: changed });
}

/** Each is there once, guards no mine, and has the points for this one. */
export function needFit(player: Player, ids: readonly number[], { heroAction }: DragonVeinTpl): void {
  const locked = lockedOf(player);
  const left = (id: number) => parameter(MineParam.ACTION_POINTS) - spent.of(player, id);
  need(new Set(ids).size === ids.length, Code.FORMATION_ERR);
  need(
    ids.every((id) => !locked.includes(id) && left(id) >= heroAction),
    Code.HERO_UNFIT,
  );
}

export function spendActions(player: Player, ids: readonly number[], { heroAction }: DragonVeinTpl): void {
  for (const id of ids) spent.add(player, heroAction, id);
}

/** It is a buff of this `DragonVeinBuffType`, and its heroes are what it asks for. */
export function needBuff(player: Player, type: number, { buffId, lockhero }: stDragonVeinBuff): void {
  const row = need(buffs.get(buffId));
  need(row.buffType === type);
  const demand = demandOf(row);
  need(lockhero.length <= demand.most && demand.levelWith(lockhero.length), Code.FORMATION_NUM);
  for (const { cardid } of needHeroes(player, lockhero, Code.FORMATION_ERR)) {
    const { job, tx } = heroKinds.row(heroStars.row(cardid).sign);
    need(demand.admits(job, tx), demand.byRarity ? Code.ASSIST_QUA : Code.ASSIST_JOB);
  }
}
