/*
 * Moves gems between a hero's sockets and the player's bag. Ordinary gems are bare ids in
 * `gemstones`, one for each socket, while awakened ones are whole records in `awakenstone`, one
 * for each position, and a position spans several sockets. When a gem is put on, the checks come
 * first, then the old gem goes back to the bag, and the new one is written last. `wear` and `shed`
 * report the hero through `changeHero`; whoever calls `setSocket`, `mountAwakened` or `strip` has
 * to see to that himself.
 */
import { toHero } from '#features/card/strength/Hero';
import { GemCode } from '#features/gem/GemCmd';
import {
  awakenedOn,
  firstSocketOf,
  fitsPosition,
  gemsOn,
  getEquipPos,
  isSocketOpen,
  isUnderCap,
  POSITIONS,
  socketRows,
  socketsOf,
  takesAwakened,
} from '#features/gem/socketRules';
import type { pbGemstoneChangeCardStone } from '#game/kyr/netconnection/command';
import { changeHero, type HeldHero, isInCrystal, needHero } from '../card/index.ts';
import { type Lot, lotsOf, need, type Player, type Zone } from '../kit/index.ts';
import { type Awakened, gems, needAwakened, putAwakened, shift, stockOf, takeAwakened } from './bag.ts';

/**
 * Marks a position without an awakened gem. It is spread into a new object wherever it is stored,
 * so that no two positions share one record.
 */
const NONE: Awakened = { onlyid: 0, stoneid: 0, exp: 0 };

/** A hero in the crystal wears what its plan says. */
export function needWearer(player: Player, id: number): HeldHero {
  const hero = needHero(player, id, GemCode.NO_HERO);
  need(!isInCrystal(player, hero), GemCode.IN_CRYSTAL);
  return hero;
}

export function setSocket(hero: HeldHero, socket: number, id: number): void {
  // The list is rebuilt with one entry for each socket row, and gaps become 0. With socket 2 and
  // id 7, a list of just 5 becomes 5, 0, 7 and then zeros. A socket beyond the rows changes
  // nothing.
  hero.gemstones = socketRows().map((_, each) => (each === socket ? id : (hero.gemstones[each] ?? 0)));
}

function setAwakened(hero: HeldHero, position: number, gem: Awakened): void {
  hero.awakenstone = POSITIONS.map((each) => (each === position ? gem : (hero.awakenstone[each] ?? { ...NONE })));
}

function emptySocket(player: Player, hero: HeldHero, socket: number): void {
  const id = hero.gemstones[socket];
  // Both 0 and an index past the end of the list mean that there is nothing to give back.
  if (!id) return;
  setSocket(hero, socket, 0);
  shift(player, id, 1);
}

function takeOffAwakened(player: Player, hero: HeldHero, position: number): void {
  // Read before the position is cleared, or there would be nothing left to put into the bag.
  const gem = awakenedOn(hero, position);
  if (!gem) return;
  setAwakened(hero, position, { ...NONE });
  putAwakened(player, gem);
}

/** Whatever the position held goes to the bag. */
export function mountAwakened(player: Player, hero: HeldHero, position: number, gem: Awakened): void {
  takeOffAwakened(player, hero, position);
  // An awakened gem takes up the whole position, so the ordinary gems in its sockets go back to
  // the bag too.
  for (const socket of socketsOf(position)) emptySocket(player, hero, socket);
  setAwakened(hero, position, gem);
}

/**
 * Here the request's stone id names one gem by its `onlyid`; for an ordinary gem it names a kind.
 */
function wearAwakened(player: Player, hero: HeldHero, position: number, onlyid: number): void {
  const gem = needAwakened(player, onlyid);
  need(position >= 0 && position < POSITIONS.length, GemCode.NO_SOCKET);
  need(takesAwakened(toHero(hero), position, player.zone.day), GemCode.SOCKET_CLOSED);
  need(fitsPosition(gems.row(gem.stoneid), position), GemCode.WRONG_SOCKET);
  // It leaves the bag before it is mounted, or the same gem would be in both places.
  takeAwakened(player, [onlyid]);
  mountAwakened(player, hero, position, gem);
}

