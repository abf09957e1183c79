/*
 * Holds two measurements of figures: a fight in the browser against the bare renderer, and,
 * without a screen, whether figures that have left give their memory back. For the second, `visit`
 * brings the same models through twice. Textures are looked for after the first visit, and the
 * heap after the second is divided by that after the first, so what is loaded once and kept for
 * good doesn't count as growth.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { advance, loader, type SkeletonTemplate, stage, startHeadless } from '#engine';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { openTables } from '../pages.ts';
import type { BenchRow } from './row.ts';
import { againstBare, twoSides } from './rowAgainstBare.ts';

const RES = resolve(import.meta.dirname, '../../out/res');
const VISITORS = 100;
/** What the heap of one and the same program differs by from one moment to the next. */
const MORE = 1.01;

/** Everybody comes, walks, strikes and leaves, and the time passes after which nobody needs them any more. */
async function visit(models: string[]): Promise<SkeletonTemplate[]> {
  const seen: SkeletonTemplate[] = [];
  for (const model of models) {
    const role = stage.addChild(AvatarProxy.getUIRole({ szModel: model }));
    // The skeleton arrives asynchronously: `advance` moves the engine on, and `setImmediate` lets
    // pending promises and callbacks run. Without that pause the loop would never end, nor does it
    // if a template fails to come.
    while (!role.doll.clothsUnit!.template) {
      advance(16);
      await new Promise((next) => setImmediate(next));
    }
    // Kept beyond the role's life, so that the caller can see whether the template still has
    // textures.
    seen.push(role.doll.clothsUnit!.template);
    for (const motion of ['run', 'attack']) {
      role.gotoAndPlay(true, motion, true);
      for (let i = 0; i < 10; i++) advance(16);
    }
    role.dispose();
  }
  // 182 steps of one second each, with the references looked through after every one, as nothing
  // else calls for that here.
  for (let i = 0; i < 182; i++) {
    advance(1000);
    ResRef.updateRef();
  }
  return seen;
}

async function heap(): Promise<number> {
  // Several rounds with pauses between them, since what one collection sets free may let go of
  // more. `gc` exists only if Node runs with `--expose-gc`.
  for (let i = 0; i < 5; i++) {
    await new Promise((next) => setTimeout(next, 20));
    globalThis.gc!();
  }
  return process.memoryUsage().heapUsed;
}

export const rows: BenchRow[] = [
  againstBare(
    '18 who fight, with their bars and numbers, against the bare renderer',
    'figures-page.ts',
    twoSides([4, 5, 6]),
  ),
  {
    name: `${VISITORS} different figures come and go, and then the same ones again`,
    goal: `no textures left behind, and at most ${MORE}× the heap after the first time`,
    async run() {
      startHeadless();
      openTables('mydb_moxingshuju_tbl');
      loader.transport = async (address) => new Uint8Array(readFileSync(join(RES, address)));
      const models = readdirSync(join(RES, 'avatar')).slice(0, VISITORS);
      // Only the number is kept. A variable with the templates themselves would hold them in the
      // heap that is measured next.
      const left = (await visit(models)).filter(({ textures }) => textures).length;
      const first = await heap();
      await visit(models);
      const value = (await heap()) / first;
      const text = `${left} textures left, ${value.toFixed(3)}× of ${(first / 1e6).toFixed(1)} MB`;
      return { value, text, ok: !left && value <= MORE };
    },
  },
];
