import type { Layout } from '../../../src/engine/view/layout.ts';
import type { Compiled } from './Compiler.ts';

const HEAD = '// Generated from the layout of the same name: edit that one.\n';

/** The class of a scene: a field for each control that its layout names, and what it takes to build it. */
export function viewClass({ name, fields, runtimes }: Compiled, inline?: Record<string, Layout>): string {
  const types = new Map<string, Set<string>>();
  const add = (module: string, type: string) => types.set(module, (types.get(module) ?? new Set()).add(type));
  for (const { type } of fields.values()) if (![...runtimes].includes(type)) add(type.module, `type ${type.name}`);
  for (const { module, name: type } of runtimes) add(module, type);
  if (runtimes.size) add('#engine', 'registerClass');
  if (inline) add('#engine', 'defineViews');
  add('#engine', 'View');
  types.get('#engine')!.delete('type View');

  const lines = [HEAD];
  for (const module of [...types.keys()].sort()) {
    lines.push(`import { ${[...types.get(module)!].sort(byName).join(', ')} } from '${module}';`);
  }
  lines.push('', `export class ${name}UI extends View {`);
  for (const [field, { type }] of fields) lines.push(`  declare ${field}: ${type.name};`);
  if (fields.size) lines.push('');
  lines.push('  protected override createChildren(): void {');
  for (const one of runtimes) lines.push(`    registerClass('${one.fullName}', ${one.name});`);
  if (inline) lines.push(`    defineViews(${JSON.stringify(inline)});`);
  lines.push('    super.createChildren();', `    this.loadScene('${name}');`, '  }', '}', '');
  return lines.join('\n');
}

function byName(a: string, b: string): number {
  return a.replace('type ', '').localeCompare(b.replace('type ', ''));
}
