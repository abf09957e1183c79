interface Mishap {
  side: 'client' | 'server';
  /** With its stack, as far as it has one. */
  text: string;
}

/** The errors of both sides. Each ends the game at its next frame, unless it was expected. */
export class Mishaps {
  /** Gets them instead, for whoever wants to play on. */
  listener?: (mishap: Mishap) => void;
  private readonly allowed: (string | RegExp)[] = [];
  private open: Mishap[] = [];

  /** From now on errors with this in their text are what the test is about. */
  allow(...texts: (string | RegExp)[]): void {
    this.allowed.push(...texts);
  }

  add(side: Mishap['side'], error: unknown): void {
    const text = error instanceof Error ? (error.stack ?? error.message) : String(error);
    if (this.allowed.some((one) => (typeof one === 'string' ? text.includes(one) : one.test(text)))) return;
    if (this.listener) this.listener({ side, text });
    else this.open.push({ side, text });
  }

  /** Throws those that have happened since it was last asked. */
  check(): void {
    if (!this.open.length) return;
    const texts = new Set(this.open.map(({ side, text }) => `an error in the ${side}: ${text}`));
    this.open = [];
    throw new Error([...texts].slice(0, 5).join('\n\n'));
  }
}
