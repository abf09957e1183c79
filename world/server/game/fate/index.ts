/*
 * Handles fates once they exist: wearing, devouring, raising stars, fusing, and returning them
 * when a hero is lost or weakened. A fate is either in the bag or in the list of one hero, and
 * moving it means taking it out of one and putting it into the other. Growth works on the held
 * object itself, wherever it is, and the level is worked out again from the total experience.
 * Changes are told to the client through tell, which also renews the hero if one is involved.
 * Residents get theirs made up in outfit, without a bag.
 */
import { toHero } from '#features/card/strength/Hero';
import { FateCmd, FateCode, FateFuseCmd, FateParam, FateStarCode, FuseCode } from '#features/fate/FateCmd';
import {
  allFateRows,
  copiesFor,
  expOf,
  getFateTpl,
  isEdible,
  isFusable,
  isWearable,
  levelAt,
  nextLevelOf,
  nextStarOf,
  recipes,
  starRowOf,
  wearObstacle,
} from '#features/fate/fateRules';
import { openSlots, SlotSystem } from '#features/fate/heroSlots';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { onceFor } from '#game/resource/pattern/onceFor';
import { bestHeroesOf, changeHero, type HeldHero, heroesOf, isInCrystal, needHero } from '../card/index.ts';
import {
  did,
  FAILED,
  type Feature,
  FunID,
  give,
  isOpen,
  items,
  type Lot,
  need,
  needCount,
  needOpen,
  type Player,
  parameter,
  pay,
  type Zone,
} from '../kit/index.ts';
import { vipOf } from '../role.ts';
import { fateAt, type HeldFate, needInBag, newFate, putIntoBag, roomOf, takeOutOfBag, tellFates } from './bag.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the fate that has grown, or was made. */
    devouredFates: Plain;
    starredFate: Plain;
    fusedFate: Plain;
  }
}

/** Residents wear fates from this level on, and those rise by a level for every few of theirs. */
const Residents = { FROM: 40, LEVELS_EACH: 16 } as const;
const FOOD = 160012;

const openSlotsOf = (hero: HeldHero, { day }: Zone) => openSlots(SlotSystem.FATE, toHero(hero), day);

/** With its star for a count. */
const asReturned = ({ baseId, starlv }: HeldFate): Lot => ({ itemid: baseId, itemcount: starlv });

/** Those whose slots would close if a hero were set back so, for the lists of what comes back. */
export function fatesShed(hero: HeldHero, after: Partial<HeldHero>, zone: Zone): Lot[] {
  // Works on a merged copy, so the hero keeps his fates. The loss itself happens in heroWeakened,
  // by the same rule.
  const open = openSlotsOf({ ...hero, ...after }, zone).map(({ gid }) => gid);
  return hero.fates.filter(({ cellIndex }) => !open.includes(cellIndex)).map(asReturned);
}

/**
 * The first row of each fate stands for the whole fate. Those marked isRonghe are left out.
 */
const plainAmong = onceFor((fates: ReturnType<typeof allFateRows>) =>
  fates.flatMap(([first]) => (isWearable(first!) && !first!.isRonghe ? first!.fateID : [])),
);

/** Those that divination can give and heroes wear, the plainest first. */
const plainFates = () => plainAmong(allFateRows());

/**
 * A hero in the crystal is passed over, so his fates are found neither here nor in the bag, and
 * requests to change them are refused.
 */
const wearerOf = (player: Player, id: number) =>
  heroesOf(player).find((hero) => hero.fates.some(({ onlyId }) => onlyId === id) && !isInCrystal(player, hero));

/** On a hero or in the bag. */
function needFate(player: Player, id: number, code: number): { fate: HeldFate; hero?: HeldHero } {
  const hero = wearerOf(player, id);
  // The hero's own list comes first, then the bag. needInBag refuses when it finds nothing, so the
  // first entry exists. What comes back is the held object, and callers change it in place.
  return { hero, fate: hero?.fates.find(({ onlyId }) => onlyId === id) ?? needInBag(player, [id], code)[0]! };
}

function tell(player: Player, hero?: HeldHero): void {
  tellFates(player);
  if (hero) changeHero(player, hero);
}

