// A hand that paints figures and effects, one of as many as there are cores.
import { createHash } from 'node:crypto';
import { existsSync, renameSync, writeFileSync } from 'node:fs';
import { parentPort, workerData } from 'node:worker_threads';
import { encodeSkeleton } from '../../../src/engine/skeleton/format.ts';
import { drawEffect, type Recipes } from './effect.ts';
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
}

/** Where in the cache its two files lie, without their endings. */
export interface Result {
  address: string;
  kept: string;
}

const { cache, way } = workerData as HandData;

async function make({ model, effect }: Job): Promise<string> {
  const { sprites, ...drawing } = model ? drawFigure(model) : drawEffect(effect!);
  const recipe = JSON.stringify([way, sprites, drawing]);
  const kept = `${cache}/${createHash('sha1').update(recipe).digest('hex')}`;
  if (existsSync(`${kept}.sk`)) return kept;
  const { page, pictures } = await paintPage(sprites);
  writeFileSync(`${kept}.webp`, page);
  // the second file goes last, and whole: it says that both are there
  writeFileSync(`${kept}.part`, encodeSkeleton({ ...drawing, pictures }));
  renameSync(`${kept}.part`, `${kept}.sk`);
  return kept;
}

parentPort!.on('message', async (job: Job) => {
  parentPort!.postMessage({ address: job.address, kept: await make(job) } satisfies Result);
});
