import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

const FILE = 'src/gamePlay/generated/Built.ts';
const EXPORTED = /^export (?:abstract )?(?:class|const) ([A-Z]\w*[a-z]\w*)/gm;

/** The game's own sources, from the project's root. */
export function gameSources(root: string): string[] {
  return readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
    .map((name) => `src/${name.replaceAll('\\', '/')}`)
    .filter((file) => file.endsWith('.ts') && !/\.test\.ts$|\/generated\/|^src\/engine\//.test(file))
    .sort();
}

/** Tells the compiler which classes there are, so that nothing goes on waiting for one of them: see `later`. */
export const step: PackStep = {
  name: 'classes',
  inputs: ['src'],

  async run({ root }) {
    const names = gameSources(root).flatMap((file) =>
      [...readFileSync(join(root, file), 'utf8').matchAll(EXPORTED)].map(([, name]) => name),
    );
    const union = [...new Set(names)].sort().map((name) => `\n  | '${name}'`);
    const text = `// Written by \`npm run pack\`: the classes that the game has.\nexport type Built =${union.join('')};\n`;
    const file = join(root, FILE);
    if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeWhole(file, text);
  },
};
