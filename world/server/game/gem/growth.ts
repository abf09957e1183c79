/*
 * Raises gems by merging, stars, awakening and feeding, and resets them. `ordinaryAt` and
 * `awakenedAt` turn the address in a request into a row, the stock to spend and a `become` that
 * changes the gem where it is, so most steps need not know whether it is worn. Where there is a
 * price, it is checked and paid before the gem changes. Gems come and go through the bag, and a
 * change to a worn one is passed on with `changeHero`.
 */
import { toHero } from '#features/card/strength/Hero';
import { GemCode, GP_AWAKENING_VIP } from '#features/gem/GemCmd';
import {
  afterReset,
  type Bill,
  besides,
  grownTo,
  helpsToAwaken,
  isFoodFor,
  mergeBill,
  planMerges,
  type Stock,
  upgradeBill,
  worthAsFood,
} from '#features/gem/growthRules';
import { awakenedOn, getEquipPos, takesAwakened } from '#features/gem/socketRules';
import type { pbAwakenGemstoneOperate, pbGemstoneGrade } from '#game/kyr/netconnection/command';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { changeHero } from '../card/index.ts';
import {
  did,
  FunID,
  type Goods,
  isOpen,
  lotsOf,
  need,
  needOpen,
  type Player,
  parameter,
  pay,
  reward,
  standingOf,
} from '../kit/index.ts';
import { gems, needAwakened, newAwakened, shift, stockOf, takeAwakened, tellBag } from './bag.ts';
import { mountAwakened, needWearer, setSocket } from './sockets.ts';

type Address = pbGemstoneGrade;
type Offering = pbAwakenGemstoneOperate;

/** The gem that a request names, wherever it is. */
interface Named {
  row: GemTpl;
  /** What can be spent on it. */
  stock: Stock;
  /**
   * Puts this row in place of the present one. It takes no payment, so the caller settles that
   * first.
   */
  become(row: GemTpl): void;
}

export function ordinaryAt(player: Player, { stoneId, gemstonePos, cardonlyId }: Address): Named {
  const stock = stockOf(player);
  if (cardonlyId) {
    const hero = needWearer(player, cardonlyId);
    // An empty socket counts as gem 0, which is refused like any id without a row.
    const row = need(gems.get(hero.gemstones[gemstonePos] ?? 0), GemCode.NO_GEM);
    const become = ({ id }: GemTpl) => {
      setSocket(hero, gemstonePos, id);
      changeHero(player, hero);
    };
    return { row, stock, become };
  }
  const row = need(gems.get(stoneId), GemCode.NO_SUCH_KIND);
  need(stock(stoneId), GemCode.NO_GEM);
  // Takes one gem from the pile and adds one of the new kind; the rest of the pile stays as it is.
  const become = ({ id }: GemTpl) => {
    shift(player, stoneId, -1);
    shift(player, id, 1);
  };
  // The gem lies in the same bag as its materials and must not be spent on itself. A worn gem is
  // not among the counts, so above the plain stock will do.
  return { row, stock: besides(stock, row), become };
}

export function awakenedAt(player: Player, { stoneId, gemstonePos, cardonlyId }: Address) {
  const hero = cardonlyId ? needWearer(player, cardonlyId) : undefined;
  const gem = hero ? need(awakenedOn(hero, gemstonePos), GemCode.NO_GEM) : needAwakened(player, stoneId);
  // Changes the gem object itself, so its `onlyid` and `exp` outlast the new kind.
  const become = ({ id }: GemTpl) => {
    gem.stoneid = id;
    if (hero) changeHero(player, hero);
    else tellBag(player, []);
  };
  return { gem, row: gems.row(gem.stoneid), stock: stockOf(player), become };
}

/**
 * `pay` looks at the whole bag, while this stock leaves out the gem being raised. Without this
 * check that gem could be spent as its own material.
 */
function needGems(stock: Stock, price: Goods): void {
  const isThere = lotsOf(price).every(({ itemid, itemcount }) => stock(itemid) >= itemcount);
  need(isThere, GemCode.TOO_FEW_GEMS);
}

/**
 * Gems and coin go in one payment, and an incomplete bill is refused before anything is taken.
 */
function settle(player: Player, { gems: materials, coin, complete }: Bill): void {
  need(complete, GemCode.TOO_FEW_GEMS);
  pay(player, [materials, [coin.type, coin.value]], GemCode.NO_CURRENCY);
}

export function upgrade(player: Player, { row, stock, become }: Named): void {
  const next = need(gems.get(row.upId), GemCode.TOP_LEVEL);
  settle(player, need(upgradeBill(row, stock), GemCode.TOP_LEVEL));
  become(next);
  did(player, 'mergedGems');
}

