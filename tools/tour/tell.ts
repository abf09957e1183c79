import type { Finding } from './Findings.ts';

/** So many lines of an error's stack say where it happened. */
const LINES = 6;

/** A finding for whoever has to mend it. */
export function tell({ kind, screen, about, says, steps, after }: Finding, seed: number): string {
  const what = kind === 'error' ? says.split('\n').slice(0, LINES).join('\n') : `${about}: ${says}`;
  const way = steps.map((step) => JSON.stringify(step).slice(1, -1)).join(', ') || 'none';
  return [`${kind} on ${screen}, ${what}`, `  seed ${seed}, at step ${after}; the steps there: ${way}`].join('\n');
}
