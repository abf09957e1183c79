// What a relic gives, what its next steps cost, and which of them can be paid.

import type { pbSingleGodWeapon } from '#game/kyr/netconnection/command';
import type { stGodWeaponAttr } from '#game/kyr/netconnection/generated/messages';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { RelicCmd } from './RelicCmd.ts';
import { getRefinementTpl } from './tpl/RelicRefinementTpl.ts';
import { getRelicTpl, type RelicTpl } from './tpl/RelicTpl.ts';
import { getRelicLevelTpl, type RelicUpLevelTpl } from './tpl/RelicUpLevelTpl.ts';

export type Relic = pbSingleGodWeapon;

/** A released relic as far as the player has brought it: one that he doesn't own stands at its beginning. */
export interface RelicEntry {
  info?: Relic;
  starTpl: RelicTpl;
  levTpl: RelicUpLevelTpl;
}

/** So much of an item or of a currency. */
export interface RelicCost {
  dwBaseId: number;
  dwCount: number;
}

/** How much the player has of an item or a currency. */
type Held = (id: number) => number;

/** Nothing for a relic whose star or level has no row. */
export function entryOf(sign: number, info?: Relic): RelicEntry | undefined {
  const starTpl = getRelicTpl(sign, info?.star ?? 0);
  const levTpl = getRelicLevelTpl(sign, info?.lev ?? 0);
  return starTpl && levTpl && { info, starTpl, levTpl };
}

export const nextStarOf = ({ starTpl }: RelicEntry) => getRelicTpl(starTpl.sign, starTpl.star + 1);
export const nextLevelOf = ({ levTpl }: RelicEntry) => getRelicLevelTpl(levTpl.sign, levTpl.level + 1);

export const unlockCost = ({ actCost: [dwBaseId, dwCount] }: RelicTpl): RelicCost[] =>
  dwBaseId && dwCount !== undefined ? [{ dwBaseId, dwCount }] : [];
export const levelCost = (next: RelicUpLevelTpl): RelicCost[] => [...next.upLevelCost, ...next.upLevelCostSrc];

export const attackOf = ({ starTpl, levTpl }: RelicEntry): number => starTpl.relicAtk + levTpl.relicAtk;
export const grownAttrs = ({ starTpl, levTpl }: RelicEntry): AttrEntry[] =>
  AttrType.combineAttrs(starTpl.starAttr, levTpl.levelAttr);

// ---- refinement ----

const ATTACK = 1;

/** One entry of a relic's refinement, open or not. */
export interface RefinementSlot {
  /** From 1. */
  index: number;
  openCost: number;
  level: number;
  isAttack: boolean;
  /** What it holds, once it is open. */
  nowInfo?: stGodWeaponAttr;
}

export const isLocked = ({ state }: stGodWeaponAttr): boolean => Boolean(state & (1 << RelicCmd.EM_EMSTATE_ES_LOCK));
export const isPerfect = ({ state }: stGodWeaponAttr): boolean =>
  Boolean(state & (1 << RelicCmd.EM_EMSTATE_ES_PERFECT));

export function refinementSlots({ index: sign, attrs }: Relic): RefinementSlot[] {
  const row = getRefinementTpl(sign);
  if (!row) return [];
  return row.openRefinement.map(([index = 0, openCost = 0], i) => ({
    index,
    openCost,
    level: row.openRefinementCond[i]?.[1] ?? 0,
    isAttack: row.refinementType[i]?.[1] === ATTACK,
    nowInfo: attrs.find((entry) => entry.index === index),
  }));
}

/** Entries open in the order of their numbers. */
export const isNextToOpen = ({ attrs }: Relic, index: number): boolean =>
  index === 1 || attrs.some((entry) => entry.index === index - 1);

/** Whether only its keys are still asked for. */
export const isReadyToOpen = (relic: Relic, { nowInfo, level, index }: RefinementSlot): boolean =>
  !nowInfo && relic.lev >= level && isNextToOpen(relic, index);

export const canOpenSlot = (relic: Relic, slot: RefinementSlot, keys: number): boolean =>
  isReadyToOpen(relic, slot) && keys >= slot.openCost;

/** One entry has to stay free for a refinement to change. */
export const isLastUnlocked = ({ attrs }: Relic, entry: stGodWeaponAttr): boolean =>
  !isLocked(entry) && attrs.every((other) => other.index === entry.index || isLocked(other));

export function refinementCost({ index: sign, attrs }: Relic): number {
  const row = getRefinementTpl(sign);
  const extras = attrs.filter(isLocked).map(({ index }) => row?.refinementCostArr[index - 1]?.[1] ?? 0);
  return extras.reduce((sum, extra) => sum + extra, row?.refinementBaseCost ?? 0);
}

// ---- what can be done ----

/** Which steps the player could pay for now. `key` is the item that opens an entry. */
export function marksOf(entry: RelicEntry, held: Held, key: number) {
  const { info, starTpl } = entry;
  const covers = (costs?: readonly RelicCost[]) =>
    costs?.every(({ dwBaseId, dwCount }) => held(dwBaseId) >= dwCount) ?? false;
  if (!info) return { unlock: covers(unlockCost(starTpl)), level: false, star: false, refinement: false };
  const next = nextLevelOf(entry);
  return {
    unlock: false,
    level: covers(next && levelCost(next)),
    star: covers(nextStarOf(entry)?.upStarCost),
    refinement: starTpl.canReinement !== 0 && refinementSlots(info).some((slot) => canOpenSlot(info, slot, held(key))),
  };
}

/** The qualities that the tabs of a list of relics keep; the first keeps all. */
const TAB_QUALITIES = [undefined, 3, 2, 1, 0];

/** What can be unlocked first, then what is owned, then the rest; the best of each first. */
export function listRelics(all: readonly RelicEntry[], tab: number, canUnlock: (sign: number) => boolean) {
  const quality = TAB_QUALITIES[tab];
  const group = ({ info, starTpl }: RelicEntry) => (info ? 1 : canUnlock(starTpl.sign) ? 0 : 2);
  return all
    .filter(({ starTpl }) => quality === undefined || starTpl.quality === quality)
    .sort(
      (a, b) =>
        group(a) - group(b) ||
        b.starTpl.quality - a.starTpl.quality ||
        b.starTpl.star - a.starTpl.star ||
        b.levTpl.level - a.levTpl.level ||
        b.starTpl.sign - a.starTpl.sign,
    );
}

function attrsOfRelic(relic: Relic): AttrEntry[] {
  const entry = entryOf(relic.index, relic);
  const refined = relic.attrs.flatMap(({ attrs }) => attrs);
  return entry ? [...grownAttrs(entry), ...refined.map((one) => ({ type: one.attrtype, value: one.attrvalue }))] : [];
}

/** Every relic that somebody owns counts for all of his heroes, worn or not. */
export const relicBonus: Way = {
  name: '神器',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { godweapons = [] }) => AttrType.combineAttrs(godweapons.flatMap(attrsOfRelic), []),
};
