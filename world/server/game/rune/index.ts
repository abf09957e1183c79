/*
 * Puts runes on heroes, takes them off again and hooks the rune bag into the game. A rune is
 * either in the bag or in a hero's `amulets` with its socket in `pos`, so a move takes it out of
 * one and puts it into the other. Which sockets are open isn't stored but worked out from the
 * hero, so a hero who is set back has to shed what no longer fits. Requests run their checks
 * before they change anything, and the code of a failed check comes back through `refused`.
 */
import { toHero } from '#features/card/strength/Hero';
import { openSlots, SlotSystem, slotRows } from '#features/fate/heroSlots';
import { DropCode, RuneCmd, WearCode } from '#features/rune/RuneCmd';
import type { pbAmulet, pbTakeoffAmulet, pbWearAmulet } from '#game/kyr/netconnection/command';
import { changeHero, type HeldHero, heroesOf, isInCrystal, needHero, TEAM_SIZE } from '../card/index.ts';
import { Coin, did, FAILED, type Feature, give, type Lot, need, type Player } from '../kit/index.ts';
import { bagOf, hasPlacesFor, needInBag, newRune, putIn, takeOut } from './bag.ts';
import { roll, runeKinds } from './rolls.ts';
import { compose, exchange, melt, recast, refine } from './working.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    woreRune: Plain;
  }
}

/** From this level on residents have runes, and a better kind with every so many more. */
const Residents = { FROM: 60, LEVELS_A_KIND: 15 } as const;
const Veterans = {
  WORN: 150005,
  BAG: '150001_6|150002_5|150003_4|150004_3|150005_3|150006_1|150007_2|150008_1|300012_120|300013_3',
  POINTS: 1240,
} as const;

/**
 * The `gid` of an open slot is the same number that a worn rune has as its `pos`, so the two can
 * be compared directly.
 */
const openSocketsOf = (hero: HeldHero): number[] => openSlots(SlotSystem.RUNE, toHero(hero)).map(({ gid }) => gid);

const asReturned = ({ baseid }: pbAmulet): Lot => ({ itemid: baseid, itemcount: 1 });

/** The runes whose sockets would close if a hero were set back so, for the lists of what comes back. */
export function runesShed(hero: HeldHero, after: Partial<HeldHero>): Lot[] {
  // The changes are laid over a copy, so this is only a forecast: the hero keeps his runes until
  // `strip` is called.
  const open = openSocketsOf({ ...hero, ...after });
  return hero.amulets.filter(({ pos }) => !open.includes(pos)).map(asReturned);
}

/** Into the bag, whether or not there is room; the hero isn't told of. */
function strip(player: Player, hero: HeldHero, goes: (rune: pbAmulet) => boolean = () => true): pbAmulet[] {
  const gone = hero.amulets.filter(goes);
  // Runes are told apart as objects here, so `gone` has to hold the hero's own runes and not
  // copies of them.
  hero.amulets = hero.amulets.filter((rune) => !gone.includes(rune));
  putIn(player, gone);
  return gone;
}

function wear(player: Player, { amuletonlyid, cardonlyid, pos }: pbWearAmulet): void {
  const [rune] = needInBag(player, [amuletonlyid], WearCode.NO_SUCH_RUNE);
  const hero = needHero(player, cardonlyid, WearCode.NO_SUCH_HERO);
  const socket = need(slotRows(SlotSystem.RUNE)[pos], WearCode.NO_SUCH_SOCKET);
  need(!isInCrystal(player, hero), WearCode.FAILED);
  // A socket is shut for want of level or of stars. If the level is reached, only the stars can be
  // missing, so the second code needs no check of its own.
  need(openSocketsOf(hero).includes(pos), hero.lev < socket.lev ? WearCode.LEVEL : WearCode.STAR);
  // The new rune leaves the bag before the old one goes in. An exchange so needs no more places
  // than before, which is why room isn't checked here.
  takeOut(player, [rune!]);
  strip(player, hero, (worn) => worn.pos === pos);
  // `hero.amulets` has to be read after `strip`, or the old rune would be worn again beside the
  // new one in the same socket.
  changeHero(player, hero, { amulets: [...hero.amulets, { ...rune!, pos }] });
  did(player, 'woreRune');
  player.send(RuneCmd.RET_WEAR, { thecode: WearCode.DONE, amuletonlyid });
}

