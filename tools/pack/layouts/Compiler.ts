import { readFileSync } from 'node:fs';
import { basename, relative } from 'node:path';
import type { Layout } from '../../../src/engine/view/layout.ts';
import { PackError } from '../step.ts';
import { type Element, parseMarkup } from './markup.ts';
import { hint } from './nearest.ts';
import { type Named, Reader } from './Reader.ts';
import type { ClassInfo, Sources } from './sources.ts';

/** A layout that has been read, with what others and the generated classes want to know of it. */
export interface Compiled {
  name: string;
  file: string;
  layout: Layout;
  /** The class of its outermost control. */
  type: ClassInfo;
  /** What its generated class derives from. */
  base: ClassInfo;
  /** The fields that its view gets. */
  fields: Map<string, Named>;
  /** Its controls by name, for whoever uses the layout as a piece. */
  names: Map<string, ClassInfo>;
  /** The game's classes that it needs. */
  runtimes: Set<ClassInfo>;
  /** The other layouts that it is made from. */
  uses: Set<string>;
  /** Whether its class carries the layout along, for what is shown before all layouts have been loaded. */
  inline: boolean;
}

/** Turns markup into layouts. Each file is read once. */
export class Compiler {
  readonly theme = new Map<string, Layout>();
  private readonly sources: Sources;
  private readonly root: string;
  private readonly pictures: ReadonlySet<string>;
  private readonly files = new Map<string, string>();
  private readonly done = new Map<string, Compiled>();
  private readonly bases = new Map<string, ClassInfo>();
  private readonly colors = new Map<string, string>();
  private readonly underway: string[] = [];

  constructor(root: string, sources: Sources, pictures: readonly string[]) {
    this.root = root;
    this.sources = sources;
    this.pictures = new Set(pictures);
    sources.baseOfLayout = (name) => this.baseOf(name);
  }

  /** Names the files that there are; a file is called by its name without folder and ending. */
  setFiles(files: readonly string[]): void {
    this.files.clear();
    for (const file of files) {
      const name = basename(file, '.xml');
      const other = this.files.get(name);
      if (other)
        throw new PackError(this.short(file), 1, `${this.short(other)} has the same name, and views are known by it`);
      this.files.set(name, file);
    }
  }

  get names(): string[] {
    return [...this.files.keys()].filter((name) => name !== 'theme');
  }

  /** Reads the theme: what each control looks like unless a layout says otherwise, and its styles by name. */
  readTheme(): void {
    this.theme.clear();
    const file = this.files.get('theme');
    if (!file) return;
    const { root } = parseMarkup(this.short(file), readFileSync(file, 'utf8'));
    const looks = root.children.filter((one) => one.tag !== 'Colors');
    for (const one of root.children) {
      if (one.tag === 'Colors')
        for (const [name, color] of Object.entries(one.attributes)) this.colors.set(name, color);
    }
    // all names first: one may use another that stands below it
    const nameOf = ({ tag, attributes: { style } }: Element) => (style ? `${tag}.${style}` : tag);
    for (const one of looks) this.theme.set(nameOf(one), { is: one.tag });
    for (const one of looks) {
      const { style: _, ...attributes } = one.attributes;
      const reader = new Reader(this, this.short(file));
      this.theme.set(nameOf(one), reader.layout({ ...one, attributes }));
    }
  }

  compile(name: string): Compiled {
    const known = this.done.get(name);
    if (known) return known;
    const path = this.files.get(name)!;
    const file = this.short(path);
    const { root } = parseMarkup(file, readFileSync(path, 'utf8'));
    if (this.underway.includes(name))
      throw new PackError(file, root.line, `it contains itself, by way of ${this.underway.join(', ')}`);
    this.underway.push(name);
    try {
      const reader = new Reader(this, file);
      const { inline, ...attributes } = root.attributes;
      // a cell has the class that is called like its layout, once there is one
      const own = this.sources.find(name);
      const layout = reader.layout({ ...root, attributes: own ? { ...attributes, runtime: name } : attributes });
      if (own) layout.cell = true;
      const base = this.baseOf(name)!;
      const { fields, names, runtimes, uses } = reader;
      for (const [field, { line }] of fields) {
        if (this.sources.membersOf(base).has(field))
          throw new PackError(file, line, `every ${base.name} has a "${field}": give the control another "var"`);
      }
      const compiled = {
        name,
        file,
        layout,
        type: own ?? base,
        base,
        fields,
        names,
        runtimes,
        uses,
        inline: inline === 'true',
      };
      this.done.set(name, compiled);
      return compiled;
    } finally {
      this.underway.pop();
    }
  }

  /** The class of a layout's outermost control, were it not for a class of the layout's own. */
  private baseOf(name: string): ClassInfo | undefined {
    const path = this.files.get(name);
    if (path && !this.bases.has(name)) {
      const file = this.short(path);
      const { root } = parseMarkup(file, readFileSync(path, 'utf8'));
      const attributes = root.attributes.runtime === name ? {} : root.attributes;
      this.bases.set(name, new Reader(this, file).typeOf({ ...root, attributes }));
    }
    return this.bases.get(name);
  }

  /** @internal */
  piece(tag: string): Compiled | undefined {
    return this.files.has(tag) && tag !== 'theme' ? this.compile(tag) : undefined;
  }

  /** @internal */
  get classes(): Sources {
    return this.sources;
  }

  /** @internal Names that can stand as a tag. */
  get tags(): string[] {
    return [...this.sources.controls, ...this.names, 'Timeline', 'Slot'];
  }

  /** @internal */
  color(text: string): string {
    const color = this.colors.get(text);
    if (color) return color;
    if (/^#([0-9a-f]{3}|[0-9a-f]{6})$/i.test(text)) return text;
    throw new Error(`: "${text}" is no colour${hint(text, this.colors.keys())}`);
  }

  /** @internal "window" lies with the interface, "denglu/logo" in a folder of its own; with an ending it is an address. */
  skin(text: string): string {
    const address = /\.\w+$/.test(text) ? text : text.includes('/') ? `ui/${text}.png` : `ui/baseUI/${text}.png`;
    if (this.pictures.has(address)) return address;
    const names = [...this.pictures].map((one) => one.replace(/^ui\/(baseUI\/)?|\.png$/g, ''));
    throw new Error(`: we have no picture "${address}"${hint(text, names)}`);
  }

  private short(file: string): string {
    return relative(this.root, file);
  }
}
