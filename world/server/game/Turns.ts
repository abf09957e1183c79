/** Whoever has something to be done. */
interface Asker {
  readonly waits: boolean;
  /** With whom he shares his turns: with a crowd, perhaps, and in that with those who come from the same place. */
  readonly shares: readonly string[];
  /** Does one thing. */
  serve(): void;
}

/** Who waits, in the order of their turns. Those who share one are a circle of their own within it. */
class Circle {
  private readonly places = new Map<unknown, Circle | Asker>();

  add(asker: Asker, [shared, ...rest]: readonly string[]): void {
    if (shared === undefined) {
      this.places.set(asker, asker);
      return;
    }
    const circle = (this.places.get(shared) as Circle | undefined) ?? new Circle();
    this.places.set(shared, circle);
    circle.add(asker, rest);
  }

  next(): Asker | undefined {
    const [first] = this.places;
    if (!first) return undefined;
    const [place, who] = first;
    this.places.delete(place);
    if (!(who instanceof Circle)) return who;
    const asker = who.next();
    if (who.places.size) this.places.set(place, who);
    return asker;
  }
}

/**
 * Serves all in turn, one thing each, and lets the world hear others in between. So whoever asks for much waits for himself,
 * and nobody else waits for him.
 */
export class Turns {
  /** Somebody has just been served: the next one comes when everybody has been heard. */
  busy = false;
  private readonly askers = new Circle();

  constructor(private readonly complain: (error: unknown) => void) {}

  /** He is served at once if nobody else is. */
  ask(asker: Asker): void {
    this.askers.add(asker, asker.shares);
    if (!this.busy) this.next();
  }

  private next(): void {
    const asker = this.askers.next();
    this.busy = asker !== undefined;
    if (!asker) return;
    setImmediate(() => this.next());
    try {
      asker.serve();
    } catch (error) {
      this.complain(error);
    }
    if (asker.waits) this.askers.add(asker, asker.shares);
  }
}
