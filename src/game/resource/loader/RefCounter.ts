import { clock } from '#engine';

/** Knows who uses what, and gives a thing back some time after its last user has left. */
export class RefCounter {
  private readonly delay: number;
  private readonly release: (key: string) => void;
  private readonly users = new Map<string, Set<object>>();
  /** What nobody uses any more, and since when. */
  private readonly idle = new Map<string, number>();

  constructor(delay: number, release: (key: string) => void) {
    this.delay = delay;
    this.release = release;
  }

  /** A user counts once, however often it is added. */
  add(key: string, user: object): void {
    const users = this.users.get(key);
    if (users) users.add(user);
    else this.users.set(key, new Set([user]));
    this.idle.delete(key);
  }

  /** Gives true when this was the last user. */
  remove(key: string, user: object): boolean {
    const users = this.users.get(key);
    if (!users?.delete(user) || users.size) return false;
    this.users.delete(key);
    this.idle.set(key, clock.now);
    return true;
  }

  isUsed(key: string): boolean {
    return this.users.has(key);
  }

  /** Gives back what has been idle long enough, or all of it. */
  sweep(all = false): void {
    for (const [key, since] of this.idle) if (all || clock.now - since >= this.delay) this.drop(key);
  }

  /** Gives back one thing now, if nobody uses it. */
  drop(key: string): void {
    if (this.idle.delete(key)) this.release(key);
  }
}
