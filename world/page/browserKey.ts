/** Where the keys lie: that of the account which plays, and that of the one which rests. */
const PLAYS = 'player';
const RESTS = 'otherPlayer';

/** By what this browser proves that an account is its own. Where nothing can be kept, it lasts as long as the page. */
export const browserKey = {
  get(): string {
    const kept = read(PLAYS) || made;
    keep(PLAYS, kept);
    return kept;
  },

  /** From now on the browser's other account plays, which is a new one at first. Neither is ever lost. */
  swap(): void {
    const next = read(RESTS) || newKey();
    keep(RESTS, browserKey.get());
    keep(PLAYS, next);
  },
};

const made = newKey();

function newKey(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

function read(name: string): string | null {
  try {
    return localStorage.getItem(name);
  } catch {
    return null;
  }
}

function keep(name: string, key: string): void {
  try {
    localStorage.setItem(name, key);
  } catch {}
}
