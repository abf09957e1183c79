import { cpSync, existsSync, readdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';

/** Who has an earlier page open still asks for its files: they stay at least for so long, in ms, and until the next build. */
const STAY = 7 * 86_400_000;
/** Where files are named by what is in them: the program, and the atlases. */
const NAMED = ['assets', 'res/res/atlas/ui'];

function keepEarlier(former: string, made: string): void {
  const since = statSync(join(former, 'index.html')).mtimeMs - STAY;
  for (const folder of NAMED.filter((one) => existsSync(join(former, one)))) {
    for (const name of readdirSync(join(former, folder))) {
      const [from, to] = [join(former, folder, name), join(made, folder, name)];
      if (!existsSync(to) && statSync(from).mtimeMs > since) cpSync(from, to, { preserveTimestamps: true });
    }
  }
}

/** Lets a build that was made beside the one that is served take its place. Until then that one is whole. */
export function takePlace(made: string, place: string): void {
  const former = `${place}.old`;
  if (existsSync(join(place, 'index.html'))) keepEarlier(place, made);
  rmSync(former, { recursive: true, force: true });
  if (existsSync(place)) renameSync(place, former);
  renameSync(made, place);
  rmSync(former, { recursive: true, force: true });
}
