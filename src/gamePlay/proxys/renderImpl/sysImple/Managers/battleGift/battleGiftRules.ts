// What both sides know of the draw in rounds.
import type { TableItem } from '#game/resource/pattern/itemLists';
import { BattleGiftTpl } from './BattleGiftTpl.ts';

export const PrizeType = { OPTIONAL: 1, FIX: 3 } as const;
/** The `subType` of the event's rows: its packs, and the chests for rounds that were completed. */
export const BattleGiftRow = { GIFT: 1, RWD: 2 } as const;
/** How many prizes the player chooses. They stand in the places behind the grand prize's. */
export const CHOSEN = 9;

/** A prize is known by its item and its count. */
export type Ware = Pick<TableItem, 'dwBaseId' | 'dwCount'>;

/** Some rounds that have the same prizes and prices. */
interface Band {
  first: number;
  /** None for the band that goes on for ever. */
  last?: number;
  grand: readonly TableItem[];
  pool: readonly TableItem[];
  cost: BattleGiftTpl['cost'];
  cardStar: number;
}

/** The dot asks with every change of a currency. */
const known = new Map<number, readonly Band[]>();

export function bandsOf(event: number): readonly Band[] {
  if (!known.has(event)) known.set(event, readBands(event));
  return known.get(event)!;
}

function readBands(event: number): Band[] {
  const own = BattleGiftTpl.all.filter(({ funID }) => funID === event);
  const firsts = [...new Set(own.map(({ round }) => round))];
  return firsts.map((first, i) => {
    const rowOf = (wanted: number) => own.find(({ round, type }) => round === first && type === wanted);
    const { rwd: pool = [], cost = [], cardStar = 0 } = rowOf(PrizeType.OPTIONAL) ?? {};
    const next = firsts[i + 1];
    return { first, last: next && next - 1, grand: rowOf(PrizeType.FIX)?.rwd ?? [], pool, cost, cardStar };
  });
}

export const bandAt = <One extends Pick<Band, 'first'>>(bands: readonly One[], round: number): One | undefined =>
  bands.findLast(({ first }) => first <= round) ?? bands[0];

export function labelOf({ first, last }: Pick<Band, 'first' | 'last'>): string {
  if (last === undefined) return `第${first}轮+`;
  return last === first ? `第${first}轮` : `${first}-${last}轮`;
}

/** What the next draw costs, after so many in this round. */
export const priceOf = ({ cost }: Pick<Band, 'cost'>, drawCount: number) => ({
  type: cost[0]?.type ?? 0,
  value: cost.findLast(({ count }) => count <= drawCount + 1)?.value ?? 0,
});

/** Where on the board a prize stands. */
export const placeOf = (type: number, index: number): number => (type === PrizeType.FIX ? index : index + 1);

export const isSameItem = (a: Ware | undefined, b: Ware): boolean =>
  a?.dwBaseId === b.dwBaseId && a.dwCount === b.dwCount;
