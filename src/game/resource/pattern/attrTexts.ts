import { AttrTpl } from './AttrTpl.ts';

/** What the player calls an attribute. */
export function attrName(type: number): string {
  return AttrTpl.get(type)?.showName ?? '';
}

/** How much of it, as the player reads it. Percentages are kept in ten-thousandths. */
export function attrAmount(type: number, value: number): string {
  return AttrTpl.get(type)?.isPercent ? `${(value / 100).toFixed(1)}%` : String(Math.round(value));
}
