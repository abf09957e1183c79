import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { writeWhole } from './writeWhole.ts';

/** What came of some work, noted in a cache by all that it was made from: a branch that comes back needn't do it again. */
export class Notes<Result> {
  constructor(private readonly cache: string) {}

  read(sources: unknown): Result | undefined {
    const file = this.fileOf(sources);
    return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
  }

  write(sources: unknown, result: Result): Result {
    writeWhole(this.fileOf(sources), JSON.stringify(result));
    return result;
  }

  /** Whether the files that a note speaks of are still there. */
  holds(...files: (string | undefined)[]): boolean {
    return files.every((file) => !file || existsSync(join(this.cache, file)));
  }

  private fileOf(sources: unknown): string {
    return join(this.cache, `${createHash('sha1').update(JSON.stringify(sources)).digest('hex')}.note`);
  }
}
