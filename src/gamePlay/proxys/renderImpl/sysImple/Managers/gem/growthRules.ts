// What it takes to raise a gem. The windows show these bills, and the world collects the very same.

import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { gemRow, gemRows } from './socketRules.ts';

/** So many gems of a level make one of the next. */
const MERGED = 3;

/** How many of a kind there are to spend. */
export type Stock = (id: number) => number;

/** A gem that lies in the bag is no material for itself. */
export const besides =
  (stock: Stock, { id }: GemTpl): Stock =>
  (kind) =>
    Math.max(0, stock(kind) - Number(kind === id));

interface Material {
  dwBaseId: number;
  dwCount: number;
  /** There are too few of it, and nothing lower to make it of. Its count is then what would be needed. */
  lacking: boolean;
}

export interface Bill {
  gems: Material[];
  coin: AttrEntry;
  /** All gems are there. */
  complete: boolean;
}

const priceOf = (gem: GemTpl): number => gem.upSrcCost[0]?.value ?? 0;

/** Takes what there is of a kind, and merges the rest out of the levels below, each merge at its price. */
function gather(kind: number, wanted: number, stock: Stock, coin: AttrEntry): Bill {
  const gems: Material[] = [];
  let { value } = coin;
  for (let [id, needed] = [kind, wanted]; ; id--) {
    const missing = needed - stock(id);
    const lower = gemRow(id - 1);
    const isLast = missing <= 0 || !lower;
    const dwCount = isLast ? needed : stock(id);
    if (dwCount) gems.push({ dwBaseId: id, dwCount, lacking: isLast && missing > 0 });
    if (isLast) return { gems, coin: { type: coin.type, value }, complete: missing <= 0 };
    value += missing * priceOf(lower);
    needed = missing * MERGED;
  }
}

/** What one level takes beside the gem itself. */
export function upgradeBill({ upItemCost: [material], upSrcCost: [coin] }: GemTpl, stock: Stock): Bill | undefined {
  return material && coin && gather(material.dwBaseId, material.dwCount, stock, coin);
}

/** So many of a kind come out, if all of its line that is lower is merged. */
export interface Merge {
  tpl: GemTpl;
  count: number;
}

/** All that the gems of a position can be merged into, level upon level. */
export function planMerges(position: number, stock: Stock): Merge[] {
  const made = new Map<number, number>();
  const kinds = gemRows().filter(({ canCom, pos }) => canCom && pos === position);
  for (const { id, upId, upItemCost } of kinds.sort((a, b) => a.id - b.id)) {
    if (!upId || !upItemCost[0]) continue;
    const count = Math.floor((stock(id) + (made.get(id) ?? 0)) / (upItemCost[0].dwCount + 1));
    if (count) made.set(upId, count);
  }
  return [...made].map(([id, count]) => ({ tpl: gemRow(id)!, count }));
}

/** What these take together. What isn't needed for them stays as it is. */
export function mergeBill(merges: readonly Merge[], stock: Stock): Bill {
  const bills = merges.map(({ tpl, count }) => {
    const lower = gemRow(tpl.id - 1)!;
    return gather(lower.id, count * MERGED, stock, { type: lower.upSrcCost[0]!.type, value: count * priceOf(lower) });
  });
  return {
    gems: bills.flatMap(({ gems }) => gems),
    coin: { type: bills.at(-1)?.coin.type ?? 0, value: bills.reduce((sum, { coin }) => sum + coin.value, 0) },
    complete: bills.every(({ complete }) => complete),
  };
}

/** A gem without a price in items has no further star. */
export function canPayStar({ starId, starCost: [item], starCostStone: [gem] }: GemTpl, gems: Stock, items: Stock) {
  const isHeld = (lot: typeof item, stock: Stock) => lot !== undefined && stock(lot.dwBaseId) >= lot.dwCount;
  return starId > 0 && isHeld(item, items) && (!gem || isHeld(gem, gems));
}

/** What a reset leaves: the first star, and the first level too unless it is awakened. */
export const afterReset = (gem: GemTpl): GemTpl | undefined =>
  gemRows().find(
    ({ sonType, star, lev }) => sonType === gem.sonType && star <= 1 && lev === (gem.awakening ? gem.lev : 1),
  );

// ---- awakened gems ----

const isOfPosition = (material: GemTpl, gem: GemTpl) => material.pos === gem.pos || material.pos === gem.pos1;

export const helpsToAwaken = (material: GemTpl, gem: GemTpl): boolean =>
  !material.awakening && material.lev >= gem.awkCostLevel && isOfPosition(material, gem);

export const isFoodFor = (food: GemTpl, gem: GemTpl): boolean =>
  food.awakening ? food.star <= 1 && (food.pos === gem.pos || food.pos1 === gem.pos1) : isOfPosition(food, gem);

export const worthAsFood = ({ expValue }: GemTpl, exp = 0): number => expValue + exp;

/** The level of its line that an awakened gem has with so much experience in all. */
export function grownTo(gem: GemTpl, exp: number): GemTpl {
  const next = !gem.awkMax && exp >= gem.upExp && gemRow(gem.id + 1);
  return next ? grownTo(next, exp) : gem;
}