/** Puts some of a hero's fates into the bag, however full that is: they are never lost. */
function takeOff(player: Player, hero: HeldHero, which: (fate: HeldFate) => boolean = () => true): HeldFate[] {
  const taken = hero.fates.filter(which);
  hero.fates = hero.fates.filter((fate) => !taken.includes(fate));
  putIntoBag(player, taken);
  return taken;
}

function wear(player: Player, hero: HeldHero, id: number, pos: number): void {
  // Only the bag is searched, so a fate worn by another hero must be taken off him first.
  const [fate] = needInBag(player, [id], FateCode.NO_SUCH_FATE);
  need(!isInCrystal(player, hero), FateCode.WEAR_FAILED);
  need(
    openSlotsOf(hero, player.zone).some(({ gid }) => gid === pos),
    FateCode.SLOT_CLOSED,
  );
  // The slot is emptied before the obstacle is asked for, so the fate being replaced can't stand
  // in the way of the new one.
  takeOff(player, hero, ({ cellIndex }) => cellIndex === pos);
  const obstacle = wearObstacle(fate!.baseId, hero.fates);
  // The obstacle is itself the code to refuse with; none means the fate fits.
  need(!obstacle, obstacle);
  takeOutOfBag(player, [fate!]);
  // A copy with the new slot goes to the hero. The bag must be given the original, as it removes
  // by identity.
  hero.fates.push({ ...fate!, cellIndex: pos });
  tell(player, hero);
}

function devour(player: Player, id: number, foodIds: readonly number[]): void {
  const { fate, hero } = needFate(player, id, FateCode.NO_SUCH_FATE);
  need(foodIds.length, FateCode.NOTHING_CHOSEN);
  // A fate in the bag could otherwise be its own food: it would vanish and its growth with it.
  need(!foodIds.includes(id), FateCode.ITSELF);
  need(nextLevelOf(fate), FateCode.AT_THE_TOP);
  // Naming one fate twice doesn't count double: ids 7 and 7 find one fate for two ids, which is
  // refused.
  const food = needInBag(player, foodIds, FateCode.NO_SUCH_FATE);
  // Each piece is tested before the first is taken, so one inedible fate spares the whole meal.
  for (const one of food) need(isEdible(one, items.row(one.baseId).quality), FateCode.INEDIBLE);
  takeOutOfBag(player, food);
  // Experience is a running total and not progress within a level. A fate at 100 that eats two
  // worth 30 and 50 has 180, and its level is looked up from that.
  fate.expVal += food.reduce((sum, one) => sum + expOf(one), 0);
  fate.level = levelAt(fate.baseId, fate.expVal);
  tell(player, hero);
  did(player, 'devouredFates', { of: fate.baseId, count: food.length });
}

/** What the copies had devoured goes to the fate. */
function starUp(player: Player, id: number, copyIds: readonly number[]): void {
  const { fate, hero } = needFate(player, id, FateStarCode.NO_SUCH_FATE);
  // Without a next star there are two cases: a fate that has a row for star 1 is at its top, and
  // one without can't have stars at all.
  const next = need(nextStarOf(fate), starRowOf(fate.baseId, 1) ? FateStarCode.AT_THE_TOP : FateStarCode.HAS_NO_STARS);
  need(fate.level >= next.reqLev, FateStarCode.LEVEL_TOO_LOW);
  const copies = needInBag(player, copyIds, FateStarCode.COPIES_SHORT);
  // The number must match exactly; too many copies are refused as well as too few.
  need(copies.length === copiesFor(next), FateStarCode.COPIES_SHORT);
  for (const copy of copies) {
    // The fate may lie in the bag too, so it has to be kept from serving as its own copy.
    need(copy !== fate && copy.baseId === fate.baseId, FateStarCode.COPIES_SHORT);
    need(!copy.starlv, FateStarCode.COPY_STARRED);
    fate.expVal += copy.expVal;
  }
  takeOutOfBag(player, copies);
  // The level is worked out after the copies' experience has been added, so a new star can bring
  // levels with it.
  Object.assign(fate, { starlv: next.star, level: levelAt(fate.baseId, fate.expVal) });
  tell(player, hero);
  did(player, 'starredFate', { of: fate.baseId });
}

