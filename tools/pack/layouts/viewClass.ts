import type { Layout } from '../../../src/engine/view/layout.ts';
import type { Compiled } from './Compiler.ts';

const HEAD = '// Generated from the layout of the same name: edit that one.\n';

/** A scene builds itself when it is made. Everything else is built by its list, by its view, or by `createView`. */
export function isScene({ type }: Compiled): boolean {
  return type.name === 'View';
}

/** Scenes get a class, and so do cells: also before their own is written, which is going to derive from it. */
export function hasClass(compiled: Compiled): boolean {
  return isScene(compiled) || compiled.fields.size > 0 || Boolean(compiled.layout.cell);
}

/** The class of a layout: a field for each control that it names, and what it takes to build it. */
export function viewClass(compiled: Compiled, inline?: Record<string, Layout>): string {
  const { name, fields, base } = compiled;
  // the cell's own class derives from this one, which therefore can't wait for it
  const runtimes = [...compiled.runtimes].filter((one) => one !== compiled.type);
  const imports = new Imports();
  for (const { type, cell } of fields.values()) {
    imports.add(type.module, cell ? 'ListOf' : type.name, 'type');
    if (cell) imports.add(cell.module, cell.name, 'type');
  }
  for (const one of [base, ...runtimes]) imports.add(one.module, one.name);
  if (runtimes.length) imports.add('#engine', 'registerClass');
  if (inline) imports.add('#engine', 'defineViews');

  const own = `Exclude<${base.name}['dataSource'], undefined>`;
  const data = base.records === 'own' ? `Data extends ${own} = ${own}` : 'Data = unknown';
  const typed = base.records && !isScene(compiled);
  const head = typed ? `${name}UI<${data}> extends ${base.name}<Data>` : `${name}UI extends ${base.name}`;
  const lines = [HEAD, ...imports.lines, '', `export ${isScene(compiled) ? '' : 'abstract '}class ${head} {`];
  for (const [field, { type, cell }] of fields) {
    lines.push(`  declare ${field}: ${cell ? `ListOf<${cell.name}>` : type.name};`);
  }
  if (fields.size) lines.push('');
  const parts = runtimes.map((one) => `    registerClass('${one.fullName}', ${one.name});`);
  if (isScene(compiled)) {
    lines.push('  protected override createChildren(): void {', ...parts);
    if (inline) lines.push(`    defineViews(${JSON.stringify(inline)});`);
    lines.push('    super.createChildren();', `    this.loadScene('${name}');`);
  } else {
    lines.push(`  static override readonly layout: string = '${name}';`, '');
    lines.push('  static override registerParts(): void {', ...parts);
  }
  return [...lines, '  }', '}', ''].join('\n');
}

class Imports {
  /** By module, each name as it is written. */
  private readonly modules = new Map<string, Map<string, string>>();

  add(module: string, name: string, only?: 'type'): void {
    const names = this.modules.get(module) ?? new Map<string, string>();
    if (!only || !names.has(name)) names.set(name, only ? `type ${name}` : name);
    this.modules.set(module, names);
  }

  get lines(): string[] {
    return [...this.modules.keys()].sort().map((module) => {
      const names = [...this.modules.get(module)!].sort(([a], [b]) => a.localeCompare(b));
      // types alone must not load their module: it might close a circle
      const typesOnly = names.every(([name, written]) => name !== written);
      const list = names.map(([name, written]) => (typesOnly ? name : written)).join(', ');
      return `import ${typesOnly ? 'type ' : ''}{ ${list} } from '${module}';`;
    });
  }
}
