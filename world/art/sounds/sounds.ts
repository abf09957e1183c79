// Every sound of the game by its file name, made from nothing but code.
//   npx tsx world/art/sounds/sounds.ts <folder> [name ...]   writes the mp3 files

import { mkdirSync, writeFileSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parentPort, workerData } from 'node:worker_threads';
import { hire } from '../hands.ts';
import { effects } from './effects.ts';
import { master } from './level.ts';
import { toMp3 } from './mp3.ts';
import type { Samples, Tune } from './sound.ts';
import { battle, boss, defeat, victory } from './tunes-battle.ts';
import { city, gate, summoning } from './tunes-calm.ts';

/**
 * Each key is both the file name and the name to ask for. The level is handed to master after the
 * sheet is mixed.
 */
const music: Record<string, Tune> = {
  BG_login: { write: gate, level: -18 },
  BG_zhucheng: { write: city, level: -18 },
  BG_chouka: { write: summoning, level: -18 },
  BG_PVE: { write: battle, level: -18 },
  BG_boss: { write: boss, level: -18 },
  ty_victory: { write: victory, level: -16 },
  push_lose: { write: defeat, level: -16 },
};

export const names = [...Object.keys(music), ...Object.keys(effects)];

/** Samples of a sound. Music is stereo, effects are mono. */
function render(name: string): { channels: Samples[]; loops: boolean } {
  // Music is looked up first, so a name in both tables would give the tune.
  if (name in music) {
    const { write, level } = music[name];
    const sheet = write();
    return { channels: master(sheet.mix(), level, sheet.loops), loops: sheet.loops };
  }
  const { sheet, level } = effects[name];
  // The name seeds the sheet's chances, so an effect comes out the same each time it is made.
  const [left, right] = sheet(name).mix();
  // The mean of both ears: 0.6 and 0.2 give 0.4, and equal but opposite values cancel out.
  const mono = left.map((value, i) => (value + right[i]) / 2);
  // One channel makes toMp3 encode mono, and false keeps it from wrapping the end round to the
  // start.
  return { channels: master([mono], level), loops: false };
}

async function sound(name: string): Promise<Buffer> {
  const { channels, loops } = render(name);
  return toMp3(channels, loops);
}

type Job = { address: string };

/** Composes a sound in another thread, by its address: "sound/ty_onclick.mp3". */
export const compose = hire<Job, Uint8Array>(new URL(import.meta.url), { sounds: true });

// The module has three uses: a thread with this mark answers jobs, a direct run writes files, and
// a plain import only defines.
if (workerData?.sounds && parentPort) {
  const hand = parentPort;
  // The folder and ending are cut off: "sound/ty_onclick.mp3" asks for "ty_onclick".
  hand.on('message', async ({ address }: Job) => hand.postMessage(await sound(basename(address, '.mp3'))));
} else if (process.argv[1] && resolve(process.argv[1]) === fileURLToPath(import.meta.url)) {
  const [folder = 'out', ...wanted] = process.argv.slice(2);
  mkdirSync(folder, { recursive: true });
  const write = async (name: string) => {
    writeFileSync(join(folder, `${name}.mp3`), await compose({ address: `sound/${name}.mp3` }));
  };
  // With no names given, all are made. One failure rejects the whole run, though files already
  // written stay.
  await Promise.all((wanted.length ? wanted : names).map(write));
}
