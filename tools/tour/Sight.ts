import type { Control, Meant, Point, Rect, ScrollBar, Sprite } from '#engine';
import type { UIStage } from '#game/kyr/render/UIStage';
import { contains } from '../../src/engine/display/Rect.ts';
import { isHit, namesOf } from '../../src/engine/input/hitTest.ts';
import { boundsOf, common, isEmpty, pointOf } from './rects.ts';

/** A running game, in Node or in a page. Its classes are its own: none of them may be imported here. */
export interface Client {
  engine: typeof import('#engine');
  /** Missing as long as the game has no panels. */
  panels?: UIStage;
}

/** A node that is drawn. */
export interface Seen {
  node: Sprite;
  parent?: Seen;
  /** Its place in the order of drawing. */
  order: number;
  /** What stands on a layer, or on the stage itself, and holds it. */
  window?: Seen;
  /** How much of the stage its ancestors leave to it. */
  room: Rect;
  /** Neither it nor an ancestor has its input switched off. */
  live: boolean;
}

/** Something that a finger can reach. */
export interface Target {
  /** The same on each visit, and only once in a sight: "btnBuy", "listGoods.btnBuy#2". */
  name: string;
  node: Sprite;
  at: Point;
  /** How much of it is seen. */
  bounds: Rect;
}

/** Fainter than this nothing is made out. */
const FAINT = 0.1;
/** Where a finger tries, by shares of the sides: the middle first. */
const TRIES = [0.5, 0.25, 0.75, 0.03, 0.97].flatMap((down, _, all) => all.map((across) => [across, down] as const));

/** The stage at one moment, as a player has it before him. */
export class Sight {
  readonly client: Client;
  /** From the back to the front. */
  readonly all: Seen[] = [];
  /** The screens that are open, by the names of their layouts; the one that the player deals with is the last. */
  readonly screens: Seen[];
  /** Those that come and go, without the furniture. */
  readonly panels: Seen[];
  /** Whether nothing is open but what always stands there. */
  readonly bare: boolean;
  private readonly known = new Map<Sprite, Seen>();
  private readonly masks = new Set<Sprite>();
  private readonly areas = new Map<Sprite, Rect>();
  private reachable?: Target[];
  /** What takes the pointer, from the back to the front, and about where. */
  private touchable?: { node: Sprite; around: Rect }[];

  constructor(client: Client) {
    this.client = client;
    const { stage, View } = client.engine;
    this.take(stage, undefined, 1);
    const configOf = ({ node }: Seen) => client.panels?.getStagePosConfig(node as Control);
    const views = this.all.filter((one) => one.node instanceof View && (one.window === one || configOf(one)?.isOpen));
    // what stands above all layers is in the way, whatever it says of itself
    const furniture = views.filter((one) => configOf(one)?.fixUI && one.node.parent !== stage);
    if (furniture.length > 1 && this.coversAll(furniture.at(-1)!.node)) furniture.pop();
    this.panels = views.filter((one) => !furniture.includes(one));
    // of the furniture the lowest says where one is: bars lie over it
    this.screens = [...furniture.reverse(), ...this.panels];
    this.bare = !this.panels.length;
  }

  /** Where the player is. */
  get place(): string {
    return this.screens.at(-1)?.node.name ?? 'nowhere';
  }

  get targets(): Target[] {
    this.reachable ??= this.findTargets();
    return this.reachable;
  }

  /** What is called so, or else what a tap on the control of this name or on this text would reach. */
  find(name: string): Target | undefined {
    const exact = this.targets.find((one) => one.name === name);
    if (exact) return exact;
    const [word = '', nth = 1] = name.split('#');
    const bare = (text: string) => text.replace(/\s/g, '');
    const called = this.all.filter(({ node }) => node.name === word || bare(this.textOf(node)) === bare(word));
    const found = called.flatMap((one) => {
      const within = this.targets.filter(({ node }) => isWithin(node, one.node));
      const own = within.find(({ node }) => node === one.node);
      const rows = one.node instanceof this.client.engine.List ? one.node.cells : undefined;
      if (rows) return within.filter(({ node }) => rows.includes(node as Control));
      if (own || within.length) return own ?? within;
      const bounds = common(boundsOf(one.node), one.room);
      const at = pointOf(bounds);
      const hit = this.hit(at);
      const takes = hit && (isWithin(one.node, hit) || (this.isHitArea(hit) && isWithin(one.node, hit.parent!)));
      return takes && !isEmpty(bounds) ? { name, node: hit, at, bounds } : [];
    });
    return found[Number(nth) - 1];
  }

  /** Shows nothing, and takes the taps for what lies beside it. */
  private isHitArea(node: Sprite): boolean {
    return !node.children.length && node.constructor === this.client.engine.Box;
  }

  textOf(node: Sprite): string {
    const { BitmapLabel, Label, RichText } = this.client.engine;
    if (node instanceof RichText) return node.plainText;
    return node instanceof Label || node instanceof BitmapLabel ? node.text : '';
  }

  /** What a finger touches there. The engine's own test looks at every node; here hundreds of points are asked for at once. */
  hit(at: Point): Sprite | undefined {
    this.touchable ??= this.touchableIn(this.client.engine.stage);
    return this.touchable.findLast(({ node, around }) => contains(around, at.x, at.y) && isTouched(node, at))?.node;
  }

  /** Where something takes the pointer. Each is asked for whenever it lies over something else. */
  areaOf(node: Sprite): Rect {
    let area = this.areas.get(node);
    if (!area) {
      area = boundsOf(node, node.area);
      this.areas.set(node, area);
    }
    return area;
  }

  isOpen(panel?: Sprite): boolean {
    return this.panels.some(({ node }) => node === panel);
  }

