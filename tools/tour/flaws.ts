// What is wrong with a screen, as far as one look tells.
import type { Label, Rect, RichText } from '#engine';
import { boundsOf, common, holds, isEmpty, meet } from './rects.ts';
import { isWithin, type Seen, type Sight } from './Sight.ts';
import { straysIn, type Writing } from './touch.ts';

export interface Flaw {
  kind: 'broken text' | 'cut text' | 'overlap' | 'out of reach' | 'astray' | 'missing picture';
  /** The layout that it belongs to. */
  screen: string;
  /** The controls that have it. */
  about: string;
  says: string;
  /** Where it is: what moves on has had no flaw, but was on its way. */
  at?: Rect;
}

type Complaint = [says: string, at?: Rect];

/** What nobody has written for players to read. */
const BROKEN = [
  /undefined|NaN|Infinity|\bnull\b|\[object/,
  // a place that nothing was put into
  /\[\d\d?\]|&\d+&|\$\{/,
  // markup of pages, and our own
  /<\/?(span|br|img|a|font|div|p)\b|&(nbsp|lt|gt|amp|quot);|\{[#\w][^{}]*\}|\\n/,
  // a result that the table has no text for
  /操作返回：id->/,
  // the mark of a server that there is not
  /\[S0\./,
];
/** So much nobody notices, in units of the stage. */
const SLACK = 3;
/** How far the middle of a line's signs lies above their foot, and how high they are, by their size. */
const [MIDDLE, HIGH] = [0.38, 0.86];
/** What is at least this large lies over others as a sheet does, and not by mistake. */
const SHEET = 300 * 200;

/** `typed` is what the player wrote himself, and may read again as he wrote it. */
export function flawsOf(sight: Sight, typed: readonly string[] = []): Flaw[] {
  return new Inspection(sight).flaws(typed);
}

export function isBroken(text: string, typed: readonly string[]): boolean {
  const looksSo = (words: string) => BROKEN.some((pattern) => pattern.test(words));
  // the longest first: a narrow input may have cut the same words short
  const own = typed.filter(looksSo).sort((a, b) => b.length - a.length);
  return looksSo(text) && looksSo(own.reduce((rest, words) => rest.replaceAll(words, ' '), text));
}

/** Whether a flaw is still there, and where it was. */
export function lasts(flaw: Flaw, later: Flaw[]): boolean {
  const isThere = ({ at }: Flaw) => !at || !flaw.at || Math.hypot(at.x - flaw.at.x, at.y - flaw.at.y) < 1;
  return later.some((one) => one.kind === flaw.kind && one.about === flaw.about && isThere(one));
}

class Inspection {
  private readonly sight: Sight;
  private readonly found: Flaw[] = [];

  constructor(sight: Sight) {
    this.sight = sight;
  }

  flaws(typed: readonly string[]): Flaw[] {
    const { sight } = this;
    const writings = sight.all.flatMap((seen) => this.writingOf(seen) ?? []);
    for (const one of writings) this.read(one, typed);
    // what lies behind has been looked at, or will be, when it is in front
    const front = sight.bare ? sight.screens : sight.screens.slice(-1);
    const inFront = (one: Seen) => front.some(({ window }) => window === one.window);
    const before = writings.filter(({ seen }) => inFront(seen));
    for (const [i, one] of before.entries()) {
      const cut = this.misfit(one);
      if (cut) this.note('cut text', [one.seen], ...cut);
      for (let later = i + 1; later < before.length; later++) this.compare(one, before[later]!);
    }
    for (const one of sight.all) {
      this.develop(one);
      const obstacle = inFront(one) && this.obstacle(one);
      if (obstacle) this.note('out of reach', [one], ...obstacle);
    }
    this.found.push(...straysIn(sight, inFront, writings));
    return this.found;
  }

  private note(kind: Flaw['kind'], about: Seen[], says: string, at?: Rect): void {
    const { sight } = this;
    const screen = sight.screenOf(about[0]!.node);
    this.found.push({ kind, screen, about: about.map((one) => sight.nameOf(one)).join(' and '), says, at });
  }

  private writingOf(seen: Seen): Writing | undefined {
    const { BitmapLabel } = this.sight.client.engine;
    const { node } = seen;
    const text = this.sight.textOf(node);
    if (!text.trim()) return undefined;
    let own: Rect[];
    if (node instanceof BitmapLabel) {
      const { width, height, textWidth, textHeight } = node;
      const x = (width - textWidth) * { left: 0, center: 0.5, right: 1 }[node.align];
      const y = (height - textHeight) * { top: 0, middle: 0.5, bottom: 1 }[node.valign];
      own = [{ x, y: y + textHeight * 0.2, width: textWidth, height: textHeight * 0.6 }];
    } else own = inksOf(node as Label | RichText);
    const inks = own.map((ink) => boundsOf(node, ink));
    return { seen, text, inks };
  }

  private read({ seen, text }: Writing, typed: readonly string[]): void {
    const { node } = seen;
    if (node instanceof this.sight.client.engine.TextInput || this.sight.meant(seen, 'raw')) return;
    if (isBroken(text, typed)) this.note('broken text', [seen], quote(text, 120));
  }

  /** Why a text can't be read as a whole, or not where it belongs. */
  private misfit({ seen, text, inks }: Writing): Complaint | undefined {
    const { sight } = this;
    const { Button, Label, TextInput } = sight.client.engine;
    if (sight.meant(seen, 'cut', 'drifts')) return;
    const { node, parent, window } = seen;
    const say = (what: string, at?: Rect): Complaint => [`${quote(text)} ${what}`, at];
    const shown = inks.filter((ink) => !isEmpty(common(ink, seen.room)));
    if (!shown.length) return;
    if (node instanceof Label && !(node instanceof TextInput) && node.overflow === 'clip') {
      const kept = node.layout.lines.flatMap(({ runs }) => runs.map((run) => run.text)).join('');
      if (signs(kept) < signs(text)) return say('is too long for its label');
    }
    const frame = boundsOf(window!.node);
    for (const ink of inks) {
      const edge = this.cutBy(seen, ink);
      if (edge) return say(`is cut off by ${sight.nameOf(edge)}`, ink);
    }
    for (const ink of shown.map((one) => common(one, seen.room))) {
      const button = parent!.node instanceof Button && parent!.node.title === node ? parent!.node : undefined;
      if (button?.texture && ink.width > boundsOf(button).width + SLACK) return say('is wider than its button', ink);
      const leaves = !holds(frame, ink, SLACK) && !isEmpty(common(frame, ink));
      const onPlate = () => sight.pictures(window!.order, seen.order).some((plate) => holds(plate, ink, SLACK));
      if (leaves && !onPlate()) return say('leaves its window', ink);
    }
  }

  /** The ancestor whose edge goes through a line, where no scrolling brings the rest. */
  private cutBy(seen: Seen, whole: Rect): Seen | undefined {
    let ink = whole;
    for (let one: Seen | undefined = seen; one; one = one.parent) {
      if (!one.node.clip && one.parent) continue;
      const left = common(ink, boundsOf(one.node));
      const bars = this.sight.scrollBarsOf(one.node);
      if (isEmpty(left)) return undefined;
      if (left.width < ink.width - SLACK && !bars.some(({ vertical }) => !vertical)) return one;
      if (left.height < ink.height - SLACK && !bars.some(({ vertical }) => vertical)) return one;
      ink = left;
    }
    return undefined;
  }

  private compare(below: Writing, above: Writing): void {
    for (const a of below.inks) {
      for (const b of above.inks) {
        if (!meet(a, b, SLACK)) continue;
        const both = common(common(a, below.seen.room), common(b, above.seen.room));
        if (isEmpty(both, SLACK) || this.mayMeet(below.seen, above.seen)) continue;
        if (this.sight.pictures(below.seen.order, above.seen.order).some((sheet) => holds(sheet, a))) continue;
        this.note('overlap', [above.seen, below.seen], `${quote(above.text)} lies on ${quote(below.text)}`, both);
        return;
      }
    }
  }

  private mayMeet(a: Seen, b: Seen): boolean {
    return this.sight.meant(a, 'overlap', 'drifts') !== this.sight.meant(b, 'overlap', 'drifts');
  }

  /** Whether what is to be drawn from pictures has them. */
  private develop(seen: Seen): void {
    const { BitmapLabel, Image, loader } = this.sight.client.engine;
    const { node } = seen;
    if (loader.pending) return;
    if (node instanceof Image && node.skin && !node.texture) this.note('missing picture', [seen], node.skin);
    if (node instanceof BitmapLabel && node.glyphs.length < signs(node.text)) {
      this.note('missing picture', [seen], `the font "${node.font}" lacks signs of ${quote(node.text)}`);
    }
  }

  /** What keeps a finger from a button. */
  private obstacle(seen: Seen): Complaint | undefined {
    const { sight } = this;
    const { node, live, room } = seen;
    const isButton = node instanceof sight.client.engine.Button;
    if (!isButton || !live || sight.targets.some((one) => isWithin(one.node, node))) return;
    const bounds = sight.areaOf(node);
    if (isEmpty(bounds)) return ['it has no size'];
    for (let one: Seen | undefined = seen; one; one = one.parent) {
      if (one.node.meant === 'drifts' || sight.scrollBarsOf(one.node).length) return;
    }
    const shown = common(bounds, room);
    if (isEmpty(shown, 2)) return ['it lies beyond what is shown', bounds];
    const hit = sight.hit({ x: shown.x + shown.width / 2, y: shown.y + shown.height / 2 });
    const over = hit && sight.seen(hit);
    if (!over) return hit && ['something unseen lies over it', bounds];
    if (this.mayMeet(seen, over) || this.isOnSheet(over, seen)) return;
    return [`${sight.nameOf(over)} lies over it`, bounds];
  }

  /** Whether it takes the taps for all below it, as a sheet does, or lies in another window that does: a message has a button. */
  private isOnSheet(over: Seen, below: Seen): boolean {
    const takesAll = ({ node }: Seen) => node.takesPointer && isSheet(this.sight.areaOf(node));
    for (let one: Seen | undefined = over; one && !isWithin(below.node, one.node); one = one.parent) {
      if (takesAll(one) && this.isDrawn(one)) return true;
      if (over.window === below.window) return false;
    }
    return false;
  }

  /** Whether a player sees that something lies there. */
  private isDrawn({ node, order }: Seen): boolean {
    const { Image, Shape } = this.sight.client.engine;
    const draws = (one: Seen) => (one.node instanceof Image && one.node.texture) || one.node instanceof Shape;
    return this.sight.all.slice(order).some((one) => isWithin(one.node, node) && draws(one));
  }
}

function inksOf(node: Label | RichText): Rect[] {
  return node.layout.lines.flatMap(({ runs, width, baseline }) =>
    runs
      .filter(({ text, piece }) => text.trim() && !piece.picture)
      .map(({ x, width: wide, piece: { style } }) => ({
        x: node.lineX(width) + x,
        y: node.textY + baseline - style.size * (MIDDLE + HIGH / 2),
        width: wide,
        height: style.size * HIGH,
      })),
  );
}

const isSheet = ({ width, height }: Rect) => width * height >= SHEET;
const signs = (text: string) => [...text.replace(/\s/g, '')].length;
const quote = (text: string, most = 24) => JSON.stringify(text.length > most ? `${text.slice(0, most)}…` : text);
