// What equipment gives. Tips, previews, a hero's power and the battle all ask here.

import type { stItem } from '#game/kyr/netconnection/command';
import type { AttrEntry, AttrTotals } from '#game/resource/pattern/attrLists';
import type { EquipTpl } from '#game/resource/pattern/EquipTpl';
import { onceFor } from '#game/resource/pattern/onceFor';
import { type AttrDic, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { EquipType } from './EquipType.ts';
import {
  awakenRow,
  equipRow,
  inscriptionRow,
  intensifyRow,
  ratioRow,
  strengthenRow,
  suitRows,
  upgradeRow,
} from './equipTables.ts';

type Attrs = readonly AttrEntry[];

/** How far a piece was raised: a normal one by the first two, a glory piece by the others. */
export type Growth = Pick<stItem, 'swlev' | 'swhislev' | 'glorystrengthenlv' | 'gloryglyphlv' | 'gloryupgradelv'>;

/** A piece of equipment as the rules know it. */
export interface Gear extends Readonly<Partial<Growth>> {
  readonly dwBaseID: number;
}

const WHOLE = 10000;

const slotsFrom = (first: number, length: number) => Array.from({ length }, (_, i) => first + i);
export const NORMAL_SLOTS: readonly number[] = slotsFrom(EquipType.WEP, EquipType.NORMAL_EQUIP_CNT);
export const GLORY_SLOTS: readonly number[] = slotsFrom(EquipType.GLORY_WEP, EquipType.GLORY_EQUIP_CNT);

export const slotOf = ({ dwBaseID }: Gear): number => equipRow(dwBaseID)?.equipType ?? -1;
export const isNormal = ({ dwBaseID }: Gear): boolean => equipRow(dwBaseID)?.type === EquipType.NORMAL;
export const isGlory = ({ dwBaseID }: Gear): boolean => equipRow(dwBaseID)?.type === EquipType.GLORY;

/** The player's level that it takes to wear a piece. Normal ones take none. */
export const levelToWear = (gear: Gear): number => (isGlory(gear) ? equipRow(gear.dwBaseID)!.reqLevel : 0);

/** All five levels. What isn't said is that of a new piece: a glory piece begins at the level that it takes to wear it. */
export function growthOf(gear: Gear): Growth {
  const { swlev = 0, swhislev = 0, glorystrengthenlv = 0, gloryglyphlv = 0 } = gear;
  const gloryupgradelv = gear.gloryupgradelv || levelToWear(gear);
  return { swlev, swhislev, glorystrengthenlv, gloryglyphlv, gloryupgradelv };
}

/** Each type once, the lowest first. */
export const summed = (...lists: Attrs[]): AttrEntry[] => Object.values(lists.reduce<AttrDic>(AttrType.addAttrs, {}));

/** A type without a factor stays as it is. */
const scaled = (attrs: Attrs = [], factors: AttrTotals = {}): AttrEntry[] =>
  attrs.map(({ type, value }) => ({ type, value: (value * (factors[type] || WHOLE)) / WHOLE }));

const upgradeOf = (gear: Gear) => upgradeRow(gear.dwBaseID, growthOf(gear).gloryupgradelv);

export const baseAttrs = (gear: Gear): AttrEntry[] => scaled(equipRow(gear.dwBaseID)?.attr, upgradeOf(gear)?.base);

export const intensifyAttrs = (gear: Gear): AttrEntry[] =>
  scaled(intensifyRow(gear.swlev ?? 0, slotOf(gear))?.attrArr, ratioRow(gear.dwBaseID)?.intenDic);

export const awakenAttrs = (gear: Gear): AttrEntry[] =>
  scaled(awakenRow(gear.swhislev ?? 0, slotOf(gear))?.attrArr, ratioRow(gear.dwBaseID)?.wakeDic);

export function strengthenAttrs(gear: Gear): AttrEntry[] {
  const row = strengthenRow(gear.dwBaseID, gear.glorystrengthenlv ?? 0);
  return row ? summed(scaled(row.attr, upgradeOf(gear)?.strengthen), row.fixedAttr) : [];
}

const stageAttrs = (gear: Gear, stages: number) =>
  scaled(inscriptionRow(gear.dwBaseID, stages)?.attr, upgradeOf(gear)?.inscription);

export function inscriptionAttrs(gear: Gear): AttrEntry[] {
  const stages = gear.gloryglyphlv ?? 0;
  return summed(stageAttrs(gear, stages), inscriptionRow(gear.dwBaseID, stages)?.fixedAttr ?? []);
}

/** What the stage after so many brings to a piece, besides completing a level. */
export function gainOfStage(gear: Gear, stages: number): AttrEntry[] {
  const before = stageAttrs(gear, stages).map(({ type, value }) => ({ type, value: -value }));
  return summed(stageAttrs(gear, stages + 1), before).filter(({ value }) => value > 0);
}

/** Its own, intensified and awakened: all that a normal piece has. */
export const forgedAttrs = (gear: Gear): AttrEntry[] =>
  summed(baseAttrs(gear), intensifyAttrs(gear), awakenAttrs(gear));

/** What pieces of a kind give, by how far they were raised: thousands wear the same. */
const knownOf = onceFor((_kind: EquipTpl) => new Map<string, Attrs>());

/** The list is shared: leave it as it is. */
export function attrsOfPiece(gear: Gear): Attrs {
  const kind = equipRow(gear.dwBaseID);
  if (!kind) return [];
  const { swlev, swhislev, glorystrengthenlv, gloryglyphlv, gloryupgradelv } = growthOf(gear);
  const known = knownOf(kind);
  const key = `${swlev}-${swhislev}-${glorystrengthenlv}-${gloryglyphlv}-${gloryupgradelv}`;
  if (!known.has(key)) {
    const forged = forgedAttrs(gear);
    known.set(key, isGlory(gear) ? summed(forged, strengthenAttrs(gear), inscriptionAttrs(gear)) : forged);
  }
  return known.get(key)!;
}

/** By this pieces are compared. Intensifying and awakening don't count: they can be passed on. */
export function scoreOf(gear: Gear): number {
  const { dwBaseID, glorystrengthenlv = 0, gloryglyphlv = 0 } = gear;
  const own = equipRow(dwBaseID)?.cp ?? 0;
  if (!isGlory(gear)) return own;
  return (
    own + (strengthenRow(dwBaseID, glorystrengthenlv)?.cp ?? 0) + (inscriptionRow(dwBaseID, gloryglyphlv)?.cp ?? 0)
  );
}

/** How many pieces of each suit there are. */
export function suitCounts(worn: readonly Gear[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const { dwBaseID } of worn) {
    const suit = equipRow(dwBaseID)?.suitID;
    if (suit) counts.set(suit, (counts.get(suit) ?? 0) + 1);
  }
  return counts;
}

export const suitAttrs = (worn: readonly Gear[]): AttrEntry[] =>
  [...suitCounts(worn)].flatMap(([suit, count]) =>
    suitRows(suit).flatMap(({ process, attr }) => (process <= count ? attr : [])),
  );
