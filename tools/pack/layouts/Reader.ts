/*
 * Turns the element tree of one layout file into a `Layout`, checking attributes against the
 * members of the class they are set on. `layout` finds the class of an element, picks its look,
 * reads its attributes and comes back to itself for the children through `addChildren`. On the way
 * it fills four collections that grow over the whole walk, so a Reader belongs to one tree. The
 * walk keeps the order of the document, and a timeline can only move controls that were recorded
 * before it. The first problem ends the reading with a `PackError` that has the file and the line.
 */
import type { Layout } from '../../../src/engine/view/layout.ts';
import { PackError } from '../step.ts';
import type { Compiled, Compiler } from './Compiler.ts';
import type { Element } from './markup.ts';
import { hint } from './nearest.ts';
import type { ClassInfo } from './sources.ts';
import { readValue } from './values.ts';

type Members = Record<string, unknown>;

/** A control that code can reach: its class, for the type of the field, and what it is made from. */
export interface Named {
  type: ClassInfo;
  /** Of a list: the class of its cells, if that is one of the game's. */
  cell?: ClassInfo;
  /**
   * For a field that came with a piece, this is the line of the element that uses the piece, not a
   * line within the piece.
   */
  line: number;
}

/** What one attribute stands for. */
const SHORT: Record<string, Record<string, string[]>> = {
  Control: { fill: ['left', 'right', 'top', 'bottom'] },
  List: { columns: ['repeatX'], gap: ['spaceX', 'spaceY'] },
};

/** What a control shows when somebody only says a text or a number. */
const SHOWN = ['text', 'html', 'label', 'skin'];

/** Reads one layout. */
export class Reader {
  readonly fields = new Map<string, Named>();
  /**
   * Names may repeat, unlike fields: a later control of the view replaces an earlier one, but a
   * name out of a piece never replaces one that is already here. Timelines look up the class of
   * their targets in it.
   */
  readonly names = new Map<string, ClassInfo>();
  readonly runtimes = new Set<ClassInfo>();
  /**
   * Names of pieces, both those used directly and those that they use in turn.
   */
  readonly uses = new Set<string>();
  private readonly compiler: Compiler;
  private readonly file: string;

  constructor(compiler: Compiler, file: string) {
    this.compiler = compiler;
    this.file = file;
  }

  /** The class whose members an element has. */
  typeOf(element: Element): ClassInfo {
    const { runtime } = element.attributes;
    const { classes } = this.compiler;
    // The order decides: a `runtime` that can be found wins over a piece, and a piece over a class
    // of the same name. A `runtime` that can't be found is passed over here, and `layout` stops at
    // it afterwards.
    const type =
      (runtime && classes.find(runtime)) || this.compiler.piece(element.tag)?.type || classes.find(element.tag);
    return type ?? this.fail(element, `there is no control "${element.tag}"${hint(element.tag, this.compiler.tags)}`);
  }

  layout(element: Element): Layout {
    const { tag } = element;
    if (tag === 'Slot') return { is: tag };
    const type = this.typeOf(element);
    const piece = this.compiler.piece(tag);
    // These three steer the reading and are no members, so they must not reach `setMembers`. The
    // rest is a copy: the `html` added to it below leaves the element as it was.
    const { var: field, style, runtime, ...attributes } = element.attributes;
    const layout: Layout = { is: this.origin(element, type, style) };
    if (piece) this.takeOver(piece, element);
    // A `runtime` always counts. Without one, the tag is the class, except for a piece, whose tag
    // names a layout, and for the engine's own controls.
    const ownClass = runtime ?? (piece || type.module === '#engine' ? undefined : tag);
    if (ownClass) {
      const info = this.compiler.classes.find(ownClass) ?? this.fail(element, `there is no class "${ownClass}"`);
      layout.runtime = info.fullName;
      this.runtimes.add(info);
    }
    if (field) {
      layout.var = field;
      this.declare(field, { type, cell: this.cellOf(element, type) }, element);
    }
    // `name` wins over `var`. This has to come after `takeOver`, so that the element's own name
    // replaces the same name from within the piece.
    const name = attributes.name ?? field;
    if (name) this.names.set(name, type);
    if (element.text.trim()) attributes.html = element.text.trim();
    this.setMembers(layout, attributes, type, piece, element);
    this.addChildren(layout, element, type);
    return layout;
  }