/** Makes as many of each kind as the bag allows. Two levels of one line would want the same gems. */
export function upgradeAll(player: Player, ids: readonly number[]): void {
  needOpen(player, FunID.GEM_COM);
  const stock = stockOf(player);
  const kinds = ids.map((id) => need(gems.get(id), GemCode.NO_SUCH_TARGET));
  // An empty wish fails here too. Two kinds of one `sonType` give a set of size 1 against 2 kinds
  // and are refused.
  need(kinds.length && new Set(kinds.map(({ sonType }) => sonType)).size === kinds.length, GemCode.WRONG_MATERIAL);
  // Each kind is planned against the full stock, as if it were the only one. That holds only
  // because the kinds come from different lines.
  const mergeInto = (kind: GemTpl) => planMerges(kind.pos, stock).find(({ tpl }) => tpl.id === kind.id);
  const merges = kinds.map((kind) => need(mergeInto(kind), GemCode.TOO_FEW_GEMS));
  settle(player, mergeBill(merges, stock));
  reward(
    player,
    merges.map(({ tpl, count }): Goods => [tpl.id, count]),
  );
  // Counts the gems made, not the kinds: 3 of one and 2 of another make 5.
  did(player, 'mergedGems', { count: merges.reduce((sum, { count }) => sum + count, 0) });
}

/**
 * Serves ordinary and awakened gems alike, depending on which function found the gem.
 */
export function starUp(player: Player, { row, stock, become }: Named): void {
  const next = need(gems.get(row.starId), GemCode.TOP_STAR);
  needGems(stock, row.starCostStone);
  pay(player, [row.starCostStone, row.starCost], GemCode.TOO_FEW_ITEMS);
  become(next);
}

export function reset(player: Player, { row, become }: Named): void {
  // A row without `backItems` has nothing to return and cannot be reset. `become` gets its row
  // only after that check, so a refusal changes nothing.
  become(need(row.backItems.length ? afterReset(row) : undefined, GemCode.NO_RESET));
  reward(player, row.backItems);
}

const oneOfEach = (ids: readonly number[]): Goods => ids.map((id): Goods => [id, 1]);

/**
 * A gem that is worn awakens in its place, and the others of its position go to the bag. Where the hero lacks one of the
 * three sockets that it then needs, it goes there itself.
 */
export function awaken(player: Player, offering: Offering): void {
  const { row, stock } = ordinaryAt(player, offering);
  const { cardonlyId, gemstonePos, coststone } = offering;
  // Either way is enough: the function is open, or the player's VIP standing reaches the
  // parameter.
  const isAllowed = isOpen(player, FunID.GEM_AWAKENING) || standingOf(player, 'vip') >= parameter(GP_AWAKENING_VIP);
  need(isAllowed && row.awkID, GemCode.NO_AWAKENING);
  const helps = (id: number) => helpsToAwaken(need(gems.get(id), GemCode.WRONG_MATERIAL), row);
  // The number must match exactly; spare gems are refused rather than kept or lost.
  need(coststone.length === row.awkCostCount && coststone.every(helps), GemCode.WRONG_MATERIAL);
  needGems(stock, oneOfEach(coststone));
  pay(player, oneOfEach(coststone));
  const hero = cardonlyId ? needWearer(player, cardonlyId) : undefined;
  const position = getEquipPos(gemstonePos);
  // The old gem goes before the hero is asked about room for the new one, so `toHero` below sees
  // its socket empty.
  if (hero) setSocket(hero, gemstonePos, 0);
  else shift(player, row.id, -1);
  if (hero && takesAwakened(toHero(hero), position, player.zone.day)) {
    // Otherwise the awakened gem is handed out as a reward, which reaches the bag through
    // `keeper.add` and gets its id there.
    mountAwakened(player, hero, position, newAwakened(player, row.awkID));
  } else reward(player, [row.awkID, 1]);
  if (hero) changeHero(player, hero);
  did(player, 'awakenedGem');
}

export function feed(player: Player, offering: Offering): void {
  const { gem, row, stock, become } = awakenedAt(player, offering);
  const { coststone, costawakenstone } = offering;
  need(!row.awkMax, GemCode.TOP_LEVEL);
  const pieces = [gem.onlyid, ...costawakenstone];
  // Neither the gem itself nor the same food twice: gem 4 fed with gem 4 gives two pieces but one
  // distinct id.
  need(new Set(pieces).size === pieces.length, GemCode.NO_FOOD);
  // Ordinary gems bring no `exp` of their own, awakened ones bring what they have gathered. The
  // values are copied here, so they are still at hand after the food has left the bag.
  const meal = [
    ...coststone.map((stoneid) => ({ stoneid, exp: 0 })),
    ...costawakenstone.map((id) => needAwakened(player, id, GemCode.WRONG_MATERIAL)),
  ].map(({ stoneid, exp }) => ({ food: need(gems.get(stoneid), GemCode.WRONG_MATERIAL), exp }));
  need(meal.length, GemCode.WRONG_MATERIAL);
  need(
    meal.every(({ food }) => isFoodFor(food, row)),
    GemCode.NO_FOOD,
  );
  needGems(stock, oneOfEach(coststone));
  pay(player, oneOfEach(coststone));
  takeAwakened(player, costawakenstone);
  // `exp` is a running total that is never reduced here: 30 with food worth 10 and 25 becomes 65,
  // and `grownTo` finds the row for that total.
  gem.exp += meal.reduce((sum, { food, exp }) => sum + worthAsFood(food, exp), 0);
  become(grownTo(row, gem.exp));
}
