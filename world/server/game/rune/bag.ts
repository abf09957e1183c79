/*
 * Holds the runes that a player isn't wearing and tells the client of each change. Runes are
 * looked up by `onlyid`, and come and go through `putIn` and `takeOut`.
 */
import { RuneCmd } from '#features/rune/RuneCmd';
import type { pbAmulet } from '#game/kyr/netconnection/command';
import { kept, need, type Player } from '../kit/index.ts';
import { roll, runeKinds } from './rolls.ts';

const PLACES = 300;

/** Those that no hero wears; and by quality, the recasts since the last that was lucky by their number. */
export const bagOf = kept('rune', () => ({ runes: [] as pbAmulet[], next: 1, casts: {} as Record<number, number> }));

export const hasPlacesFor = (player: Player, count: number): boolean => bagOf(player).runes.length + count <= PLACES;

/**
 * Uses up a number for good, but doesn't put the rune into the bag.
 */
export const newRune = (player: Player, baseid: number): pbAmulet => ({
  onlyid: bagOf(player).next++,
  pos: 0,
  baseid,
  dattrs: [roll(runeKinds.row(baseid), player.chance)],
});

export const inBag = (player: Player, id: number) => bagOf(player).runes.find(({ onlyid }) => onlyid === id);

export const needInBag = (player: Player, ids: readonly number[], code: number): pbAmulet[] =>
  ids.map((id) => need(inBag(player, id), code));

/**
 * Keeps copies with `pos` cleared, not the objects passed in. Room isn't checked here, so ask
 * `hasPlacesFor` first.
 */
export function putIn(player: Player, runes: readonly pbAmulet[]): void {
  if (!runes.length) return;
  const changed = runes.map((rune) => ({ ...rune, pos: 0 }));
  bagOf(player).runes.push(...changed);
  player.send(RuneCmd.CHANGE_BAG, { changed, isadd: true });
}

export function takeOut(player: Player, changed: pbAmulet[]): void {
  const bag = bagOf(player);
  // Compares objects, not ids: pass those that `needInBag` returned, as a copy would stay in the
  // bag.
  bag.runes = bag.runes.filter((rune) => !changed.includes(rune));
  player.send(RuneCmd.CHANGE_BAG, { changed, isadd: false });
}
