// What the top heroes of the resonance crystal share with those in its slots: of each place, the least that all of them have.

import type { pbAmulet, stItem, stItemForFate, stSingleCardInfo } from '#game/kyr/netconnection/command';
import { FateTpl } from '#game/resource/pattern/FateTpl';
import { GemTpl } from '#game/resource/pattern/GemTpl';
import { RuneTpl } from '#game/resource/pattern/RuneTpl';
import { EquipType } from './EquipType.ts';
import { equipRow } from './equipTables.ts';
import { growthOf, isGlory, scoreOf } from './gearRules.ts';

export const TOP_HEROES = 6;

export const Shared = { EQUIP: 1, FATE: 2, RUNE: 3, GEM: 4 } as const;

interface Entries {
  [Shared.EQUIP]: stItem;
  [Shared.FATE]: stItemForFate;
  [Shared.RUNE]: pbAmulet;
  /** A gem is its id. */
  [Shared.GEM]: number;
}
export type SharedKind = keyof Entries;

interface Row {
  readonly crystalLev: number;
}

/** A thing, the top hero that wears it, and its row. */
export interface Lent<Kind extends SharedKind = SharedKind> {
  card: stSingleCardInfo;
  equip: Entries[Kind];
  tpl: Row;
}

interface Found<Kind extends SharedKind> {
  equip: Entries[Kind];
  tpl: Row | undefined;
  slot: number;
  /** What decides among those of one resonance level, in this order. */
  ties?: number[];
}

const WORN: { [Kind in SharedKind]: (hero: stSingleCardInfo) => Found<Kind>[] } = {
  [Shared.EQUIP]: ({ equips }) =>
    equips.flatMap((equip): Found<typeof Shared.EQUIP> | [] => {
      const tpl = equipRow(equip.dwBaseID);
      const slot = tpl?.equipType ?? 0;
      if (slot < EquipType.GLORY_WEP) return { equip, tpl, slot };
      return isGlory(equip) ? { equip, tpl, slot, ties: [growthOf(equip).gloryupgradelv, scoreOf(equip)] } : [];
    }),
  [Shared.FATE]: ({ fates }) =>
    fates.map((equip) => ({
      equip,
      tpl: FateTpl.peek(equip.baseId)?.[equip.level],
      slot: equip.cellIndex,
    })),
  [Shared.RUNE]: ({ amulets }) => amulets.map((equip) => ({ equip, tpl: RuneTpl.peek(equip.baseid), slot: equip.pos })),
  [Shared.GEM]: ({ gemstones }) => gemstones.map((equip, slot) => ({ equip, tpl: GemTpl.peek(equip), slot })),
};

const compare = (a: readonly number[], b: readonly number[]) => a.map((key, i) => key - b[i]!).find(Boolean) ?? 0;

/** The weakest things that the heroes wear in a slot, or none unless all six have one there. */
export function lentBy<Kind extends SharedKind>(
  heroes: readonly stSingleCardInfo[],
  kind: Kind,
  slot: number,
): Lent<Kind>[] {
  const worn = heroes.flatMap((card) =>
    WORN[kind](card).flatMap(({ equip, tpl, ties = [], ...found }) =>
      tpl && found.slot === slot ? [{ lent: { card, equip, tpl }, keys: [tpl.crystalLev, ...ties] }] : [],
    ),
  );
  if (worn.length < TOP_HEROES) return [];
  const [least] = worn.map(({ keys }) => keys).sort(compare);
  const weakest = worn.filter(({ keys }) => compare(keys, least!) === 0).map(({ lent }) => lent);
  if (kind !== Shared.GEM) return weakest;
  // gems of one id can't be told apart
  return [...new Map(weakest.map((lent) => [lent.equip, lent])).values()].sort(
    (a, b) => Number(a.equip) - Number(b.equip),
  );
}
