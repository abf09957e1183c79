import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { hire } from '../../world/art/hands.ts';
import { stateOf } from './art/sources.ts';
import type { Recipes } from './figures/effect.ts';
import type { HandData, Job, Result } from './figures/hand.ts';
import { Notes } from './Notes.ts';
import type { Pack, PackStep } from './step.ts';
import { readFigures } from './tables/figures.ts';
import { filesOfTable, namedRows } from './tables/source.ts';
import { writeWhole } from './writeWhole.ts';

const ROOT = resolve(import.meta.dirname, '../..');

/** Paints everyone who moves: a ".sk" with the bones and motions, and beside it a ".webp" with the parts. */
export const step: PackStep = {
  name: 'figures',
  inputs: [
    'world/art/colours.ts',
    'world/art/figures',
    'world/art/effects',
    'world/art/places',
    'world/art/icons',
    ...filesOfTable(ROOT, 'mydb_moxingshuju_tbl'),
    ...filesOfTable(ROOT, 'mydb_texiaocanshu_tbl'),
    'tools/pack/figures',
    'src/engine/skeleton/format.ts',
  ],

  async run(pack) {
    const figures = readFigures(pack.root).map(({ id, draw, options, size }): Job => {
      return { address: `avatar/${id}/${id}`, model: { draw, options, size } };
    });
    const effects = [...readEffects(pack.root)].map(([id, { [FRAMES]: frames, ...effect }]): Job => {
      return frames ? { address: `effect/${id}/${FRAMES}/A0`, frames } : { address: `effect/${id}/${id}`, effect };
    });
    return makeAll(pack, [...figures, ...effects]);
  },
};

/** The motion of effects that are played frame by frame. */
const FRAMES = 'start';

/** Effects that the game asks for by a name, where the table of parameters only knows numbers. */
const NAMED: [string, Recipes][] = [['kaishizhandou', { texiao: 'clash' }]];

/** Every effect, with the recipe of each of its motions. */
function readEffects(root: string): Map<string, Recipes> {
  const effects = new Map(NAMED);
  for (const row of namedRows(root, 'mydb_texiaocanshu_tbl')) {
    const id = row.特效编号!;
    effects.set(id, { ...effects.get(id), [row.特效子名称!]: row['#画法']! });
  }
  return effects;
}

function makeAll({ root, res, cache, making }: Pack, jobs: Job[]): Promise<void>[] {
  const folder = join(cache, 'figures');
  mkdirSync(folder, { recursive: true });
  const painting = ['tools/pack/figures/page.ts', 'src/engine/skeleton/format.ts'].map((file) =>
    readFileSync(join(root, file)),
  );
  const data: HandData = { cache: folder, way: createHash('sha1').update(Buffer.concat(painting)).digest('hex') };
  const paint = hire<Job, Result>(new URL('./figures/hand.ts', import.meta.url), data);

  // even to find out that a figure looks as before takes a while
  const notes = new Notes<Result>(folder);
  const recipes = recipesOf(root);
  const make = async (job: Job) => {
    const sources = [data.way, job.model ? recipes.figures : recipes.effects, job];
    let result = notes.read(sources);
    if (!result || !notes.holds(result.kept + result.ending, `${result.kept}.webp`)) {
      result = notes.write(sources, await paint(job));
    }
    for (const ending of [result.ending, '.webp']) {
      writeWhole(join(res, job.address + ending), readFileSync(join(folder, result.kept + ending)));
    }
  };
  return jobs.map((job) => {
    const made = make(job);
    making.add(job.address, made);
    return made;
  });
}

/** The state of all that draws figures, and of all that draws effects. */
function recipesOf(root: string) {
  const stateOfHand = (name: string) => stateOf(join(root, 'tools/pack/figures', name));
  const hand = readFileSync(join(root, 'tools/pack/figures/hand.ts'), 'utf8');
  return { figures: hand + stateOfHand('figure.ts'), effects: hand + stateOfHand('effect.ts') };
}
