type Seed = readonly (number | string)[];

/** Chance from a seed: the same seed gives the same draws, on any machine. */
export class Chance {
  private state = 0x811c9dc5;

  constructor(...seed: Seed) {
    for (const sign of seed.join('/')) this.state = Math.imul(this.state ^ sign.codePointAt(0)!, 0x01000193);
  }

  /** Where it stands. `Chance.at` goes on from there with the same draws. */
  get position(): number {
    return this.state;
  }

  static at(position: number): Chance {
    const chance = new Chance();
    chance.state = position;
    return chance;
  }

  /** From 0 up to, and without, 1. */
  next(): number {
    this.state = (this.state + 0x9e3779b9) | 0;
    let bits = Math.imul(this.state ^ (this.state >>> 16), 0x21f0aaad);
    bits = Math.imul(bits ^ (bits >>> 15), 0x735a2d97);
    return ((bits ^ (bits >>> 15)) >>> 0) / 2 ** 32;
  }

  /** A whole number; both ends can come. */
  between(least: number, most: number): number {
    return least + Math.floor(this.next() * (most - least + 1));
  }

  /** `happens(0.25)` is true one time in four. */
  happens(likelihood: number): boolean {
    return this.next() < likelihood;
  }

  /** One of a list: each as likely as the others, or as its weight says. */
  pick<Thing>(things: readonly Thing[], weightOf: (thing: Thing) => number = () => 1): Thing {
    let left = this.next() * things.reduce((sum, thing) => sum + weightOf(thing), 0);
    for (const thing of things) {
      left -= weightOf(thing);
      if (left < 0) return thing;
    }
    throw new Error('there is nothing to pick from');
  }

  /** So many of a list, none twice, in any order; without a count, all of them. */
  some<Thing>(things: readonly Thing[], count = things.length): Thing[] {
    const left = [...things];
    return left.slice(0, count).map(() => left.splice(this.between(0, left.length - 1), 1)[0]!);
  }
}
