/*
 * Declares how plain options become a monster with a hero's Figure type.
 */
import type { Figure } from './hero.d.mts';

export function monster(options: Record<string, string | number | boolean>): Figure;
