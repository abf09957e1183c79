// A hand that paints figures and effects, one of as many as there are cores.
import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { parentPort, workerData } from 'node:worker_threads';
import type { AtlasData } from '../../../src/engine/load/atlas.ts';
import { encodeSkeleton, type Picture } from '../../../src/engine/skeleton/format.ts';
import { writeWhole } from '../writeWhole.ts';
import { drawEffect, framesOf, type Recipes } from './effect.ts';
import { drawFigure, type Model } from './figure.ts';
import { paintPage } from './page.ts';

export interface HandData {
  cache: string;
  /** Changes with the way in which things are painted and written. */
  way: string;
}

export interface Job {
  /** Where it goes, without an ending: "avatar/1052/1052". */
  address: string;
  model?: Model;
  effect?: Recipes;
  /** The recipe of an effect that is played frame by frame. */
  frames?: string;
}

/** Where in the cache its two files lie, without their endings: a ".webp" and what tells about it. */
export interface Result {
  address: string;
  kept: string;
  ending: '.sk' | '.json';
}

const { cache, way } = workerData as HandData;

/**
 * Keeps what a recipe gives, unless it is there already. The second file goes last: it says that both are. Two effects may
 * look the same, and while another hand still paints the second, the first is already read.
 */
async function keep(
  recipe: unknown,
  ending: Result['ending'],
  paint: () => Promise<[page: Buffer, about: Uint8Array]>,
) {
  const name = createHash('sha1')
    .update(JSON.stringify([way, recipe]))
    .digest('hex');
  const kept = `${cache}/${name}`;
  if (!existsSync(kept + ending)) {
    const [page, about] = await paint();
    writeWhole(`${kept}.webp`, page);
    writeWhole(kept + ending, about);
  }
  return { kept: name, ending };
}

function make({ address, model, effect, frames }: Job): Promise<Omit<Result, 'address'>> {
  if (frames) {
    const sprites = framesOf(frames);
    return keep([address, sprites], '.json', async () => {
      const { page, pictures } = await paintPage(sprites, true);
      return [page, Buffer.from(JSON.stringify(atlasOf(pictures, address)))];
    });
  }
  const { sprites, ...drawing } = model ? drawFigure(model) : drawEffect(effect!);
  return keep([sprites, drawing], '.sk', async () => {
    const { page, pictures } = await paintPage(sprites);
    return [page, encodeSkeleton({ ...drawing, pictures })];
  });
}

function atlasOf(pictures: Picture[], address: string): AtlasData {
  const frames = pictures.map(({ x, y, width, height }, i) => [`${address}/${i}`, [0, x, y, width, height]]);
  return { pages: [`${address.split('/').at(-1)}.webp`], frames: Object.fromEntries(frames), slices: {} };
}

parentPort!.on('message', async (job: Job) => {
  parentPort!.postMessage({ address: job.address, ...(await make(job)) } satisfies Result);
});
