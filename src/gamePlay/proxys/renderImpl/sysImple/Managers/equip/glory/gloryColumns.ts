// A glory piece before and after, side by side.

import type { rongyao5UI } from '#ui/rongyao5UI';
import type { rongyao9UI } from '#ui/rongyao9UI';
import { whole } from '../display.ts';
import { baseAttrs, type Gear, inscriptionAttrs, strengthenAttrs } from '../gearRules.ts';

/**
 * Each tuple pairs the two lists of one attribute group with the function that computes it, so
 * both columns follow the same rule. Without a next state the right-hand lists are emptied, which
 * clears earlier values.
 */
export function showColumns(view: rongyao5UI | rongyao9UI, now: Gear, next: Gear | undefined): void {
  for (const [nowList, nextList, attrsOf] of [
    [view.listNowBaseAttr, view.listNextBaseAttr, baseAttrs],
    [view.listNowStrAttr, view.listNextStrAttr, strengthenAttrs],
    [view.listNowInscripotionAttr, view.listNextInscriptionAttr, inscriptionAttrs],
  ] as const) {
    nowList.array = whole(attrsOf(now));
    nextList.array = next ? whole(attrsOf(next)) : [];
  }
}