  seen(node: Sprite): Seen | undefined {
    return this.known.get(node);
  }

  /** The screen that a node belongs to. */
  screenOf(node: Sprite): string {
    return this.screens.findLast((one) => isWithin(node, one.node))?.node.name ?? this.place;
  }

  /** The nearest of it and its ancestors that says so. */
  meant(one: Seen | undefined, ...what: Meant[]): Seen | undefined {
    return !one || what.includes(one.node.meant!) ? one : this.meant(one.parent, ...what);
  }

  /** Where the pictures lie that are drawn between two places in the order of drawing. */
  pictures(after: number, before: number): Rect[] {
    const { Image } = this.client.engine;
    return this.all
      .slice(after, before)
      .filter(({ node }) => node instanceof Image && node.texture)
      .map(({ node, room }) => common(boundsOf(node), room));
  }

  /** The bars that move what a node clips; those of a list stand beside its rows. */
  scrollBarsOf(node: Sprite): ScrollBar[] {
    const { List, Panel } = this.client.engine;
    const { parent } = node;
    const own = node instanceof Panel ? [node.vertical, node.horizontal] : [];
    return (parent instanceof List ? [parent.scrollBar] : own).filter(({ min, max }) => max > min);
  }

  /** What people call a node: its name or that of what holds it, after that of its list. */
  nameOf(one: Seen): string {
    const { List } = this.client.engine;
    let named = one;
    while (!named.node.name && named.parent) named = named.parent;
    let list = named.parent;
    while (list && !(list.node instanceof List)) list = list.parent;
    return [list?.node.name, named.node.name || 'stage'].filter(Boolean).join('.');
  }

  /** What takes every tap, also over the bars, is a screen of its own, as a large map is. */
  private coversAll(view: Sprite): boolean {
    const whole = boundsOf(this.client.engine.stage);
    return [0.97, 0.5, 0.03].every((share) => {
      const hit = this.hit(pointOf(whole, share, share));
      return hit !== undefined && isWithin(hit, view);
    });
  }

  private take(node: Sprite, parent: Seen | undefined, opacity: number): void {
    const alpha = opacity * node.alpha;
    if (!node.visible || alpha < FAINT || !node.scaleX || !node.scaleY || this.masks.has(node)) return;
    let room = parent?.room ?? boundsOf(node);
    if (node.clip) room = common(room, boundsOf(node));
    if (node.mask) {
      this.masks.add(node.mask);
      room = common(room, boundsOf(node.mask));
    }
    const live = (parent?.live ?? true) && node.mouseEnabled !== false;
    const one: Seen = { node, parent, order: this.all.length, window: parent?.window, room, live };
    if (!one.window && (parent?.parent || node instanceof this.client.engine.View)) one.window = one;
    this.all.push(one);
    this.known.set(node, one);
    // a list draws its rows in any order once it has been scrolled
    const holdsRows = node.parent instanceof this.client.engine.List;
    const children = holdsRows ? [...node.inDrawingOrder].sort((a, b) => a.y - b.y || a.x - b.x) : node.inDrawingOrder;
    for (const child of children) this.take(child, one, alpha);
  }

  private findTargets(): Target[] {
    const targets: Target[] = [];
    const counts = new Map<string, number>();
    // of two that are called alike, the one in the front window is meant
    const byWindow = this.all
      .filter(({ node, live, window }) => live && window && node.takesPointer)
      .sort((a, b) => b.window!.order - a.window!.order || a.order - b.order);
    for (const one of byWindow) {
      const { node } = one;
      const bounds = common(this.areaOf(node), one.room);
      if (isEmpty(bounds, 2)) continue;
      const at = this.reach(node, bounds);
      if (!at) continue;
      const name = this.nameOf(one);
      const count = (counts.get(name) ?? 0) + 1;
      counts.set(name, count);
      targets.push({ name: count > 1 ? `${name}#${count}` : name, node, at, bounds });
    }
    return targets;
  }

  private reach(node: Sprite, bounds: Rect): Point | undefined {
    for (const [across, down] of TRIES) {
      const at = pointOf(bounds, across, down);
      const hit = this.hit(at);
      if (hit === node) return at;
      // what lies over all of it spares the other tries
      if (hit && this.hides(hit, node, bounds)) return undefined;
    }
    return undefined;
  }

  private hides(hit: Sprite, node: Sprite, bounds: Rect): boolean {
    const over = this.known.get(hit);
    if (!over || over.order < this.known.get(node)!.order) return false;
    const { width, height } = common(common(this.areaOf(hit), over.room), bounds);
    return width >= bounds.width - 1 && height >= bounds.height - 1;
  }

  private touchableIn(node: Sprite, found: { node: Sprite; around: Rect }[] = []) {
    if (!node.visible || node.mouseEnabled === false) return found;
    for (const one of node.takesPointer ? [node, ...namesOf(node)] : []) {
      const { x, y, width, height } = this.areaOf(one);
      // a little more, as they are rounded
      found.push({ node, around: { x: x - 1, y: y - 1, width: width + 2, height: height + 2 } });
    }
    for (const child of node.inDrawingOrder) this.touchableIn(child, found);
    return found;
  }
}

/** Whether a point of the stage lies within a node, and within all that clips it. */
function isTouched(node: Sprite, { x, y }: Point): boolean {
  for (let one: Sprite | null = node; one; one = one.parent) {
    const point = one.clip && one.toLocal({ x, y });
    if (point && !contains(one.clip!, point.x, point.y)) return false;
  }
  return isHit(node, node.toLocal({ x, y }));
}

export function isWithin(node: Sprite, ancestor: Sprite): boolean {
  let one: Sprite | null = node;
  while (one && one !== ancestor) one = one.parent;
  return one !== null;
}
