import type { Sprite } from '#engine';
import { isWithin, type Seen, type Sight } from './Sight.ts';

/** A time that runs changes by itself. */
const CLOCK = /\d+:\d+(:\d+)?/g;

/** What a player has before him at one moment, kept to be held against the next: nodes themselves go on changing. */
export class Look {
  /** The panels that are open, from the back to the front. */
  readonly panels: readonly Sprite[];
  private readonly drawn = new Map<Sprite, string>();

  /** What is drawn counts only on the front screen, and in `touched`: those behind it move by themselves. */
  constructor(sight: Sight, touched?: Sprite) {
    this.panels = sight.panels.map(({ node }) => node);
    const { window } = sight.screens.at(-1) ?? {};
    const counts = (one: Seen) => one.window === window || (touched !== undefined && isWithin(one.node, touched));
    for (const one of sight.all) if (counts(one)) this.drawn.set(one.node, appearance(sight, one));
  }

  /** What looks otherwise than in another look, or isn't there. */
  changes({ drawn }: Look): Sprite[] {
    return [...this.drawn].flatMap(([node, look]) => (drawn.get(node) === look ? [] : node));
  }

  /** Whatever `except` shows may differ. */
  isLike({ panels, drawn }: Look, except?: Sprite): boolean {
    const isSame = ([node, look]: [Sprite, string]) =>
      this.drawn.get(node) === look || (except !== undefined && isWithin(node, except));
    return (
      panels.length === this.panels.length &&
      panels.every((one, i) => one === this.panels[i]) &&
      drawn.size === this.drawn.size &&
      [...drawn].every(isSame)
    );
  }
}

/** A menu that has gone tells him something as well. */
export const changesBetween = (before: Look, now: Look): Sprite[] => [...now.changes(before), ...before.changes(now)];

function appearance(sight: Sight, { node }: Seen): string {
  const { Button, Image, Skeleton } = sight.client.engine;
  const { x, y, scaleX, scaleY, rotation, alpha, width, height, clip, filters } = node;
  const measures = [x, y, 100 * scaleX, 100 * scaleY, rotation, 100 * alpha, width, height, clip?.x, clip?.y];
  return [
    ...measures.map((one) => Math.round(one ?? 0)),
    sight.textOf(node).replace(CLOCK, ''),
    node instanceof Image && node.skin,
    node instanceof Button && [node.selected, Math.round(100 * node.squeeze)],
    node instanceof Skeleton && node.motion,
    filters?.length,
  ].join(' ');
}