function fuse(player: Player, ids: readonly number[]): void {
  need(isOpen(player, FunID.FATEFUSE) || vipOf(player) >= parameter(FateParam.FUSE_VIP), FuseCode.CLOSED);
  // Gives worn fates a code of their own. The bag search below would only say that there is no
  // such fate.
  need(!ids.some((id) => wearerOf(player, id)), FuseCode.WORN);
  const pair = needInBag(player, ids, FuseCode.NO_SUCH_FATE);
  // Makes the order of a pair irrelevant. The sort compares as text, which does no harm as both
  // sides use it: 9 and 10 give "10,9" either way round.
  const kindsOf = (kinds: readonly number[]) => kinds.toSorted().join();
  const given = kindsOf(pair.map(({ baseId }) => baseId));
  const recipe = recipes().find(({ fateID_1, fateID_2 }) => kindsOf([fateID_1, fateID_2]) === given);
  const { fuseID, fuseStuff } = need(recipe, FuseCode.NO_RECIPE);
  for (const fate of pair) need(isFusable(fate, parameter(FateParam.FUSE_STAR)), FuseCode.STARS_SHORT);
  pay(player, [fuseStuff[0]!, fuseStuff[1]!], FuseCode.ITEMS_SHORT);
  const expVal = pair.reduce((sum, fate) => sum + fate.expVal, 0);
  takeOutOfBag(player, pair);
  // The new fate keeps the sum: 300 and 200 make 500, put in place of the bare experience of its
  // level. It begins without stars. Room isn't asked for, because two fates have just left the
  // bag.
  putIntoBag(player, [{ ...newFate(player, fuseID, levelAt(fuseID, expVal)), expVal }]);
  tell(player);
  did(player, 'fusedFate', { of: fuseID });
}

/** Some on his best heroes, a pair that is ripe for fusion, and copies and food for the rest. */
function giveVeteran(player: Player): void {
  const kinds = plainFates();
  for (const [i, hero] of bestHeroesOf(player).entries()) {
    // The first hero gets kinds 0 and 3, the second 1 and 4, the third 2 and 5, and the fourth
    // starts over. So plainFates must have at least six.
    const fates = [0, 1].map((cellIndex) => ({ ...newFate(player, kinds[3 * cellIndex + (i % 3)]!, 4), cellIndex }));
    changeHero(player, hero, { fates });
  }
  const { fateID_1, fateID_2, fuseStuff } = recipes()[0]!;
  putIntoBag(player, [newFate(player, fateID_1, 10, 3), newFate(player, fateID_2, 10, 3)]);
  // Three of each plain kind, and the material for three fusions of the first recipe.
  give(player, [kinds.map((id): [number, number] => [id, 3]), [FOOD, 24], [fuseStuff[0]!, 3 * fuseStuff[1]!]]);
}

