/*
 * Lets a player activate skins with items, wear one per hero sign, take it off and raise its
 * level. The kept record has two maps: levels by skin id, where being present means owned, and
 * worn from sign to skin id. Requests check everything first, then pay, change the record and
 * answer. A refusal goes out through one shared handler under the reply command that belongs to
 * the request. Residents have no record, so theirs is made up from their level and chance.
 */
import { CardCmd } from '#features/card/CardCmd';
import { skinLevels, skinsOf } from '#features/fashion/fashionRules';
import { heldById, takeOut } from '../bag.ts';
import { heroesOf, heroStars } from '../card/index.ts';
import { goodsOf } from '../cardMain/levels.ts';
import { did, FAILED, type Feature, facet, give, items, need, type Person, type Player, pay } from '../kit/index.ts';
import { fresh, hasFashion, ownOf, skins } from './owned.ts';

export { hasFashion } from './owned.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the skin. */
    activatedSkin: Plain;
  }
}

const DONE = 0;
const OTHER = 10;
const Activate = { NO_ITEM: 1, ALREADY: 2, NO_SUCH_SKIN: 3, NO_HERO: 4 } as const;
const Wear = { NOT_OWNED: 1, NO_HERO: 2, NO_SUCH_SKIN: 4, SAME: 5 } as const;
const NOT_WORN = 2;
const Upgrade = { NOT_OWNED: 1, ITEMS_SHORT: 3, AT_THE_TOP: 4 } as const;

/**
 * Lets refused find the reply for a request. A new request needs an entry here, or its refusal has
 * no command to go out under.
 */
const ANSWERS = {
  [CardCmd.REQ_ACT_FASHION]: CardCmd.RET_ACT_FASHION,
  [CardCmd.REQ_TAKE_FASHION]: CardCmd.RET_TAKE_FASHION,
  [CardCmd.REQ_TAKE_OFF_FASHION]: CardCmd.RET_TAKE_OFF_FASHION,
  [CardCmd.REQ_UP_FASHION]: CardCmd.RET_UP_FASHION,
} as const;

const Residents = { FROM_LEVEL: 40, HAVE_ONE: 0.25 } as const;
const VETERANS_CLOTH = '341001_120|341002_8';

const skinsOwnedBy = facet('fashion', {
  player: ownOf,
  resident({ level }, chance) {
    const own = fresh();
    for (const { id, sign } of skins.all) {
      // The level is tested first, so below 40 no chance is drawn at all.
      if (level < Residents.FROM_LEVEL || !chance.happens(Residents.HAVE_ONE)) continue;
      own.levels[id] = chance.between(0, 2);
      // When several skins share a sign, the last one in the table is the one worn.
      own.worn[sign] = id;
    }
    return own;
  },
});

const hasHero = (player: Player, sign: number) =>
  heroesOf(player).some(({ cardid }) => heroStars.row(cardid).sign === sign);

const listOf = (record: Record<number, number>) =>
  Object.entries(record).map(([id, itemcount]) => ({ itemid: Number(id), itemcount }));

/**
 * The same pair shape carries two meanings: in fashions it is sign and skin id, in fashionlevs
 * skin id and level.
 */
function listsOf(person: Person) {
  const { worn, levels } = skinsOwnedBy(person);
  return { fashions: listOf(worn), fashionlevs: listOf(levels) };
}

function tell(player: Player): void {
  const { fashions, fashionlevs } = listsOf(player);
  const acedfashions = fashionlevs.map(({ itemid }) => itemid);
  player.send(CardCmd.MSG_FASHION, { fashions, acedfashions, fashionlev: fashionlevs });
}

/**
 * For a change in what is worn. Activating calls only tell, since a skin that nobody wears adds
 * nothing yet.
 */
function changed(player: Player): void {
  tell(player);
  did(player, 'strengthChanged');
}

/** Other looks for a kind of hero. They are had for good, and count while they are worn. */
export const fashion: Feature = {
  after: ['card'],
  enter: tell,

  requests: {
    [CardCmd.REQ_ACT_FASHION](player, { itemid }) {
      const held = need(heldById(player, itemid), Activate.NO_ITEM);
      // The request names a held item; its base row leads to the skin.
      const { id, sign } = need(skins.get(items.row(held.base).fashion), Activate.NO_SUCH_SKIN);
      need(!hasFashion(player, id), Activate.ALREADY);
      need(hasHero(player, sign), Activate.NO_HERO);
      takeOut(player, held, 1);
      // Level 0 already means owned, because hasFashion asks whether the key exists and not
      // whether the value is truthy.
      ownOf(player).levels[id] = 0;
      tell(player);
      did(player, 'activatedSkin', { of: id });
      player.send(CardCmd.RET_ACT_FASHION, { thecode: DONE, fashionid: id });
    },

    [CardCmd.REQ_TAKE_FASHION](player, { fashionindex }) {
      const { id, sign } = need(skins.get(fashionindex), Wear.NO_SUCH_SKIN);
      const { worn } = ownOf(player);
      need(hasFashion(player, id), Wear.NOT_OWNED);
      need(hasHero(player, sign), Wear.NO_HERO);
      need(worn[sign] !== id, Wear.SAME);
      // Replaces another skin of the same sign, so nothing has to be taken off first.
      worn[sign] = id;
      changed(player);
      player.send(CardCmd.RET_TAKE_FASHION, { thecode: DONE });
    },

    [CardCmd.REQ_TAKE_OFF_FASHION](player, { heromark, fashionid }) {
      const { worn } = ownOf(player);
      need(worn[heromark] === fashionid, NOT_WORN);
      delete worn[heromark];
      changed(player);
      player.send(CardCmd.RET_TAKE_OFF_FASHION, { thecode: DONE });
    },

    [CardCmd.REQ_UP_FASHION](player, { fashionid }) {
      const { levels } = ownOf(player);
      need(hasFashion(player, fashionid), Upgrade.NOT_OWNED);
      // The current level is the index of the next step: level 0 reads entry 0, which holds the
      // price and the level reached. Past the last entry there is nothing, and the request is
      // refused.
      const { level, costItems } = need(skinLevels(fashionid)[levels[fashionid]!], Upgrade.AT_THE_TOP);
      pay(player, goodsOf(costItems), Upgrade.ITEMS_SHORT);
      levels[fashionid] = level;
      did(player, 'strengthChanged');
      player.send(CardCmd.RET_UP_FASHION, { fashionid, thecode: DONE, newlev: level });
    },
  },
  // The general FAILED becomes 10; the specific codes go out as they are.
  refused: (player, code, cmd) =>
    player.send(ANSWERS[cmd as keyof typeof ANSWERS], { thecode: code === FAILED ? OTHER : code }),

  owns: listsOf,

  /** Two are worn; the others are still to be activated. */
  veteran(player) {
    // A set, because two heroes can share a sign and their skins would be listed twice.
    const signs = new Set(heroesOf(player).map(({ cardid }) => heroStars.row(cardid).sign));
    const { levels, worn } = ownOf(player);
    const all = [...signs].flatMap(skinsOf);
    // Of five skins the last two are put on at level 1, and the first three are given below as
    // items.
    for (const { id, sign } of all.slice(-2)) [levels[id], worn[sign]] = [1, id];
    give(player, [VETERANS_CLOTH, all.slice(0, -2).map(({ itemID }) => `${itemID}_1`)]);
  },
};
