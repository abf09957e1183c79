import type { Offering } from './starRules.ts';

/** Slots for copies of a hero, and all others. */
export const PickKind = { CARD: 0, CAMP: 1 } as const;
/** The camp of slots that only take items. */
export const ITEM_CAMP = 99;

/** Each unit of an item is picked under an id of its own, which lies above those of all heroes. */
const IDS_AN_ITEM = 10_000;
const FIRST_ITEM_PICK = 1_000_000;
export const pickIdOf = (item: number, sequence: number): number => item * IDS_AN_ITEM + sequence;
/** The item behind a pick; 0 for a hero. */
export const itemOfPick = (id: number): number => (id >= FIRST_ITEM_PICK ? Math.floor(id / IDS_AN_ITEM) : 0);

/** A hero or a unit of an item, with what its slot has asked for. */
export interface Picked {
  isCard: boolean;
  starCardId: number;
  camp: number;
  star: number;
  OnlyID?: number;
  starid?: number;
}

/** How many are picked, by slot. */
export type Counts = Readonly<Record<number, number>>;
/** By `PickKind`, slot and pick id. */
export type Picks = Readonly<Record<number, Readonly<Record<number, Readonly<Record<number, Picked>>>>>>;

/** Whoever has the player pick heroes. What he is told never changes afterwards: he shows it, and sends it. */
export interface IStarUp {
  /** What the player is told to become of them, unless they are gone for good. */
  readonly pickNote?: string;
  refreshCardData(counts: Counts, picks: Picks): void;
}

/** Where the hero that they raise can be rolled back. */
export const ROLLED_BACK = '注：回退时100%返还消耗的英雄';

export const idsInSlot = (picks: Picks, kind: number, slot: number): number[] =>
  Object.keys(picks[kind]?.[slot] ?? {}).map(Number);

/** The picks as requests list them. */
export function offeringOf(picks: Picks): Required<Offering> {
  const lists: Required<Offering> = { Parm1OnlyId: [], Parm1Item: [], Parm2OnlyId: [], Parm2Item: [], Parm3Item: [] };
  const slots = Object.values(picks).flatMap((ofKind) => Object.values(ofKind));
  for (const [key, { isCard, camp }] of slots.flatMap((slot) => Object.entries(slot))) {
    const item = itemOfPick(Number(key));
    if (!item) lists[isCard ? 'Parm1OnlyId' : 'Parm2OnlyId'].push(Number(key));
    else if (isCard) lists.Parm1Item.push(item);
    else lists[camp === ITEM_CAMP ? 'Parm3Item' : 'Parm2Item'].push(item);
  }
  return lists;
}
