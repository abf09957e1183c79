import type { List, Point, Sprite } from '#engine';
import { hitTest } from '../../src/engine/input/hitTest.ts';
import type { Client } from './Sight.ts';

/** What lies beneath a finger at one moment. */
interface Thing {
  node?: Sprite;
  /** What it says, whatever it counts. */
  words: string;
  /** The row or the window that it is about. */
  record: string;
}

/** A window that says no more than this is read as a whole. */
const QUESTION = 10;

/** What has been drawn beneath a finger, and since when. */
export class Gaze {
  private readonly client: Client;
  private readonly at: Point;
  private thing: Thing = { words: '', record: '' };
  /** Since when the control has been there and said the same, and since when it has been about the same. */
  sameWords = 0;
  sameRecord = 0;

  constructor(client: Client, at: Point) {
    this.client = client;
    this.at = at;
  }

  get node(): Sprite | undefined {
    return this.thing.node;
  }

  /** After each frame. */
  look(now: number): void {
    const before = this.thing;
    this.thing = this.beneath();
    const { node, words, record } = this.thing;
    if (node !== before.node || words !== before.words) this.sameWords = now;
    if (this.sameWords === now || record !== before.record) this.sameRecord = now;
  }

  private beneath(): Thing {
    const { stage, Button, List } = this.client.engine;
    const node = hitTest(stage, this.at.x, this.at.y);
    if (!node) return { words: '', record: '' };
    const path: Sprite[] = [];
    for (let one: Sprite | null = node; one; one = one.parent) path.push(one);
    const row = path.find(({ parent }) => parent?.parent instanceof List);
    const window = path.at(-3);
    // a heart or a lock says by its picture alone what a tap does
    const picture = node instanceof Button && !node.label ? node.skin : '';
    return {
      node,
      words: [picture, ...this.textsIn(node)].join(' '),
      record: row ? recordOf(row) : this.questionIn(window),
    };
  }

  /** What a small window says is about its buttons, but for a list: prizes come there one by one. */
  private questionIn(window?: Sprite): string {
    const texts = window ? this.textsIn(window, this.client.engine.List) : [];
    return texts.length <= QUESTION ? texts.join(' ') : '';
  }

  private textsIn(node: Sprite, except?: typeof List): string[] {
    const { BitmapLabel, Label, RichText } = this.client.engine;
    if (!node.visible || (except && node instanceof except)) return [];
    const own = node instanceof RichText ? node.plainText : '';
    const text = node instanceof Label || node instanceof BitmapLabel ? node.text : own;
    return [text.replace(/\d+/g, ''), ...node.children.flatMap((child) => this.textsIn(child, except))].filter(Boolean);
  }
}

/** Plain data alone: a row may also hold whoever shows it. Whether it is open or chosen makes it no other one. */
function recordOf(row: Sprite): string {
  const { dataSource } = row as { dataSource?: unknown };
  const plain = (value: unknown, depth: number): unknown => {
    if (typeof value !== 'object' || value === null) return /function|boolean/.test(typeof value) ? undefined : value;
    if (depth > 3) return undefined;
    return Object.entries(value).map(([key, one]) => [key, plain(one, depth + 1)]);
  };
  return JSON.stringify(plain(dataSource, 0)) ?? '';
}
