// What raising a piece costs, and what comes back of it. Previews, red dots and the world all ask here.

import { eachOnce } from '#game/resource/pattern/itemLists';
import { awakenRow, inscriptionRow, intensifyRow, strengthenRow, upgradeRow } from './equipTables.ts';
import { type Gear, type Growth, growthOf, isGlory, slotOf } from './gearRules.ts';

export interface Stack {
  readonly dwBaseId: number;
  readonly dwCount: number;
}

/** Items, and an amount of a currency. */
export interface Bill {
  readonly items: readonly Stack[];
  readonly coin?: readonly [type: number, amount: number];
}

/** One step of a piece. */
export interface Step extends Bill {
  /** What it changes. */
  readonly grown: Partial<Growth>;
  /** The player's level that it takes. */
  readonly level: number;
}

/** Each item once, the lowest id first. */
const merged = (stacks: readonly Stack[]): Stack[] => eachOnce(stacks).sort((a, b) => a.dwBaseId - b.dwBaseId);

const coinOf = ([type, amount]: readonly number[] = []): Bill['coin'] => (type && amount ? [type, amount] : undefined);

// ---- normal pieces ----

/** Up to so many levels at once: they end at the top, and at the player's level. */
export function intensifying(gear: Gear, times = 1, playerLevel = Infinity): Step | undefined {
  const from = gear.swlev ?? 0;
  const length = Math.max(1, Math.min(times, playerLevel - from));
  const rows = Array.from({ length }, (_, i) => intensifyRow(from + 1 + i, slotOf(gear)) ?? []).flat();
  const last = rows.at(-1);
  if (!last) return undefined;
  const amount = rows.reduce((sum, { srcCost }) => sum + (srcCost[1] ?? 0), 0);
  const items = merged(rows.flatMap(({ itemCost }) => itemCost));
  return { grown: { swlev: last.lev }, level: last.lev, items, coin: coinOf([last.srcCost[0]!, amount]) };
}

export function awakening(gear: Gear): Step | undefined {
  const row = awakenRow((gear.swhislev ?? 0) + 1, slotOf(gear));
  return row && { grown: { swhislev: row.lev }, level: row.lev, items: row.itemCost };
}

const forgedRows = (gear: Gear) =>
  [intensifyRow(gear.swlev ?? 0, slotOf(gear)), awakenRow(gear.swhislev ?? 0, slotOf(gear))] as const;

/** A piece that is sold gives back less than one that is reborn: no currency, and one item of each row. */
export const refundOfSale = (gear: Gear): Stack[] => forgedRows(gear).flatMap((row) => row?.itemReturn[0] ?? []);

// ---- glory pieces ----

export function strengthening({ dwBaseID, glorystrengthenlv = 0 }: Gear): Step | undefined {
  const row = strengthenRow(dwBaseID, glorystrengthenlv + 1);
  return row && { grown: { glorystrengthenlv: row.level }, level: row.rest, items: row.cost };
}

export function inscribing({ dwBaseID, gloryglyphlv = 0 }: Gear): Step | undefined {
  const row = inscriptionRow(dwBaseID, gloryglyphlv + 1);
  return row && { grown: { gloryglyphlv: gloryglyphlv + 1 }, level: row.rest, items: row.cost };
}

export function upgrading(gear: Gear): Step | undefined {
  const next = upgradeRow(gear.dwBaseID, growthOf(gear).gloryupgradelv)?.nextLevel;
  const row = next ? upgradeRow(gear.dwBaseID, next) : undefined;
  return row && { grown: { gloryupgradelv: row.level }, level: row.level, items: row.upLevelCost };
}

export const refundOfResolve = (pieces: readonly Gear[]): Stack[] =>
  merged(
    pieces.flatMap((gear) => [
      ...(upgradeRow(gear.dwBaseID, growthOf(gear).gloryupgradelv)?.resolve ?? []),
      ...refundOfRebirth(gear).items,
    ]),
  );

// ---- both ----

/** The levels that an heir takes over and that a rebirth undoes. A glory piece keeps its own level in both. */
export function legacyOf(gear: Gear): Partial<Growth> {
  const { swlev, swhislev, glorystrengthenlv, gloryglyphlv } = growthOf(gear);
  return isGlory(gear) ? { glorystrengthenlv, gloryglyphlv } : { swlev, swhislev };
}

/** Whether a piece takes over the levels of the one that it replaces: if it has none above them. */
export function isHeir(piece: Gear, replaced: Gear): boolean {
  const [own, left] = [legacyOf(piece), legacyOf(replaced)].map(Object.values) as [number[], number[]];
  return slotOf(piece) === slotOf(replaced) && own.every((level, i) => level <= left[i]!);
}

export const isRaised = (gear: Gear): boolean => Object.values(legacyOf(gear)).some(Boolean);

export const REBORN: Partial<Growth> = { swlev: 0, swhislev: 0, glorystrengthenlv: 0, gloryglyphlv: 0 };

export function refundOfRebirth(gear: Gear): Bill {
  if (isGlory(gear)) {
    const { dwBaseID, glorystrengthenlv = 0, gloryglyphlv = 0 } = gear;
    const rows = [strengthenRow(dwBaseID, glorystrengthenlv), inscriptionRow(dwBaseID, gloryglyphlv)];
    return { items: merged(rows.flatMap((row) => row?.reborn ?? [])) };
  }
  const rows = forgedRows(gear);
  return { items: rows.flatMap((row) => row?.itemReturn ?? []), coin: coinOf(rows[0]?.srcReturn) };
}