  /** What it is made from: a piece, a style, or the class with the theme's usual look. */
  private origin(element: Element, type: ClassInfo, style: string | undefined): string {
    const { theme, classes } = this.compiler;
    if (this.compiler.piece(element.tag) && !style) return element.tag;
    // Candidates go from the class itself up to the first one of the engine. For a game class
    // Badge that extends Image they are Badge and Image. Without a style, the first that the theme
    // knows is taken, or else Image; with the style "big", "Badge.big" is tried before
    // "Image.big".
    const chain = classes.chain(type);
    const engine = chain.findIndex((one) => one.module === '#engine');
    const candidates = chain.slice(0, engine + 1).map((one) => one.name);
    if (!style) return candidates.find((name) => theme.has(name)) ?? candidates.at(-1)!;
    const found = candidates.map((name) => `${name}.${style}`).find((name) => theme.has(name));
    if (found) return found;
    const styles = [...theme.keys()]
      .filter((key) => candidates.includes(key.split('.')[0]!))
      .map((key) => key.split('.')[1] ?? '');
    return this.fail(element, `${element.tag} has no style "${style}"${hint(style, styles)}`);
  }

  private cellOf(list: Element, type: ClassInfo): ClassInfo | undefined {
    if (type.name !== 'List') return undefined;
    const { classes } = this.compiler;
    // The first child that is neither a timeline nor a script counts as the cell.
    const cell = list.children.find(({ tag }) => tag !== 'Timeline' && !classes.isA(classes.find(tag), 'Script'));
    const cellType = cell && this.typeOf(cell);
    return cellType?.module !== '#engine' && classes.isA(cellType, 'Control') ? cellType : undefined;
  }

  /** The names of a piece become those of the view that uses it, and so do its fields, unless it is a cell. */
  private takeOver(piece: Compiled, element: Element): void {
    this.uses.add(piece.name);
    for (const name of piece.uses) this.uses.add(name);
    for (const one of piece.runtimes) this.runtimes.add(one);
    for (const [name, type] of piece.names) if (!this.names.has(name)) this.names.set(name, type);
    // These go through `declare` too, so a piece with fields can't stand twice in the same view:
    // the second one fails on the first name they share.
    if (!piece.layout.cell) for (const [name, field] of piece.fields) this.declare(name, field, element);
  }

  private declare(field: string, named: Omit<Named, 'line'>, element: Element): void {
    const before = this.fields.get(field);
    if (before) this.fail(element, `"${field}" is already the control in line ${before.line}`);
    this.fields.set(field, { ...named, line: element.line });
  }

  private addChildren(layout: Layout, element: Element, type: ClassInfo): void {
    const { classes } = this.compiler;
    const children: Layout[] = [];
    // the fields within a cell are those of the cell
    const inside = classes.isA(type, 'List') ? new Reader(this.compiler, this.file) : this;
    for (const child of element.children) {
      if (child.tag === 'Timeline') this.addTimeline(layout, child);
      else if (classes.isA(classes.find(child.tag), 'Script')) this.addScript(layout, child);
      else children.push(inside.layout(child));
    }
    // The fields and names of the inner Reader are dropped, so a `var` in a cell may repeat one of
    // the view, and a timeline outside of the list can't reach it. The classes and pieces are
    // carried up, as the view still depends on them.
    if (inside !== this) {
      for (const one of inside.runtimes) this.runtimes.add(one);
      for (const name of inside.uses) this.uses.add(name);
    }
    if (children.length) layout.children = children;
  }

  private addScript(layout: Layout, element: Element): void {
    // `addChildren` has already found this class, hence no check. Each attribute is a member here,
    // even `var` and `name`, and short forms don't apply.
    const type = this.compiler.classes.find(element.tag)!;
    this.runtimes.add(type);
    const settings: Members = {};
    for (const [name, text] of Object.entries(element.attributes)) this.setMember(settings, name, text, type, element);
    layout.scripts = [...(layout.scripts ?? []), [type.fullName, settings]];
  }

  private addTimeline(layout: Layout, element: Element): void {
    const { var: field } = element.attributes;
    if (!field) this.fail(element, 'a timeline needs a "var", by which it is played');
    const timeline = this.compiler.classes.find('Timeline')!;
    this.declare(field, { type: timeline }, element);
    const keys = element.children.map((child) => {
      // What is left in `to` are the members to move, read with the class of the target. With a
      // numeric `alpha`, of="title" at="200" alpha="0" becomes of 'title', at 200 and to { alpha:
      // 0 }; without `at` it is 0.
      const { of, at, ease, ...to } = child.attributes;
      const type = this.names.get(of ?? '');
      if (!type) this.fail(child, `there is no control "${of}" above this${hint(of ?? '', this.names.keys())}`);
      const numbers: Members = {};
      for (const [name, text] of Object.entries(to)) this.setMember(numbers, name, text, type, child);
      return { of, at: Number(at ?? 0), ease, to: numbers };
    });
    layout.timelines = { ...layout.timelines, [field]: keys as never };
  }

