import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join, relative } from 'node:path';

/** A class that layouts may name, read from its source: what can be set on it there can be set in a layout. */
export interface ClassInfo {
  name: string;
  /** As the registry knows it: "Image", or "game.kyr.render.sysTools.comp.EditorImg". */
  fullName: string;
  /** Where generated code imports it from. */
  module: string;
  base: string;
  /** Where it is told the type of its records, as in `Box<Mail>`: whether that may be any, or has to be one like its own. */
  records?: 'any' | 'own';
  /** The types of its own members as they are written. */
  members: Map<string, string>;
}

const ENGINE = ['base', 'display', 'controls', 'text', 'skeleton', 'view'];
const GAME = ['game', 'gamePlay', 'vesk', 'pf'];

const CLASS = /^export (?:abstract )?class (\w+)(<[^{]*?>)?(?: extends (\w+))?.*\{\n([\s\S]*?)^\}/gm;
const ALIAS = /^(?:export )?type (\w+) =\s*([^;]+);/gm;
const SETTER = /^ {2}(?:override )?set (\w+)\(\w+: ([^)]+(?:\)[^)]*)?)\) \{/gm;
const FIELD = /^ {2}(?:override |declare |readonly )*(\w+)(?:: ([^=;]+))?(?: = ([^\n]+?))?;?$/gm;

/** Reads classes as they are needed, and again once their files have changed. */
export class Sources {
  private readonly src: string;
  private readonly files = new Map<string, string[]>();
  private readonly known = new Map<string, { time: number; classes: ClassInfo[] }>();
  private readonly engine = new Map<string, ClassInfo>();
  private readonly aliases = new Map<string, string>();
  private flat = new WeakMap<ClassInfo, Map<string, string>>();

  /** What the generated class of a layout derives from. Only the layouts know it. */
  baseOfLayout: (layout: string) => ClassInfo | undefined = () => undefined;

  constructor(root: string) {
    this.src = join(root, 'src');
    for (const folder of ENGINE) {
      for (const file of this.below(join('engine', folder))) {
        for (const one of this.read(file, '#engine')) this.engine.set(one.name, one);
      }
    }
    this.look();
  }

  /** Learns which files there are now. */
  look(): void {
    this.files.clear();
    for (const folder of GAME) {
      for (const file of this.below(folder)) {
        const name = file.slice(file.lastIndexOf('/') + 1, -3);
        this.files.set(name, [...(this.files.get(name) ?? []), file]);
      }
    }
  }

  /** Finds a class by its name, or by its full one where two share a name: then the short one finds nothing. */
  find(name: string): ClassInfo | undefined {
    const engine = this.engine.get(name);
    if (engine) return engine;
    const short = name.slice(name.lastIndexOf('.') + 1);
    const files = (this.files.get(short) ?? []).filter((file) => `.${fullName(file)}`.endsWith(`.${name}`));
    if (files.length !== 1) return undefined;
    const [file] = files as [string];
    const { mtimeMs } = statSync(join(this.src, file));
    let entry = this.known.get(file);
    if (entry?.time !== mtimeMs) {
      entry = { time: mtimeMs, classes: this.read(file, `#${file.slice(0, -3)}`) };
      this.known.set(file, entry);
      this.flat = new WeakMap();
    }
    return entry.classes.find((one) => one.name === short);
  }

  /** The class and those that it derives from, as far as they are known. */
  chain(info: ClassInfo | undefined): ClassInfo[] {
    const chain: ClassInfo[] = [];
    for (let one = info; one && !chain.includes(one); one = this.baseOf(one)) chain.push(one);
    return chain;
  }

  private baseOf({ base }: ClassInfo): ClassInfo | undefined {
    if (!base) return undefined;
    return this.find(base) ?? (base.endsWith('UI') ? this.baseOfLayout(base.slice(0, -2)) : undefined);
  }

  isA(info: ClassInfo | undefined, name: string): boolean {
    return this.chain(info).some((one) => one.name === name);
  }

  /** What can be set on a class, with the types, whoever declares them. */
  membersOf(info: ClassInfo): ReadonlyMap<string, string> {
    let members = this.flat.get(info);
    if (!members) {
      const own = this.chain(info).reverse();
      members = new Map(own.flatMap((one) => [...one.members].map(([name, type]) => [name, this.plain(type)])));
      this.flat.set(info, members);
    }
    return members;
  }

  /** A type with what its names stand for. */
  private plain(type: string): string {
    return type
      .split('|')
      .map((part) => this.aliases.get(part.trim()) ?? part.trim())
      .join(' | ');
  }

  get controls(): string[] {
    return [...this.engine.values()].filter((one) => this.isA(one, 'Control')).map((one) => one.name);
  }

  private below(folder: string): string[] {
    const path = join(this.src, folder);
    if (!existsSync(path)) return [];
    return readdirSync(path, { recursive: true, encoding: 'utf8' })
      .filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts') && !name.includes('generated'))
      .map((name) => relative(this.src, join(path, name)).replaceAll('\\', '/'));
  }

  private read(file: string, module: string): ClassInfo[] {
    const text = readFileSync(join(this.src, file), 'utf8');
    if (module === '#engine') for (const [, name, type] of text.matchAll(ALIAS)) this.aliases.set(name!, type!);
    return [...text.matchAll(CLASS)].map(([, name, parameters = '', base = '', body]) => ({
      name: name!,
      fullName: module === '#engine' ? name! : fullName(file),
      module,
      base,
      records: parameters.startsWith('<Data extends') ? 'own' : parameters.startsWith('<Data') ? 'any' : undefined,
      members: membersIn(body!),
    }));
  }
}

function fullName(file: string): string {
  return file.slice(0, -3).replaceAll('/', '.');
}

function membersIn(body: string): Map<string, string> {
  const members = new Map<string, string>();
  for (const [, name, type, value = ''] of body.matchAll(FIELD)) members.set(name!, type?.trim() ?? typeOf(value));
  for (const [, name, type] of body.matchAll(SETTER)) members.set(name!, type!);
  return members;
}

function typeOf(value: string): string {
  if (/^(true|false)\b/.test(value)) return 'boolean';
  if (/^-?\d/.test(value)) return 'number';
  if (/^['"`]/.test(value)) return 'string';
  return value.match(/^new (\w+)/)?.[1] ?? 'unknown';
}
