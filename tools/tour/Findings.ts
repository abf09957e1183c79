import type { Flaw } from './flaws.ts';
import type { Step } from './steps.ts';

export interface Finding {
  kind:
    | Flaw['kind']
    | 'silence'
    | 'unseen'
    | 'refusal'
    | 'broken promise'
    | 'lost place'
    | 'error'
    | 'dead end'
    | 'books'
    | 'dots'
    | 'growth'
    | 'stale'
    | 'misled'
    | 'twice'
    | 'unread'
    | 'lost'
    | 'unheard'
    | 'untold'
    | 'taken';
  screen: string;
  about: string;
  says: string;
  /** The few steps that lead there, from the city or from the start. */
  steps: Step[];
  /** How many steps he had taken in all. */
  after: number;
}

/** What is wrong with it, for whoever knows where that is. */
export type Loss = Pick<Finding, 'about' | 'says'>;

/** Each thing once, where he first met it. */
export class Findings {
  private readonly known = new Map<string, Finding>();

  get all(): Finding[] {
    return [...this.known.values()];
  }

  has(finding: Pick<Finding, 'kind' | 'screen' | 'about'>): boolean {
    return this.known.has(keyOf(finding));
  }

  add(finding: Finding): void {
    if (!this.has(finding)) this.known.set(keyOf(finding), finding);
  }
}

/** They are the same on whichever screen they happen. */
const ANYWHERE = ['error', 'books', 'taken'];

export function keyOf({ kind, screen, about }: Pick<Finding, 'kind' | 'screen' | 'about'>): string {
  return [kind, ANYWHERE.includes(kind) ? '' : screen, about].join('|');
}

/** So many lines of an error's stack say where it happened. */
const LINES = 6;

/** A finding for whoever has to mend it. */
export function tell({ kind, screen, about, says, steps, after }: Finding, seed: number): string {
  const what = kind === 'error' ? says.split('\n').slice(0, LINES).join('\n') : `${about}: ${says}`;
  const way = steps.map((step) => JSON.stringify(step).slice(1, -1)).join(', ') || 'none';
  return [`${kind} on ${screen}, ${what}`, `  seed ${seed}, at step ${after}; the steps there: ${way}`].join('\n');
}
