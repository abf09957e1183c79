import type { Rect, Sprite } from '#engine';
import { around, common } from '../../src/engine/display/Rect.ts';

export type Engine = typeof import('#engine');

/** What is fainter can't be read. */
const FAINT = 0.05;
/** One event brings its own. */
const DOT = /red-dot|\/dian\.png/;

/** What a player can make out on the stage. */
export class Screen {
  private readonly engine: Engine;

  constructor(engine: Engine) {
    this.engine = engine;
  }

  /** All that is drawn, from the lowest to the highest: also what lies under a window or beyond an edge. */
  nodes(within: Sprite = this.engine.stage): Sprite[] {
    const found: Sprite[] = [];
    const walk = (node: Sprite) => {
      if (!node.visible) return;
      found.push(node);
      for (const child of node.inDrawingOrder) walk(child);
    };
    if (within.seen) walk(within);
    return found;
  }

  /** Nothing for a node that is no text. */
  textOf(node: Sprite): string {
    const { BitmapLabel, Label, RichText } = this.engine;
    if (node instanceof RichText) return node.plainText;
    return node instanceof Label || node instanceof BitmapLabel ? node.text : '';
  }

  /** The red dots that are lit, also under a window or beyond an edge. */
  dots(within?: Sprite): Sprite[] {
    return this.nodes(within).filter((node) => node instanceof this.engine.Image && DOT.test(node.skin));
  }

  /** The row of a list that a node belongs to. */
  rowOf(node: Sprite): Sprite | undefined {
    for (let one: Sprite | null = node; one?.parent; one = one.parent)
      if (one.parent.parent instanceof this.engine.List) return one;
    return undefined;
  }

  /** Those of the nodes that the player sees: not faded out, scrolled away, off the screen or under a window. */
  inSight(nodes: Sprite[]): Sprite[] {
    if (!nodes.length) return [];
    const all = this.nodes();
    return nodes.filter((node) => this.boundsOf(node) && !this.coverOf(node, all));
  }

  /** What is left of a node on the stage, within the edges of all that it lies in; nothing if it has faded out. */
  boundsOf(node: Sprite): Rect | undefined {
    let seen = around(node, node.area);
    let alpha = 1;
    for (let one: Sprite | null = node; one; one = one.parent) {
      alpha *= one.visible ? one.alpha : 0;
      const edges = one === this.engine.stage ? one.area : one.clip;
      if (edges) seen = common(seen, around(one, edges));
    }
    return alpha > FAINT && seen.width > 0 && seen.height > 0 ? seen : undefined;
  }

  /**
   * What lies over the middle of a node. Pictures may have holes, so only that counts which would catch a finger there:
   * anything of another window, or a shade over most of its own.
   */
  coverOf(node: Sprite, all = this.nodes()): Sprite | undefined {
    const bounds = this.boundsOf(node);
    if (!bounds) return undefined;
    const [x, y] = [bounds.x + bounds.width / 2, bounds.y + bounds.height / 2];
    const { stage } = this.engine;
    const window = this.windowOf(node);
    return all.slice(all.indexOf(node) + 1).findLast((other) => {
      if (!other.takesPointer || !other.hits(x, y) || isWithin(other, node)) return false;
      const over = this.boundsOf(other);
      if (!over || x < over.x || y < over.y || x > over.x + over.width || y > over.y + over.height) return false;
      return this.windowOf(other) !== window || over.width * over.height > (stage.width * stage.height) / 2;
    });
  }

  /** That which stands on a layer, and holds the node. */
  windowOf(node: Sprite): Sprite {
    let one = node;
    while (one.parent?.parent?.parent) one = one.parent;
    return one;
  }
}

const isWithin = (node: Sprite | null, whole: Sprite): boolean =>
  node !== null && (node === whole || isWithin(node.parent, whole));
