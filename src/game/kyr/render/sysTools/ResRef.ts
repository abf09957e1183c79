import { RefCounter } from '#game/resource/loader/RefCounter';

/** Figures and effects come back, and are costly to make: they stay for three minutes after their last user has left. */
const DELAY = 180_000;
const references = new RefCounter<ResRef>(DELAY, (resource) => resource.disposeRes());

/** A resource that is shared by all who use it, and given back when nobody has used it for a while. */
export abstract class ResRef {
  readonly resName: string;

  constructor(resName: string) {
    this.resName = resName;
  }

  /** How many use it. */
  get refNum(): number {
    return references.count(this);
  }

  checkAddRef(owner: object): void {
    references.add(this, owner);
  }

  checkDelRef(owner: object): void {
    references.remove(this, owner);
  }

  /** Gives its memory back. */
  abstract disposeRes(): void;

  /** Gives back what has been idle long enough; the start-up asks for it every second. */
  static updateRef(delay?: number): void {
    references.sweep(delay);
  }

  /** Gives back everything that nobody uses now. */
  static clearCheckingRes(): void {
    references.sweep(0);
  }
}
