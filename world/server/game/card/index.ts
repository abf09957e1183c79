// Everybody's heroes: see the README beside the client's.

import { BagCmd, UseCode } from '#features/bag/BagCmd';
import { BuyBagCode, CardCmd, CardOper, CardOperCode } from '#features/card/CardCmd';
import { cardIdOf } from '#features/card/heroTables';
import { CardBagTpl } from '#features/card/tpl/CardBagTpl';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { shareHero } from '../chat/lines.ts';
import { Coin, type Feature, give, items, need, needCount, type Player, pay, refuse, table } from '../kit/index.ts';
import { VETERAN_LEVEL } from '../veteran.ts';
import { foundAt, raised, teamsAt } from './casts.ts';
import { giveHero, heroBagOf, heroesOf, needHero, shownHero } from './heroes.ts';
import { ownedBy, strengthOf } from './strength.ts';
import { heroKinds, heroLevels, heroStars, roster } from './tables.ts';

export { foundAt, raised } from './casts.ts';
export {
  castOf,
  changeHero,
  contendersOf,
  giveHero,
  type HeldHero,
  heroBagOf,
  heroesOf,
  heroOf,
  holdsOn,
  isInCrystal,
  needFree,
  needHero,
  needHeroes,
  noteHero,
  passThrough,
  shownHero,
  takeHeroes,
} from './heroes.ts';
export {
  bestHeroesOf,
  forgetPowers,
  ownedBy,
  rate,
  type Strength,
  strengthOf,
  strengthsFor,
  TEAM_SIZE,
} from './strength.ts';
export { heroKinds, heroLevels, heroStars, roster } from './tables.ts';

const PLACES = 120;
/** Who sets out with a new player: the bearer of his lamp, a guard and a fighter. */
const COMPANIONS = [cardIdOf(2504, 5), cardIdOf(2208, 4), cardIdOf(2309, 4)];
/** Of his best heroes: more than their levels need, so that he can go on raising them. */
const VETERANS_STARS = [13, 12, 11, 10, 10, 10, 9, 9, 9, 9, 9, 9];

const purchases = table(CardBagTpl);
/** Those who were to get a hero and had no place for him, and don't know it yet. */
const turnedAway = new WeakSet<Player>();

function placesOf(player: Player): number {
  // Rows are taken from the top of the table, one for each purchase, while buying looks them up by
  // id from 1: both mean the same rows only as long as the ids run 1, 2, 3.
  const bought = purchases.all.slice(0, heroBagOf(player).purchases);
  return bought.reduce((sum, { grid }) => sum + grid, PLACES);
}

/** For how many more heroes a player has room. */
export const freePlaces = (player: Player): number => Math.max(0, placesOf(player) - heroesOf(player).length);

function tellPlaces(player: Player, thecode: number): void {
  player.send(CardCmd.RET_BUY_BAG, {
    thecode,
    finalherobagsize: placesOf(player),
    finalbuytime: heroBagOf(player).purchases,
  });
}

function tellIfFull(player: Player): void {
  // `delete` is true just once after a refusal, so several lots turned away in one go make one
  // message.
  if (turnedAway.delete(player)) player.result(BagCmd.RET_BAG_OPERATION, UseCode.HEROES_FULL);
}

function lock(player: Player, id: number, wanted: boolean): void {
  const { locked } = heroBagOf(player);
  // Asking for the state it is in already is refused. A second lock would put the id in the list
  // twice, and one unlock would then take out only one of them.
  need(locked.includes(id) !== wanted, wanted ? CardOperCode.IS_LOCKED : CardOperCode.IS_NOT_LOCKED);
  if (wanted) locked.push(id);
  else locked.splice(locked.indexOf(id), 1);
}

/** Three teams, one of every other hero, and copies and fodder to raise their stars with. */
function giveVeteran(player: Player): void {
  const chance = player.zone.chance('veteran', 'heroes');
  const bag = heroBagOf(player);
  // Counts as 48 purchases without payment. The 18 of the teams, 54 copies, 160 of fodder and the
  // bench all come through `giveHero`, which doesn't check for room.
  bag.purchases = 48;
  const cast = teamsAt(VETERAN_LEVEL, chance);
  const signs = cast.map(({ cardid }) => heroStars.row(cardid).sign);
  // The stars run out after the twelfth hero; from there `undefined` makes `raised` fall back to
  // the star at which the kind is found. A level that needs more stars still gets them.
  const teams = cast.map(({ lev }, i) => raised(heroKinds.row(signs[i]!), lev, VETERANS_STARS[i]));
  const bench = roster().filter(({ sign }) => !signs.includes(sign));
  const copies = signs.flatMap((sign) => [sign, sign, sign]).map((sign) => raised(heroKinds.row(sign), 1, 5));
  const fodder = Array.from({ length: 160 }, (_, i) => {
    const kind = chance.pick(bench, ({ tx }) => 2 ** -tx);
    // Of 160, the 4 at 0, 40, 80 and 120 ask for nine stars, the 36 other multiples of four for
    // six, and the remaining 120 stay as found.
    return raised(kind, 1, i % 40 === 0 ? 9 : i % 4 === 0 ? 6 : foundAt(kind));
  });
  const others = bench.map((kind) => raised(kind, chance.between(1, 20 + 15 * kind.tx)));
  // `giveHero` overwrites the id in each record with the next free one, so the order of this list
  // is the order of the bag.
  const heroes = [...teams, ...others, ...copies, ...fodder].map((hero) => giveHero(player, hero.cardid, hero));
  bag.locked.push(...heroes.slice(0, 2).map(({ cardonlyid }) => cardonlyid));
  give(player, [Coin.CARD_EXP, 80_000_000]);
}

