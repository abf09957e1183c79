/** Whoever has something to be done. */
interface Asker {
  readonly waits: boolean;
  /** Does one thing. */
  serve(): void;
}

/**
 * Serves all in turn, one thing each, and lets the world hear others in between. So whoever asks for much waits for himself,
 * and nobody else waits for him.
 */
export class Turns {
  /** Somebody has just been served: the next one comes when everybody has been heard. */
  busy = false;
  private readonly askers = new Set<Asker>();

  constructor(private readonly complain: (error: unknown) => void) {}

  /** He is served at once if nobody else is. */
  ask(asker: Asker): void {
    this.askers.add(asker);
    if (!this.busy) this.next();
  }

  private next(): void {
    const [asker] = this.askers;
    this.busy = asker !== undefined;
    if (!asker) return;
    setImmediate(() => this.next());
    this.askers.delete(asker);
    try {
      asker.serve();
    } catch (error) {
      this.complain(error);
    }
    if (asker.waits) this.askers.add(asker);
  }
}
