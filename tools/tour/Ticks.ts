import type { Sprite } from '#engine';
import type { Finding } from './Findings.ts';
import type { Sight } from './Sight.ts';

/** What only a battle asks for, and he may not get into one again. */
const IN_BATTLE = /跳过/;

/**
 * Check boxes that nobody heeds: nothing comes of a tick, and the game never asks for it, neither at a later tap nor when the
 * player comes back.
 */
export class Ticks {
  private readonly heeded = new Set<string>();
  /** What is wrong with those that he has tapped, unless somebody asks for them yet. */
  private readonly idle = new Map<string, Finding>();
  /** Where he was turned away from something before it could ask for a tick. */
  private readonly doubtful = new Set<string>();
  /** Each box that he has seen, by what it has in common with those in other rows. */
  private readonly names = new WeakMap<Sprite, string>();
  private isPlaying = false;

  /** The game goes on only within `work`: whoever asks for a tick at another time is the tour. */
  async during(work: () => Promise<unknown>): Promise<void> {
    this.isPlaying = true;
    await work();
    this.isPlaying = false;
  }

  watch(sight: Sight): void {
    const { CheckBox, Radio } = sight.client.engine;
    for (const { node } of sight.targets) {
      if (!(node instanceof CheckBox) || node instanceof Radio || !node.toggle) continue;
      if (this.names.has(node) || IN_BATTLE.test(node.label)) continue;
      const name = `${sight.screenOf(node)} ${node.name}`;
      this.names.set(node, name);
      listen(node, CheckBox.prototype, () => this.isPlaying && this.heed(name));
    }
  }

  /** After a tap: `finding` is what is wrong if nobody ever heeds it. */
  hear(node: Sprite, finding: Finding, answered: boolean): void {
    const name = this.names.get(node);
    if (!name || this.heeded.has(name)) return;
    if (answered) this.heed(name);
    else this.idle.set(name, this.idle.get(name) ?? finding);
  }

  doubt(place: string): void {
    this.doubtful.add(place);
  }

  /** The page is opened anew: the windows that go with it can no longer ask, also those beneath the one that he sees. */
  reload({ panels }: Sight): void {
    const gone = panels.map(({ node }) => node.name);
    for (const [name, { screen }] of this.idle) if (gone.includes(screen)) this.idle.delete(name);
  }

  get dead(): Finding[] {
    return [...this.idle.values()].filter(({ screen }) => !this.doubtful.has(screen));
  }

  private heed(name: string): void {
    this.heeded.add(name);
    this.idle.delete(name);
  }
}

/** Tells whenever somebody asks whether a box is ticked. */
function listen(box: Sprite, prototype: object, asked: () => void): void {
  let owner = prototype;
  while (!Object.hasOwn(owner, 'selected')) owner = Object.getPrototypeOf(owner);
  const { get, set } = Object.getOwnPropertyDescriptor(owner, 'selected')!;
  Object.defineProperty(box, 'selected', {
    get() {
      asked();
      return get!.call(box);
    },
    set,
  });
}
