import type { Sight } from './Sight.ts';

/** What goes by itself. */
const TIMES = /\d+(:\d+)+|\d+(?=小时|时|分|秒)/g;

/** What the front window says at one moment, kept to be held against what it says when it is opened anew. */
export class Words {
  /** Texts by their controls, in the order of drawing. */
  private readonly said: readonly (readonly [control: string, text: string])[];
  private readonly tabs: string;

  constructor(sight: Sight) {
    const window = sight.screens.at(-1)?.window;
    this.said = sight.all
      // what drifts by says something else in each moment
      .filter((one) => one.window === window && !sight.meant(one, 'drifts'))
      .map((one) => [sight.nameOf(one), sight.textOf(one.node).replace(TIMES, '')] as const)
      .filter(([, text]) => text);
    this.tabs = sight.all
      .flatMap(({ node }) => (node instanceof sight.client.engine.Tab ? node.selectedIndex : []))
      .join();
  }

  /** The first thing that it says otherwise, on the same tab. */
  differsFrom({ said, tabs }: Words): { about: string; says: string } | undefined {
    for (let i = 0; tabs === this.tabs && i < Math.max(said.length, this.said.length); i++) {
      const [[about = '', text = ''] = [], [other = '', then = ''] = []] = [this.said[i], said[i]];
      if (about === other && text === then) continue;
      return {
        about: about || other,
        says: `${JSON.stringify(text)} stands there, and ${JSON.stringify(then)} when it is opened anew`,
      };
    }
    return undefined;
  }
}
