import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const PACKAGE = join(import.meta.dirname, '../../package.json');
const { imports } = JSON.parse(readFileSync(PACKAGE, 'utf8')) as { imports: Record<string, string> };
/** The closest name first: `#features/*` before `#*`. */
const aliases = Object.entries(imports).sort(([a], [b]) => b.length - a.length);

/** The file behind a short name such as `#features/mail/MailCmd`, from the project's root. package.json says which there are. */
export function sourceOf(name: string): string {
  for (const [alias, file] of aliases) {
    const [start = '', end] = alias.split('*');
    if (end === undefined ? name === alias : name.startsWith(start)) {
      return file.slice('./'.length).replace('*', name.slice(start.length));
    }
  }
  throw new Error(`package.json has no short name for ${name}`);
}
