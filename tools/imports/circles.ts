import { posix } from 'node:path';
import { readModule } from './readModule.ts';
import { sourceOf } from './sourceOf.ts';

/** The file that an import means, from the project's root; a package stays as it is. */
function fileOf(importer: string, target: string): string {
  if (target.startsWith('#')) return sourceOf(target);
  return target.startsWith('.') ? posix.join(posix.dirname(importer), target) : target;
}

/**
 * Modules may import each other in a circle as long as they use each other only later. One that needs another of its circle
 * while it loads (to derive from it, for a constant or a static field) crashes or gets `undefined`, depending on which of
 * them happens to be imported first. Tells each such place, with the shortest way round.
 *
 * @param texts the sources by their paths from the project's root
 */
export function findCircles(texts: ReadonlyMap<string, string>): string[] {
  const modules = new Map([...texts].map(([file, text]) => [file, readModule(file, text)]));
  const edges = new Map([...modules].map(([file, { imports }]) => [file, imports.map((one) => fileOf(file, one))]));
  const reached = new Map<string, Map<string, string>>();

  /** Everything that a file loads, each with who imports it on the shortest way there. */
  function reach(start: string): Map<string, string> {
    let importers = reached.get(start);
    if (importers) return importers;
    importers = new Map([[start, '']]);
    for (const file of importers.keys()) {
      for (const next of edges.get(file) ?? []) if (!importers.has(next)) importers.set(next, file);
    }
    reached.set(start, importers);
    return importers;
  }

  return [...modules].flatMap(([file, { needs }]) =>
    needs.flatMap(({ name, from, line }) => {
      const importers = reach(fileOf(file, from));
      if (!importers.has(file)) return [];
      const way: string[] = [];
      for (let one = file; one; one = importers.get(one)!) way.unshift(posix.basename(one, '.ts'));
      const round = [way.at(-1), ...way].join(' → ');
      return [`${file}:${line}: needs ${name} while it loads, in a circle of imports: ${round}`];
    }),
  );
}
