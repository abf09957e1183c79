/*
 * Joins the gems to the player's requests, to what happens to his heroes and to the outfits of
 * residents and veterans. A request first finds the gem it names, then runs one step of growth or
 * wearing, and only when that has passed without a refusal does `done` report success. Refusals
 * are answered by `refused` with their code. Heroes that are reborn, weakened or lost have their
 * gems dealt with through the deeds.
 */
import { toHero } from '#features/card/strength/Hero';
import { AwakenOper, GemCmd, GemCode, GemOper } from '#features/gem/GemCmd';
import { isSocketOpen } from '#features/gem/socketRules';
import { bestHeroesOf, changeHero, type HeldHero } from '../card/index.ts';
import { type Feature, FunID, type Goods, give, need, needOpen, type Player } from '../kit/index.ts';
import { gems, keeper, tellBag } from './bag.ts';
import { awaken, awakenedAt, feed, ordinaryAt, reset, starUp, upgrade, upgradeAll } from './growth.ts';
import { shed, strip, wear } from './sockets.ts';

declare module '../kit/deeds.ts' {
  // Makes the two names known to `did`, which the growth steps call with them.
  interface Deeds {
    mergedGems: Plain;
    awakenedGem: Plain;
  }
}

/** The lines that suit each socket, by the id below their first level. */
const LINES = [140100, 140100, 140700, 140200, 140200, 140800, 140300, 140300, 140800, 140400, 140400, 140700];
const [DUST, CORE, SHOVEL] = [300010, 300011, 320125];
/** Residents begin to wear gems at this level, and have them a level higher every so many. */
const RESIDENTS = { from: 50, every: 20, most: 8 };

/** All that merging, stars and awakening make. */
export const madeGems = (): Goods =>
  gems.all.flatMap(({ upId, starId, awkID }) => [upId, starId, awkID].flatMap((id): Goods[] => (id ? [[id, 1]] : [])));

/**
 * Only writes the sockets. For a player's hero, `changeHero` must follow.
 */
function fill(hero: HeldHero, day: number, levelIn: (socket: number) => number): void {
  const wearer = toHero(hero);
  hero.gemstones = LINES.map((line, socket) => {
    const level = isSocketOpen(wearer, socket, day) ? levelIn(socket) : 0;
    return level && line + level;
  });
}

const done = (player: Player, operation: number) => player.result(GemCmd.RESULT, GemCode.DONE, { parm1: operation });

export const gem: Feature = {
  after: ['card', 'item'],
  keeper,
  // Called without kinds, so the whole bag is told.
  enter: (player) => tellBag(player),

  requests: {
    [GemCmd.REQ_UP](player, address) {
      upgrade(player, ordinaryAt(player, address));
      done(player, GemOper.UP);
    },
    [GemCmd.REQ_ALL_UP](player, { stoneIDs }) {
      upgradeAll(player, stoneIDs);
      done(player, GemOper.ALL_UP);
    },
    [GemCmd.REQ_WEAR](player, wish) {
      needOpen(player, FunID.GEM, GemCode.SOCKET_CLOSED);
      wear(player, wish);
      done(player, GemOper.WEAR);
    },
    [GemCmd.REQ_STAR](player, address) {
      starUp(player, ordinaryAt(player, address));
      done(player, GemOper.STAR);
    },
    [GemCmd.REQ_RESET](player, address) {
      reset(player, ordinaryAt(player, address));
      done(player, GemOper.RESET);
    },
    [GemCmd.REQ_AWK_OPER](player, wish) {
      // Each entry pairs the operation to report with the work to do. The work is wrapped in
      // functions, because looking up a gem can already refuse, and only the chosen operation may
      // do so.
      const operations: Record<number, [result: number, run: () => void]> = {
        [AwakenOper.Awaken]: [GemOper.AWAKEN, () => awaken(player, wish)],
        [AwakenOper.AwakenUpLv]: [GemOper.FEED, () => feed(player, wish)],
        [AwakenOper.AwakenUpStar]: [GemOper.AWAKENED_STAR, () => starUp(player, awakenedAt(player, wish))],
        [AwakenOper.AwakenReset]: [GemOper.AWAKENED_RESET, () => reset(player, awakenedAt(player, wish))],
      };
      // An operation that is not in the table is refused here, before anything runs.
      const [result, run] = need(operations[wish.operate]);
      run();
      done(player, result);
    },
  },
  refused: (player, code) => player.result(GemCmd.RESULT, code),

  deeds: {
    // What comes off the hero is added to the list of returns that the deed carries.
    heroReborn: (player, { hero, returns }) => void returns.items.push(...strip(player, hero)),
    heroWeakened: (player, { hero }) => shed(player, hero),
    lostHeroes(player, { heroes }) {
      for (const hero of heroes) strip(player, hero);
    },
  },

  outfit(hero, { level }, chance) {
    if (level < RESIDENTS.from) return;
    // Level 50 gives 1, level 95 gives 1 + floor(45 / 20) = 3, and from level 190 on it stays at
    // 8.
    const best = Math.min(RESIDENTS.most, 1 + Math.floor((level - RESIDENTS.from) / RESIDENTS.every));
    // With an endless day, no socket stays shut for want of days. Each open one draws its own
    // level, the best or one below; at a best of 1 that may be 0, which leaves it empty.
    fill(hero, Number.POSITIVE_INFINITY, () => chance.between(best - 1, best));
  },

  /** His best hero has sockets left to fill, and the bag has something for each window. */
  veteran(player) {
    const hero = bestHeroesOf(player, 1)[0]!;
    // One level for each of the twelve sockets: the first gets 140100 + 10 = 140110, and the three
    // zeros stay empty.
    fill(hero, player.zone.day, (socket) => [10, 6, 4, 7, 5, 0, 6, 6, 3, 8, 0, 0][socket]!);
    changeHero(player, hero);
    // Counts for levels 1 to 6 of each line, lowest first: 40 of 140101 down to 2 of 140106. The
    // set keeps lines that suit two sockets from being given twice.
    const counts = [40, 14, 9, 5, 3, 2];
    give(player, [
      [...new Set(LINES)].map((line) => counts.map((count, i): Goods => [line + i + 1, count])),
      '140110_3|140210_3|141311_1|141411_1|140501_8|140601_5|140513_1',
      [DUST, 1500],
      [CORE, 8],
      [SHOVEL, 24],
    ]);
  },
};
