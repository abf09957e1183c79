import { execFile } from 'node:child_process';
import { resolve } from 'node:path';
import { promisify } from 'node:util';
import { build } from 'esbuild';
import { pixiForNode } from '../../tools/pixi.ts';
import { createWorld } from '../../world/server/index.ts';
import type { BenchRow } from './row.ts';

const GOAL = 1000;
/** The fastest counts: the others only tell what else the machine had to do. */
const TIMES = 7;

/** Writes the client as one file, as it is shipped; only its packages stay where they are. */
async function bundle(): Promise<string> {
  const outfile = resolve(import.meta.dirname, '../../out/cache/client.mjs');
  const packages = ['ws', 'protobufjs', 'fflate', 'fast-xml-parser', 'iconv-lite', pixiForNode()];
  await build({
    entryPoints: [resolve(import.meta.dirname, 'boot-page.ts')],
    outfile,
    bundle: true,
    format: 'esm',
    platform: 'node',
    alias: { 'pixi.js': pixiForNode() },
    external: packages,
  });
  return outfile;
}

/** How long a process has lived when it says so. */
async function timeOf(args: string[]): Promise<number> {
  return Number((await promisify(execFile)(process.execPath, args)).stdout);
}

export const rows: BenchRow[] = [
  {
    name: "the client's boot in Node, from the start of the process to the login",
    goal: 'less than 1 s',
    async run() {
      const client = await bundle();
      const world = await createWorld();
      const args = [client, JSON.stringify(world.launchArguments('anna'))];
      const nothing = ['-p', 'performance.now()'];
      let value = Number.POSITIVE_INFINITY;
      let bare = Number.POSITIVE_INFINITY;
      for (let i = 0; i < TIMES; i++) {
        value = Math.min(value, await timeOf(args));
        bare = Math.min(bare, await timeOf(nothing));
      }
      await world.close();
      return { value, text: `${Math.round(value)} ms; Node alone takes ${Math.round(bare)} ms`, ok: value < GOAL };
    },
  },
];