function takeOff(player: Player, { amuletonlyid, cardonlyid }: pbTakeoffAmulet): void {
  const hero = needHero(player, cardonlyid, DropCode.NO_SUCH_HERO);
  const isIt = ({ onlyid }: pbAmulet) => onlyid === amuletonlyid;
  need(!isInCrystal(player, hero), DropCode.FAILED);
  need(hero.amulets.some(isIt), DropCode.NO_SUCH_RUNE);
  // `strip` puts runes in without looking for room, so a full bag has to be refused before it.
  need(hasPlacesFor(player, 1), DropCode.BAG_FULL);
  strip(player, hero, isIt);
  changeHero(player, hero);
  player.send(RuneCmd.RET_DROP, { thecode: DropCode.DONE });
}

/** Runes: no two are alike, so they have a bag of their own. */
export const rune: Feature = {
  after: ['bag', 'card'],
  enter(player) {
    const { runes, casts } = bagOf(player);
    const modifyNumbers = Object.entries(casts).map(([quality, itemcount]) => ({ itemid: Number(quality), itemcount }));
    player.send(RuneCmd.MSG_BAG, { amulets: runes, modifyNumbers });
  },

  requests: {
    [RuneCmd.REQ_WEAR]: wear,
    [RuneCmd.REQ_DROP]: takeOff,
    [RuneCmd.REQ_FREE]: exchange,
    [RuneCmd.REQ_COM]: compose,
    [RuneCmd.REQ_REFINE]: refine,
    [RuneCmd.REQ_MELT]: melt,
    [RuneCmd.REQ_CAST]: recast,
  },
  // Each request is refused in the message that also answers it when it succeeds. Only the general
  // `FAILED` goes out under the request's own command.
  refused(player, thecode, cmd) {
    if (thecode === FAILED) player.result(cmd, thecode);
    else if (cmd === RuneCmd.REQ_WEAR) player.send(RuneCmd.RET_WEAR, { thecode });
    else if (cmd === RuneCmd.REQ_DROP) player.send(RuneCmd.RET_DROP, { thecode });
    else player.result(cmd === RuneCmd.REQ_COM ? RuneCmd.RET_COM : RuneCmd.RET_OPER, thecode);
  },

  keeper: {
    bag: '符文背包',
    keeps: (id) => runeKinds.get(id) !== undefined,
    // Runes don't stack: two of one kind and three of another need five places.
    fits: (player, lots) =>
      hasPlacesFor(
        player,
        lots.reduce((sum, { itemcount }) => sum + itemcount, 0),
      ),
    add: (player, id, count) =>
      putIn(
        player,
        Array.from({ length: count }, () => newRune(player, id)),
      ),
  },
  deeds: {
    // `strip` has already moved the runes themselves, with all they have rolled. The list gets
    // only their kinds, one entry for each rune.
    heroReborn(player, { hero, returns }) {
      returns.items.push(...strip(player, hero).map(asReturned));
    },
    lostHeroes(player, { heroes }) {
      for (const hero of heroes) strip(player, hero);
    },
    // Runs after the hero has changed, as it asks for the sockets that are open now. He is told of
    // only if a rune really fell out.
    heroWeakened(player, { hero }) {
      const open = openSocketsOf(hero);
      if (strip(player, hero, ({ pos }) => !open.includes(pos)).length) changeHero(player, hero);
    },
  },

  outfit(hero, { level }, chance) {
    if (level < Residents.FROM) return;
    // Levels 60 to 74 give the first kind and 75 to 89 the second. Past the end of the table the
    // last kind stays in use.
    const kind = runeKinds.all[Math.floor((level - Residents.FROM) / Residents.LEVELS_A_KIND)] ?? runeKinds.all.at(-1)!;
    // These ids differ only within one hero; another resident's runes have the same ones.
    hero.amulets = openSocketsOf(hero).map((pos) => ({
      onlyid: pos + 1,
      pos,
      baseid: kind.id,
      dattrs: [roll(kind, chance)],
    }));
  },
  /** All who could be top heroes of the crystal have two. */
  veteran(player) {
    for (const hero of heroesOf(player).slice(0, 2 * TEAM_SIZE))
      hero.amulets = openSocketsOf(hero).map((pos) => ({ ...newRune(player, Veterans.WORN), pos }));
    give(player, [Veterans.BAG, [Coin.RUNE_POINT, Veterans.POINTS]]);
  },
};