/** Keeps the fates of players. Whoever gives the item of a fate gives the fate. */
export const fate: Feature = {
  after: ['bag', 'card'],
  enter: tellFates,

  requests: {
    [FateCmd.REQ_TAKE_ON_FATE](player, { item64Id, pos, cardonlyid }) {
      needOpen(player, FunID.FATE, FateCode.CLOSED);
      wear(player, needHero(player, cardonlyid, FateCode.NO_SUCH_HERO), item64Id, pos);
      player.result(FateCmd.RET_FATE_ERROR, FateCode.DONE);
    },
    [FateCmd.REQ_TAKE_OFF_FATE](player, { cardonlyid, fateonlyid }) {
      const hero = needHero(player, cardonlyid, FateCode.NO_SUCH_HERO);
      need(!isInCrystal(player, hero), FateCode.TAKE_OFF_FAILED);
      // takeOff itself ignores how full the bag is, so the limit for this request has to be kept
      // here.
      need(roomOf(player) > 0, FateCode.BAG_FULL);
      // The taking off happens inside the check: an empty result means that this hero doesn't wear
      // the fate, and nothing has moved.
      need(takeOff(player, hero, ({ onlyId }) => onlyId === fateonlyid).length, FateCode.NO_SUCH_FATE);
      tell(player, hero);
      player.result(FateCmd.RET_FATE_ERROR, FateCode.DONE);
    },
    [FateCmd.REQ_DEVOUR_FATE](player, { tItem64Id, fItem64Ids }) {
      needOpen(player, FunID.FATE, FateCode.CLOSED);
      devour(player, tItem64Id, fItem64Ids);
      player.result(FateCmd.RET_FATE_ERROR, FateCode.DONE);
    },
    [FateCmd.REQ_UP_STAR](player, request) {
      needOpen(player, FunID.FATE, FateStarCode.FAILED);
      starUp(player, request.onlyid, request.costid);
      player.send(FateCmd.REQ_UP_STAR, { ...request, code: FateStarCode.DONE });
    },
    [FateFuseCmd.REQ_FATE_FUSE](player, request) {
      fuse(player, [request.onlyid1, request.onlyid2]);
      player.send(FateFuseCmd.RET_FATE_FUSE, { ...request, code: FuseCode.DONE });
    },
  },
  refused(player, code, cmd) {
    // These two are answered with a message under the request's own command; the others share one
    // error result.
    if (cmd === FateCmd.REQ_UP_STAR || cmd === FateFuseCmd.REQ_FATE_FUSE)
      player.send(cmd, { code: code === FAILED ? FuseCode.FAILED : code });
    else player.result(FateCmd.RET_FATE_ERROR, code);
  },

  keeper: {
    bag: '神魂背包',
    keeps: (id) => items.get(id)?.type === ItemType.FATE,
    // Fates don't stack, so the counts are added up: lots of 3 and 2 need five places.
    fits: (player, lots) => lots.reduce((sum, { itemcount }) => sum + itemcount, 0) <= roomOf(player),
    add(player, id, count) {
      // One at a time, since each fate needs its own onlyId.
      for (let i = 0; i < count; i++) putIntoBag(player, [newFate(player, id)]);
      tellFates(player);
    },
  },
  deeds: {
    heroReborn(player, { hero, returns }) {
      const taken = takeOff(player, hero);
      // The list belongs to whoever reported the deed and is filled in place. The fates themselves
      // are in the bag by then.
      returns.fates.push(...taken.map(asReturned));
      if (taken.length) tellFates(player);
    },
    lostHeroes(player, { heroes }) {
      // The bag is told once for all the heroes, and only if one of them wore something.
      if (heroes.flatMap((hero) => takeOff(player, hero)).length) tellFates(player);
    },
    heroWeakened(player, { hero }) {
      // Reads the hero as he is now, so he must already be weakened when this deed is reported.
      const open = openSlotsOf(hero, player.zone).map(({ gid }) => gid);
      if (takeOff(player, hero, ({ cellIndex }) => !open.includes(cellIndex)).length) tell(player, hero);
    },
  },

  outfit(hero, { level, zone }, chance) {
    if (level < Residents.FROM) return;
    // One slot for every 40 levels, as far as slots are open: level 79 fills one, level 80 two.
    const slots = openSlotsOf(hero, zone).slice(0, Math.floor(level / Residents.FROM));
    // Level 40 gives 1, level 55 still 1 and level 56 gives 2. From level 184 on it stays at 10.
    const grown = Math.min(10, Math.ceil((level - Residents.FROM + 1) / Residents.LEVELS_EACH));
    const kinds = chance.some(plainFates(), slots.length);
    // The ids are built from the hero's: hero 12 has 120, 121 and so on. They stay distinct
    // between heroes for up to ten slots.
    hero.fates = slots.map(({ gid }, i) => ({ ...fateAt(kinds[i]!, 10 * hero.cardonlyid + i, grown), cellIndex: gid }));
  },

  veteran: giveVeteran,
  wishes: {
    '养成/获得神魂': {
      hint: '神魂编号 等级 星级 数量，例如 160007 10 3 1',
      grant(player, id = 0, level = 1, star = 0, count = 1) {
        // The fate must have a row for that level. A star is looked up only if one is asked for,
        // as 0 means none.
        need(getFateTpl(id, level) && (!star || starRowOf(id, star)));
        needCount(count, roomOf(player));
        for (let i = 0; i < count; i++) putIntoBag(player, [newFate(player, id, level, star)]);
        tellFates(player);
      },
    },
  },
};
