/** Whoever has something to be done. */
interface Asker {
  readonly waits: boolean;
  /** Those who have the same take turns within it. All who are on their way into the game share the one of nobody. */
  readonly turn: object | undefined;
  /** Does one thing. */
  serve(): void;
}

/**
 * Serves one thing after the other, and lets the world hear others in between. When more is asked for than can be done, whoever
 * has had least comes first: so whoever asks for much waits for himself, however many they are, and nobody else waits for them.
 */
export class Turns {
  /** Somebody has just been served: the next one comes when everybody has been heard. */
  busy = false;
  private readonly turns = new Map<object | undefined, Set<Asker>>();
  /** How much each has had since nobody waited. */
  private readonly served = new Map<object | undefined, number>();
  private last?: object;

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

  /** Who is on his way in comes every other time, or a crowd of players would keep him out. */
  private choose(): object | undefined {
    if (this.last && this.turns.has(undefined)) return undefined;
    const had = (turn: object | undefined) => (turn ? (this.served.get(turn) ?? 0) : Infinity);
    return [...this.turns.keys()].reduce((least, turn) => (had(turn) < had(least) ? turn : least));
  }

  private next(): void {
    this.busy = this.turns.size > 0;
    if (!this.busy) {
      this.served.clear();
      return;
    }
    setImmediate(() => this.next());
    const turn = this.choose();
    const askers = this.turns.get(turn)!;
    const [asker] = askers;
    askers.delete(asker!);
    this.turns.delete(turn);
    if (askers.size) this.turns.set(turn, askers);
    this.served.set(turn, (this.served.get(turn) ?? 0) + 1);
    this.last = turn;
    try {
      asker!.serve();
    } catch (error) {
      this.complain(error);
    }
    if (asker!.waits) this.add(asker!);
  }
}