/** An awakened gem gives way to one that goes into the first socket of its position. */
function wearOrdinary(player: Player, hero: HeldHero, socket: number, id: number): void {
  const gem = need(gems.get(id), GemCode.NO_SUCH_KIND);
  const position = getEquipPos(socket);
  // Checked before the old gem comes off, so swapping a gem for one of its own kind still takes a
  // spare in the bag.
  need(stockOf(player)(id), GemCode.NO_GEM);
  need(socketRows()[socket], GemCode.NO_SOCKET);
  need(isSocketOpen(toHero(hero), socket, player.zone.day), GemCode.SOCKET_CLOSED);
  need(fitsPosition(gem, position), GemCode.WRONG_SOCKET);
  need(!awakenedOn(hero, position) || socket === firstSocketOf(position), GemCode.HOLDS_AWAKENED);
  need(isUnderCap(hero, socket, gem), GemCode.TOO_MANY_ALIKE);
  // This call and the next do nothing where nothing is worn, so the same steps serve an empty
  // socket, a swap and the replacing of an awakened gem.
  takeOffAwakened(player, hero, position);
  emptySocket(player, hero, socket);
  shift(player, id, -1);
  setSocket(hero, socket, id);
}

export function wear(player: Player, { stoneId, cardonlyId, gemstonePos, isawaken }: pbGemstoneChangeCardStone): void {
  const hero = needWearer(player, cardonlyId);
  // A `stoneId` of 0 asks for taking off. `gemstonePos` counts positions for awakened gems and
  // sockets for ordinary ones.
  if (stoneId) (isawaken ? wearAwakened : wearOrdinary)(player, hero, gemstonePos, stoneId);
  else {
    // The helpers below pass over an empty place in silence, so without this the player would be
    // told of a change that never was.
    need(isawaken ? awakenedOn(hero, gemstonePos) : hero.gemstones[gemstonePos], GemCode.NO_GEM);
    (isawaken ? takeOffAwakened : emptySocket)(player, hero, gemstonePos);
  }
  changeHero(player, hero);
}

const asReturned = (ids: readonly number[]): Lot[] => lotsOf(ids.map((id) => ({ itemid: id, itemcount: 1 })));

/** The gems whose sockets would close if a hero were set back so, for the lists of what comes back. */
export function gemsShed(hero: HeldHero, after: Partial<HeldHero>, { day }: Zone): Lot[] {
  // A copy with `after` laid over it is judged, so nothing moves here. `shed` applies the same two
  // tests to the hero as he then is.
  const wearer = toHero({ ...hero, ...after });
  const awakened = POSITIONS.filter((position) => !takesAwakened(wearer, position, day));
  return asReturned([
    ...awakened.flatMap((position) => awakenedOn(hero, position)?.stoneid ?? []),
    ...hero.gemstones.filter((id, socket) => id && !isSocketOpen(wearer, socket, day)),
  ]);
}

/** Gives back what sits in sockets that a hero no longer has. */
export function shed(player: Player, hero: HeldHero): void {
  const [wearer, { day }] = [toHero(hero), player.zone];
  const count = gemsOn(hero).length;
  for (const position of POSITIONS) if (!takesAwakened(wearer, position, day)) takeOffAwakened(player, hero, position);
  // `setSocket` replaces the array during this loop. The iterator goes on over the old one, whose
  // indexes still fit.
  for (const socket of hero.gemstones.keys()) if (!isSocketOpen(wearer, socket, day)) emptySocket(player, hero, socket);
  if (gemsOn(hero).length < count) changeHero(player, hero);
}

/** Puts all of a hero's gems into the bag, and gives them as a screen of items wants them. */
export function strip(player: Player, hero: HeldHero): Lot[] {
  // Listed first, because the loops below empty what it reads.
  const worn = asReturned(gemsOn(hero).map(({ id }) => id));
  for (const position of POSITIONS) takeOffAwakened(player, hero, position);
  for (const socket of hero.gemstones.keys()) emptySocket(player, hero, socket);
  return worn;
}