  private setMembers(
    layout: Layout,
    attributes: Record<string, string>,
    type: ClassInfo,
    piece: Compiled | undefined,
    element: Element,
  ): void {
    const set: Members = {};
    const { classes } = this.compiler;
    for (const [name, text] of Object.entries(attributes)) {
      // A short form holds for its control and those derived from it. fill="true" sets all four
      // sides to 0 and fill="8" sets them to 8; gap="5" on a list sets `spaceX` and `spaceY` to 5.
      const short = Object.keys(SHORT).find((control) => SHORT[control]![name] && classes.isA(type, control));
      const inner = piece?.names.get(name);
      if (short)
        for (const one of SHORT[short]![name]!) this.setMember(set, one, text === 'true' ? '0' : text, type, element);
      else if (inner && !classes.membersOf(type).has(name)) {
        // The attribute names a control within the piece; a member of the piece's own class would
        // have gone first. title="Hello" gives inside.title = { text: 'Hello' } if that control
        // has a `text`.
        const shown = this.shown(inner, text);
        layout.inside ??= {};
        layout.inside[name] = {};
        this.setMember(layout.inside[name], shown, text, inner, element);
      } else this.setMember(set, name, text, type, element, piece);
    }
    if (Object.keys(set).length) layout.set = set;
  }

  private shown(type: ClassInfo, text: string): string {
    const members = this.compiler.classes.membersOf(type);
    // Numbers are tried first: "50" goes to `value` where there is one, and otherwise to the first
    // of `SHOWN` that the control has.
    if (members.has('value') && Number.isFinite(Number(text))) return 'value';
    if (text === 'true' || text === 'false') return 'visible';
    return SHOWN.find((name) => members.has(name)) ?? 'name';
  }

  /** Sets one member; "title.color" is the colour of the title. */
  private setMember(
    set: Members,
    path: string,
    text: string,
    owner: ClassInfo,
    element: Element,
    piece?: Compiled,
  ): void {
    const { classes } = this.compiler;
    const dot = path.indexOf('.');
    const name = dot < 0 ? path : path.slice(0, dot);
    const members = classes.membersOf(owner);
    const type = members.get(name);
    if (!type) {
      // Only a path with a dot gets here with such a name, like "title.color", since `setMembers`
      // has dealt with the plain "title".
      if (piece?.names.has(name)) this.fail(element, `"${name}" of ${element.tag} takes a value here, but no members`);
      const known = [...members.keys(), ...(piece?.names.keys() ?? [])];
      this.fail(element, `${element.tag} has no "${name}"${hint(name, known)}`);
    }
    if (dot >= 0) {
      // A type like `Pick<Label, 'color'>` is looked up as Label, any other by its own text.
      const within = classes.find(type.match(/Pick<(\w+)/)?.[1] ?? type);
      if (!within) this.fail(element, `"${name}" of ${element.tag} has nothing inside that could be set`);
      // Kept if it exists, so that "title.color" and "title.size" end up in one object.
      set[name] ??= {};
      this.setMember(set[name] as Members, path.slice(dot + 1), text, within, element);
      return;
    }
    try {
      // The name decides before the type does. In `html` only lowercase words right after "color:"
      // are translated, so "color:#ff0000" stays as it is.
      if (name === 'html') set[name] = text.replace(/(?<=color:)[a-z]+/g, (color) => this.compiler.color(color));
      else if (/color$/i.test(name)) set[name] = this.compiler.color(text);
      else if (/(skin|bar)$/i.test(name) && text) set[name] = this.compiler.skin(text);
      else set[name] = readValue(type, text);
    } catch (error) {
      // The messages of `readValue` start with a space and go on from the member's name. Nested
      // paths return before the `try`, so nothing is wrapped twice.
      this.fail(element, `${path} of ${element.tag}${(error as Error).message}`);
    }
  }

  /**
   * `never` as the result lets it stand after `??`, where a value is expected.
   */
  private fail(element: Element, problem: string): never {
    throw new PackError(this.file, element.line, problem);
  }
}
