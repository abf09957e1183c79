/*
 * Declares the battle's row and leaves running the page to the shared comparison with the bare
 * renderer.
 */
import type { BenchRow } from './row.ts';
import { againstBare, twoSides } from './rowAgainstBare.ts';

export const rows: BenchRow[] = [
  againstBare(
    'a frame of a full battle: 18 figures, 300 pictures, 100 texts, against the bare renderer',
    'battle-page.ts',
    twoSides([1, 2, 3]),
  ),
];
