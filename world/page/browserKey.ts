const NAME = 'player';

/** By what this browser proves that an account is its own. Where nothing can be kept, it lasts as long as the page. */
export const browserKey = {
  get(): string {
    const kept = read() || made;
    try {
      localStorage.setItem(NAME, kept);
    } catch {}
    return kept;
  },

  forget(): void {
    try {
      localStorage.removeItem(NAME);
    } catch {}
  },
};

const made = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join(
  '',
);

function read(): string | null {
  try {
    return localStorage.getItem(NAME);
  } catch {
    return null;
  }
}
