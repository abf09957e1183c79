import { clock, type Label, type Sprite } from '#engine';

/** Whether there is something to do, or how many things there are. */
type Check<Owner> = (this: Owner) => boolean | number;

/** One type: who has something to do for the player, and where that is shown. */
interface Dot {
  type: number;
  senders: Set<object>;
  desc: string;
  images: Set<Sprite>;
  labels: Set<Label>;
  /** The types that it lights along with itself. */
  above: Set<number>;
}

/**
 * Lights the red dots. A feature says what there is to do behind a type, and views say which pictures show that type:
 *
 *     RDBinder.bindRD(this.view.imgTipMail, RDType.MAIL, this.view.labMail);
 *     RDBinder.watch(this, RDType.MAIL, () => this.unread.length);
 *     RDBinder.recheck(this);                       // whenever that may have changed
 *
 * Whatever is asked to be checked again is checked once, at the end of the frame. `sendTip` says it at once.
 */
export class RDBinder {
  private static readonly dots = new Map<number, Dot>();
  /** What an image or a label shows. */
  private static readonly bound = new WeakMap<Sprite, number>();
  private static readonly checks = new Map<object, Map<number, Check<unknown>>>();
  private static readonly followers = new Map<object, () => void>();
  private static held = false;

  /** Somebody has something for the player, or no longer has. Without a new text the former one stays. */
  static sendTip(sender: object, type: number, on: boolean, desc?: string | null): void {
    if (!type) return;
    const dot = RDBinder.dotOf(type);
    if (on) dot.senders.add(sender);
    else dot.senders.delete(sender);
    if (desc) dot.desc = desc;
    RDBinder.show(dot);
  }

  /** Lets an image, and the text on it, show a type from now on. */
  static bindRD(image: Sprite, type: number, label?: Label | null): void {
    RDBinder.checkRelease(image, label);
    const dot = RDBinder.dotOf(type);
    image.visible = dot.senders.size > 0;
    RDBinder.join(image, dot.images, type);
    if (!label) return;
    label.text = dot.desc;
    RDBinder.join(label, dot.labels, type);
  }

  static releaseRD(image: Sprite, type: number, label?: Label | null): void {
    const dot = RDBinder.dotOf(type);
    if (dot.images.delete(image)) RDBinder.bound.delete(image);
    if (label && dot.labels.delete(label)) RDBinder.bound.delete(label);
  }

  /** Releases an image from whatever it shows, and the label from the same type. */
  static checkRelease(image: Sprite, label?: Label | null): void {
    const type = RDBinder.bound.get(image);
    if (type !== undefined) RDBinder.releaseRD(image, type, label);
  }

  static hasSender(sender: object, type: number): boolean {
    return RDBinder.dotOf(type).senders.has(sender);
  }

  /** Whether the type is lit. */
  static tipType(type: number): boolean {
    return RDBinder.dotOf(type).senders.size > 0;
  }

  static get litTypes(): number[] {
    return [...RDBinder.dots.keys()].filter(RDBinder.tipType);
  }

  /** Forgets who had something, until they say so again. */
  static clearTip(type: number): void {
    const dot = RDBinder.dotOf(type);
    dot.senders.clear();
    dot.desc = '';
    RDBinder.show(dot);
  }

  /** Lets a type light others too: a page lights its tab, and the tab the way into the feature. */
  static lightAlso(type: number, ...above: number[]): void {
    const dot = RDBinder.dotOf(type);
    for (const one of above) {
      dot.above.add(one);
      RDBinder.sendTip(dot, one, dot.senders.size > 0);
    }
  }

  /** Calls at the end of each frame in which dots may have changed: for who shows one for many. */
  static follow<Owner extends object>(owner: Owner, call: (this: Owner) => void): void {
    RDBinder.followers.set(owner, call);
  }

  /** Says how a feature finds out whether it has something for a type. A number above 0 is shown where the dot has a label. */
  static watch<Owner extends object>(owner: Owner, type: number, check: Check<Owner>): void {
    const checks = RDBinder.checks.get(owner) ?? new Map<number, Check<unknown>>();
    RDBinder.checks.set(owner, checks.set(type, check as Check<unknown>));
    RDBinder.recheck(owner);
  }

  /** Something has happened to what a feature looks at. Tell it as often as you like. */
  static recheck(owner: object): void {
    const checks = RDBinder.checks.get(owner);
    // not in the feature's own name: it may cancel all of its calls when its panel closes
    if (checks) clock.later(checks, RDBinder.checkAll, owner, checks);
  }

  /** Checks look at tables and at the player. While there are none, nothing is checked: until `recheckAll`. */
  static hold(): void {
    RDBinder.held = true;
  }

  static recheckAll(): void {
    RDBinder.held = false;
    for (const owner of RDBinder.checks.keys()) RDBinder.recheck(owner);
  }

  private static checkAll(owner: object, checks: ReadonlyMap<number, Check<unknown>>): void {
    if (RDBinder.held) return;
    for (const [type, check] of checks) {
      const found = check.call(owner);
      if (found === 0) RDBinder.dotOf(type).desc = '';
      RDBinder.sendTip(owner, type, Boolean(found), found && found !== true ? String(found) : null);
    }
  }

  private static show(dot: Dot): void {
    const lit = dot.senders.size > 0;
    for (const image of dot.images) image.visible = lit;
    for (const label of dot.labels) label.text = dot.desc;
    for (const type of dot.above) RDBinder.sendTip(dot, type, lit);
    for (const [owner, call] of RDBinder.followers) clock.later(owner, call);
  }

  private static join<Node extends Sprite>(node: Node, nodes: Set<Node>, type: number): void {
    leave.call(node);
    nodes.add(node);
    RDBinder.bound.set(node, type);
    node.on('destroy', node, leave);
  }

  /** @internal */
  static release(node: Sprite): void {
    const type = RDBinder.bound.get(node);
    if (type === undefined) return;
    const { images, labels } = RDBinder.dotOf(type);
    images.delete(node);
    labels.delete(node as Label);
    RDBinder.bound.delete(node);
  }

  private static dotOf(type: number): Dot {
    let dot = RDBinder.dots.get(type);
    if (!dot) {
      dot = { type, senders: new Set(), desc: '', images: new Set(), labels: new Set(), above: new Set() };
      RDBinder.dots.set(type, dot);
    }
    return dot;
  }
}

function leave(this: Sprite): void {
  RDBinder.release(this);
}
