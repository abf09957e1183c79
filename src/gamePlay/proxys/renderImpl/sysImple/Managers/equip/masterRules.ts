// A master is a bonus for a whole family of a hero's gear: its weakest member decides.

import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { GemTpl } from '#game/resource/pattern/GemTpl';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Hero } from '../card/strength/Hero.ts';
import type { Owner, Way } from '../card/strength/Way.ts';
import { isOpenAt } from '../funcOpen/conditions.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { FuncOpenTpl } from '../funcOpen/tpl/FuncOpenTpl.ts';
import { EquipType } from './EquipType.ts';
import { equipRow, masterRows } from './equipTables.ts';
import {
  attrsOfPiece,
  type Gear,
  GLORY_SLOTS,
  growthOf,
  NORMAL_SLOTS,
  slotOf,
  suitAttrs,
  summed,
} from './gearRules.ts';

const SOCKETS = 12;
/** An awakened gem stands for the sockets of its position. */
const SOCKETS_A_POSITION = 3;

/** A hero with the pieces that he wears, or would wear. */
type Wearer = Omit<Hero, 'equips'> & { readonly equips: readonly Gear[] };

/** One place of a family: what is in it, if anything, and how far that has come. */
export interface Member {
  item?: Gear & { level?: number; starlv?: number };
  value: number;
}

interface Family {
  /** What has to be open for it to count. */
  funcId?: number;
  places: readonly number[];
  /** What is in one of them; nothing while that is empty. */
  memberAt(hero: Wearer, place: number): Member | undefined;
}

const worn = (places: readonly number[], measure: (gear: Gear) => number): Family => ({
  places,
  memberAt({ equips }, place) {
    const item = equips.find((gear) => slotOf(gear) === place);
    return item && { item, value: measure(item) };
  },
});

const glory = (level: 'gloryupgradelv' | 'glorystrengthenlv' | 'gloryglyphlv'): Family => ({
  funcId: FunID.GLORY_EQUIP,
  ...worn(GLORY_SLOTS, (gear) => growthOf(gear)[level]),
});

const fates: Family = {
  funcId: FunID.FATE,
  places: [...Array(EquipType.MAX_FATE_SLOT_CNT).keys()],
  memberAt(hero, cell) {
    const fate = hero.fates.find(({ cellIndex }) => cellIndex === cell);
    return fate && { item: { dwBaseID: fate.baseId, level: fate.level, starlv: fate.starlv }, value: fate.level };
  },
};

const gems: Family = {
  funcId: FunID.GEM,
  places: [...Array(SOCKETS).keys()],
  memberAt({ gemstones, awakenstone }, socket) {
    const id = gemstones[socket] || awakenstone[Math.floor(socket / SOCKETS_A_POSITION)]?.stoneid;
    return id ? { item: { dwBaseID: id }, value: GemTpl.peek(id)?.lev ?? 0 } : undefined;
  },
};

/** The masters that are a hero's own. That of the star chart is its owner's, and is added there. */
export const FAMILIES: Readonly<Record<number, Family | undefined>> = {
  [EquipType.NORMAL_ORDER]: worn(NORMAL_SLOTS, ({ dwBaseID }) => equipRow(dwBaseID)!.order),
  [EquipType.GLORY_EQUIP_LEVEL]: glory('gloryupgradelv'),
  [EquipType.GLORY_EQUIP_STR_LEVEL]: glory('glorystrengthenlv'),
  [EquipType.GLORY_INSCRIPTION_LEVEL]: glory('gloryglyphlv'),
  [EquipType.FATE_LEVEL]: fates,
  [EquipType.GEM_LEVEL]: gems,
};

/** His level is all that others know of how far somebody has come, and a hero is equally strong for whoever looks. */
function isOpenTo({ playerlv = 0 }: Owner, funcId = 0): boolean {
  const row = FuncOpenTpl.peek(funcId);
  return !row || isOpenAt(row, (what) => (what === 'level' ? playerlv : Infinity));
}

export function membersOf(type: number, hero: Wearer): Member[] {
  const { places, memberAt } = FAMILIES[type]!;
  return places.map((place) => memberAt(hero, place) ?? { value: 0 });
}

/** How far the whole family has come: 0 while a place in it is empty. */
export function masterValue(type: number, hero: Wearer, owner: Owner): number {
  const family = FAMILIES[type];
  if (!family || !isOpenTo(owner, FunID.STRENGTHEN_MASTER) || !isOpenTo(owner, family.funcId)) return 0;
  let least = Infinity;
  for (const place of family.places) {
    const member = family.memberAt(hero, place);
    if (!member) return 0;
    least = Math.min(least, member.value);
  }
  return least;
}

/** The row that a value has reached, and the one after it. `page` is that of the star chart, from 1. */
export function masterStep(type: number, value: number, page = 0) {
  const rows = masterRows(type, page);
  const counts = value > 0 || type === EquipType.NORMAL_ORDER;
  return {
    reached: counts ? rows.findLast(({ rest }) => rest <= value) : undefined,
    next: rows.find(({ rest }) => rest > value),
  };
}

export const masterAttrs = (type: number, value: number, page = 0): readonly AttrEntry[] =>
  masterStep(type, value, page).reached?.attr ?? [];

const TYPES = Object.keys(FAMILIES).map(Number);

/** Pieces, suits and masters. */
export const equipment = {
  name: '装备',
  kind: AttrDisType.CARD_INS,
  attrs(hero: Wearer, owner: Owner) {
    const { equips, fates, gemstones, awakenstone } = hero;
    // most of the heroes in a bag have nothing on
    if (!equips.length && !fates.length && !gemstones.length && !awakenstone.length) return [];
    const masters = TYPES.map((type) => masterAttrs(type, masterValue(type, hero, owner)));
    return summed(...equips.map(attrsOfPiece), suitAttrs(equips), ...masters);
  },
} satisfies Way;
