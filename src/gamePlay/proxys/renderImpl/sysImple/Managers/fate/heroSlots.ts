import { onceFor } from '#game/resource/pattern/onceFor';
import { FateGridTpl } from './tpl/FateGridTpl.ts';

export const SlotSystem = { FATE: 0, RUNE: 1, TALENT: 2, TREASURE: 3, GEM: 4, GRIMOIRE: 5, BADGE: 6 } as const;
export type SlotSystem = (typeof SlotSystem)[keyof typeof SlotSystem];

/** What opens a hero's slots. In the client that is `card.hero`. */
export interface Wearer {
  readonly lev: number;
  readonly star: number;
  readonly spiritlv: number;
}

const bySlot = onceFor((rows: readonly FateGridTpl[]) => rows.toSorted((a, b) => a.gid - b.gid));

/** The slots of one system, each at its index. */
export function slotRows(type: SlotSystem): readonly FateGridTpl[] {
  return bySlot(FateGridTpl.where({ type }));
}

/** Those that a hero has open. */
export const openSlots = (type: SlotSystem, hero: Wearer, day?: number): FateGridTpl[] =>
  slotRows(type).filter((row) => isSlotOpen(row, hero, day));

/** A slot without a row is closed. Only those of fates and of gems wait for a `day` of the server. */
export function isSlotOpen(row: FateGridTpl | undefined, hero: Wearer, day = Number.POSITIVE_INFINITY): boolean {
  if (!row || hero.star < row.star) return false;
  switch (row.type) {
    case SlotSystem.FATE:
      return day >= row.day;
    case SlotSystem.TREASURE:
      return true;
    case SlotSystem.TALENT:
      return hero.lev >= row.lev && hero.spiritlv >= row.pos;
    case SlotSystem.GEM:
      return hero.lev >= row.lev && day > row.srcOpenDay;
    default:
      return hero.lev >= row.lev;
  }
}