/** Keeps the heroes of players. Whoever gives the card of a hero gives the hero. */
export const card: Feature = {
  begin(player) {
    for (const cardid of COMPANIONS) giveHero(player, cardid);
  },
  enter(player) {
    const { heroes, purchases, locked } = heroBagOf(player);
    player.send(CardCmd.MSG_BAG_INFO, { cards: heroes, buyedtime: purchases, bagcount: placesOf(player) });
    player.send(CardCmd.MSG_EXTRA_INFO, { alllockedcards: locked });
  },
  afterwards: tellIfFull,

  requests: {
    [CardCmd.REQ_BUY_BAG](player) {
      const bag = heroBagOf(player);
      // After 0 purchases the price is that of row 1. Past the last row `need` refuses before
      // anything is paid, and the count rises only once `pay` has gone through.
      pay(player, [Coin.YB, need(purchases.get(bag.purchases + 1)).cost], BuyBagCode.TOO_POOR);
      bag.purchases++;
      tellPlaces(player, BuyBagCode.BOUGHT);
    },
    [CardCmd.REQ_CARD_OPER](player, { opttype, param1, param2 }) {
      const hero = needHero(player, param1, CardOperCode.NO_SUCH_HERO);
      if (opttype === CardOper.LOCK || opttype === CardOper.UNLOCK) lock(player, param1, opttype === CardOper.LOCK);
      else if (opttype === CardOper.SHARE)
        shareHero(player, param2, shownHero(hero), strengthOf(hero, ownedBy(player)).power);
      else refuse(CardOperCode.FAILED);
      player.result(CardCmd.REQ_CARD_OPER, CardOperCode.DONE, { parm1: opttype, parm2: param1 });
    },
  },
  refused(player, code, cmd) {
    // Too little money is answered like a purchase, with the size and count as they are; other
    // refusals are plain results.
    if (cmd === CardCmd.REQ_BUY_BAG && code === BuyBagCode.TOO_POOR) tellPlaces(player, code);
    else player.result(cmd, code);
  },

  keeper: {
    bag: '英雄背包',
    keeps: (id) => items.get(id)?.type === ItemType.CARD && items.row(id).cardID > 0,
    fits(player, lots) {
      // The lots count together: with 118 of 120 places taken, one hero and two more make 3, which
      // is over the 2 that are left, so the whole gift doesn't fit.
      const fits = lots.reduce((sum, { itemcount }) => sum + itemcount, 0) <= freePlaces(player);
      if (!fits) turnedAway.add(player);
      return fits;
    },
    add(player, id, count) {
      for (let i = 0; i < count; i++) giveHero(player, items.row(id).cardID);
    },
  },
  standing: { maxStar: (player) => heroBagOf(player).topStar },
  display: ownedBy,

  veteran: giveVeteran,
  wishes: {
    '英雄/获得英雄': {
      hint: '英雄编号 星级 等级 数量，例如 2101 5 1 1',
      grant(player, sign = 0, star = 5, level = 1, count = 1) {
        // The row must also carry the same sign, so that an odd star can't lead to the id of
        // another kind.
        need(heroStars.get(cardIdOf(sign, star))?.sign === sign && heroLevels.get(level));
        needCount(count, freePlaces(player));
        for (let i = 0; i < count; i++) {
          // The star is a minimum: `raised` goes higher if the level needs it, and to a lower
          // level if the kind doesn't have the star for it.
          const hero = raised(heroKinds.row(sign), level, star);
          giveHero(player, hero.cardid, hero);
        }
      },
    },
    '英雄/查看服务器属性': {
      hint: '英雄的唯一编号；调试模式下会弹出窗口',
      grant(player, id = 0) {
        const { attrs, power } = strengthOf(needHero(player, id), ownedBy(player));
        // The client gets a list indexed by type, so gaps are filled with 0: types 1 and 4 give a
        // list of 5. With no attributes it is a single 0.
        const length = Math.max(0, ...Object.keys(attrs).map(Number)) + 1;
        const valuedetail = Array.from({ length }, (_, type) => attrs[type] ?? 0);
        player.send(CardCmd.MSG_ABILITY, { cardonlyid: id, fightscore: power, abi: { valuedetail } });
      },
    },
  },
};
