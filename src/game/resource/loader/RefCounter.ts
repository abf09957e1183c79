import { clock } from '#engine';

/** Knows who uses what, and gives a thing back some time after its last user has left. */
export class RefCounter<Key = string> {
  private readonly delay: number;
  private readonly release: (key: Key) => void;
  private readonly users = new Map<Key, Set<object>>();
  /** What nobody uses any more, and since when. */
  private readonly idle = new Map<Key, number>();

  constructor(delay: number, release: (key: Key) => void) {
    this.delay = delay;
    this.release = release;
  }

  /** A user counts once, however often it is added. */
  add(key: Key, user: object): void {
    const users = this.users.get(key);
    if (users) users.add(user);
    else this.users.set(key, new Set([user]));
    this.idle.delete(key);
  }

  /** Gives true when this was the last user. */
  remove(key: Key, user: object): boolean {
    const users = this.users.get(key);
    if (!users?.delete(user) || users.size) return false;
    this.users.delete(key);
    this.idle.set(key, clock.now);
    return true;
  }

  has(key: Key, user: object): boolean {
    return this.users.get(key)?.has(user) ?? false;
  }

  count(key: Key): number {
    return this.users.get(key)?.size ?? 0;
  }

  /** Gives back what has been idle for so many ms; with 0 all of it. */
  sweep(delay = this.delay): void {
    for (const [key, since] of this.idle) if (clock.now - since >= delay) this.drop(key);
  }

  /** Gives back one thing now, if nobody uses it. */
  drop(key: Key): void {
    if (this.idle.delete(key)) this.release(key);
  }
}
