import { hurry } from '../../world/art/hands.ts';

const withoutEnding = (path: string) => path.replace(/\.\w+$/, '');

/** What is still being drawn or composed while the game already runs. */
export class Making {
  private readonly coming = new Map<string, Promise<void>>();
  /** How many things there were to make so far. */
  count = 0;

  /** How many of them are still missing. */
  get left(): number {
    return this.coming.size;
  }

  /** `address` is that of a file, or what the files have in common that come together. */
  add(address: string, made: Promise<unknown>): void {
    const forget = () => void this.coming.delete(address);
    this.coming.set(address, made.then(forget, forget));
    this.count++;
  }

  /** Has a file made next, if it is one of these, and waits for it. */
  async bring(path: string): Promise<void> {
    const name = withoutEnding(path);
    const awaited = [...this.coming].filter(([address]) => withoutEnding(address) === name);
    if (!awaited.length) return;
    // the pictures of an atlas or a font lie in a folder of its name
    const parts = `${name.replace('res/atlas/', '')}/`;
    hurry((address) => withoutEnding(address) === name || address.startsWith(parts));
    await Promise.all(awaited.map(([, made]) => made));
  }
}
