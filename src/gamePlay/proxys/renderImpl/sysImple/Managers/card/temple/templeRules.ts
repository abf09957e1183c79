// What a sacrifice brings, and where a rollback leads at what price. The world decides by the same rules.
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import type { Price } from '../cardMain/levelRules.ts';
import { summed } from '../cardMain/refundRules.ts';
import { Hold } from '../Hold.ts';
import { ERollBackType } from './TempleCmd.ts';
import { CardBackTpl } from './tpl/CardBackTpl.ts';
import { CardRecoveryTpl } from './tpl/CardRecoveryTpl.ts';

/** How many heroes one sacrifice takes. */
export const NUM_BACK = 500;
/** The `way` of the stars that are left at the altar. */
export const BY_ALTAR = 1;
/** What holds other heroes back is no reason against a rollback: it is what undoes them. */
export const UNDONE_BY_ROLLBACK: readonly number[] = [Hold.STAR_TASKS, Hold.JEWEL];

/** By `ERollBackType`: the global parameters with the star at which it leaves a hero, and the highest level. */
export const ROLLBACK_TO = [
  { star: 365, level: 364 },
  { star: 348, level: 349 },
] as const;

/** The kind of rollback that takes heroes of this star, if any does. */
export function rollbackKindOf(star: number, parameter: (id: number) => number): number | undefined {
  const kind = ROLLBACK_TO.findLastIndex((to) => star > parameter(to.star));
  return kind < 0 ? undefined : kind;
}

export function priceOfRollback(star: number, kind: number): Price | undefined {
  const row = CardRecoveryTpl.peek(star);
  const [item = 0, value = 0] = row?.needItem ?? [];
  return row && { type: kind === ERollBackType.ERBT_NORMAL ? Coin.YB : item, value };
}

/** What heroes of these stars bring, beside what they have cost. */
export function rewardsOfSacrifice(stars: readonly number[]): Price[] {
  const rows = CardBackTpl.all;
  const found = stars.flatMap((star) => rows.find((row) => row.star === star) ?? []);
  return summed(found.flatMap(({ cost1, cost2 }) => [...splitAsPair(cost1), ...splitAsPair(cost2)]));
}
