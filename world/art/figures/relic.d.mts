/*
 * Types the builder that turns one set of plain options into a battle figure.
 */
import type { Figure } from './hero.d.mts';

export function relic(options: Record<string, string | number | boolean>): Figure;
