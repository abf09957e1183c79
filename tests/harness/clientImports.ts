import { dirname, relative, resolve } from 'node:path';
import type { Plugin } from 'vite';
import { sourceOf } from '../../tools/imports/sourceOf.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const USES_HARNESS = /from (["'][./]*\/harness\/index\.ts["'])/;
const IMPORT = /\bimport\(\s*["']([#.][^"']+)["']\s*\)/g;

/**
 * Each client has modules of its own, which the test runner knows nothing of. So where the harness is used,
 * `await import('#pf/PfApi')` is led to the client, and keeps its types.
 */
export function clientImports(): Plugin {
  return {
    name: 'client-imports',
    transform(code, file) {
      const [, harness] = USES_HARNESS.exec(code) ?? [];
      if (!harness) return undefined;
      const led = code.replace(IMPORT, (call, name: string) => {
        const path = pathOf(name, file);
        const lines = '\n'.repeat(call.split('\n').length - 1);
        return /^(src|tests\/panels)\//.test(path) ? `$importFromClient('${path}'${lines})` : call;
      });
      if (led === code) return undefined;
      // every line stays where it was
      return { code: `${led}\nimport { importFromClient as $importFromClient } from ${harness};`, map: null };
    },
  };
}

function pathOf(name: string, importer: string): string {
  if (name.startsWith('#')) return sourceOf(name);
  return relative(ROOT, resolve(dirname(importer), name)).replaceAll('\\', '/');
}
