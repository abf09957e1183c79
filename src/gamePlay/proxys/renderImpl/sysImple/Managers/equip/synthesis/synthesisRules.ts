import type { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import { EquipType } from '../EquipType.ts';
import { allEquipRows } from '../equipTables.ts';
import type { Stack } from '../growthRules.ts';

/** So many pieces of one kind and so much gold make one of the next. */
export interface Recipe {
  readonly product: number;
  readonly reqID: number;
  readonly reqCnt: number;
  readonly reqGold: number;
}

const bySlot = new Map<number, readonly Recipe[]>();

/** The recipes of a slot, as a chain: each takes what the one before it makes. */
export function recipesOf(slot: number): readonly Recipe[] {
  const known = bySlot.get(slot);
  if (known) return known;
  const recipes = allEquipRows().flatMap(({ id, type, equipType, equipSyn }) => {
    const [product, reqCnt, reqGold = 0] = equipSyn;
    return type === EquipType.NORMAL && equipType === slot && product && reqCnt
      ? { product, reqID: id, reqCnt, reqGold }
      : [];
  });
  if (recipes.length) bySlot.set(slot, recipes);
  return recipes;
}

/** The glory piece that fragments become. */
export const gloryPieceOf = ({ products }: FragmentTpl): number => products[0]![0]!;

export interface Batch {
  /** What he has more of afterwards, and what less. */
  gained: Stack[];
  used: Stack[];
  /** How many are made, with those that go into the next. */
  made: number;
  gold: number;
}

/** All that can be made along a chain, from what is held of each kind. */
export function batchOf(chain: readonly Recipe[], held: (id: number) => number): Batch {
  const changes = new Map<number, number>();
  const change = (id: number, by: number) => changes.set(id, (changes.get(id) ?? 0) + by);
  let made = 0;
  let gold = 0;
  for (const { product, reqID, reqCnt, reqGold } of chain) {
    const count = Math.floor((held(reqID) + (changes.get(reqID) ?? 0)) / reqCnt);
    change(reqID, -count * reqCnt);
    change(product, count);
    made += count;
    gold += count * reqGold;
  }
  const stacks = (sign: number) =>
    [...changes].flatMap(([dwBaseId, by]) => (by * sign > 0 ? { dwBaseId, dwCount: by * sign } : []));
  return { gained: stacks(1), used: stacks(-1), made, gold };
}
