/** Whoever has something to be done. */
interface Asker {
  readonly waits: boolean;
  /** Those who have the same take turns within it. */
  readonly turn: unknown;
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
  private readonly turns = new Map<unknown, Set<Asker>>();

  constructor(private readonly complain: (error: unknown) => void) {}

  /** He is served at once if nobody else is. */
  ask(asker: Asker): void {
    this.add(asker);
    if (!this.busy) this.next();
  }

  private add(asker: Asker): void {
    const askers = this.turns.get(asker.turn) ?? new Set();
    this.turns.set(asker.turn, askers.add(asker));
  }

  private next(): void {
    const [first] = this.turns;
    this.busy = first !== undefined;
    if (!first) return;
    setImmediate(() => this.next());
    const [turn, askers] = first;
    const [asker] = askers;
    askers.delete(asker!);
    this.turns.delete(turn);
    if (askers.size) this.turns.set(turn, askers);
    try {
      asker!.serve();
    } catch (error) {
      this.complain(error);
    }
    if (asker!.waits) this.add(asker!);
  }
}
