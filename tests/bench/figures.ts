import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { advance, loader, type SkeletonTemplate, stage, startHeadless } from '#engine';
import { ResRef } from '#game/kyr/render/sysTools/ResRef';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { openPage } from '../../tools/page.ts';
import { openTables } from '../pages.ts';
import type { BenchRow } from './row.ts';

const RES = resolve(import.meta.dirname, '../../out/res');
const GOAL = 1.25;
const FIGHTERS = ['21', '22', '23', '24', '25', '26'].flatMap((camp) => [4, 5, 6].map((n) => `${camp}0${n}`));
const VISITORS = 100;
/** What the heap of one and the same program differs by from one moment to the next. */
const MORE = 1.01;

interface Round {
  ours: number;
  bare: number;
}

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]!;

/** Everybody comes, walks, strikes and leaves, and the time passes after which nobody needs them any more. */
async function visit(models: string[]): Promise<SkeletonTemplate[]> {
  const seen: SkeletonTemplate[] = [];
  for (const model of models) {
    const role = stage.addChild(AvatarProxy.getUIRole({ szModel: model }));
    while (!role.doll.clothsUnit!.template) {
      advance(16);
      await new Promise((next) => setImmediate(next));
    }
    seen.push(role.doll.clothsUnit!.template);
    for (const motion of ['run', 'attack']) {
      role.gotoAndPlay(true, motion, true);
      for (let i = 0; i < 10; i++) advance(16);
    }
    role.dispose();
  }
  for (let i = 0; i < 182; i++) {
    advance(1000);
    ResRef.updateRef();
  }
  return seen;
}

async function heap(): Promise<number> {
  for (let i = 0; i < 5; i++) {
    await new Promise((next) => setTimeout(next, 20));
    globalThis.gc!();
  }
  return process.memoryUsage().heapUsed;
}

export const rows: BenchRow[] = [
  {
    name: '18 who fight, with their bars and numbers, against the bare renderer',
    goal: `at most ${GOAL}×`,
    async run() {
      const page = await openPage('tests/bench/figures-page.ts', { width: 320, height: 200 });
      const rounds = await page.evaluate(
        (models) => (globalThis as unknown as { measure(models: string[]): Promise<Round[]> }).measure(models),
        FIGHTERS,
      );
      await page.context().browser()?.close();
      const [ours, bare] = [median(rounds.map((round) => round.ours)), median(rounds.map((round) => round.bare))];
      const value = ours / bare;
      const text = `${value.toFixed(2)}× (${ours.toFixed(2)} ms against ${bare.toFixed(2)} ms)`;
      return { value, text, ok: value <= GOAL };
    },
  },
  {
    name: `${VISITORS} different figures come and go, and then the same ones again`,
    goal: `no textures left behind, and at most ${MORE}× the heap after the first time`,
    async run() {
      startHeadless();
      openTables('mydb_moxingshuju_tbl');
      loader.transport = async (address) => new Uint8Array(readFileSync(join(RES, address)));
      const models = readdirSync(join(RES, 'avatar')).slice(0, VISITORS);
      const left = (await visit(models)).filter(({ textures }) => textures).length;
      const first = await heap();
      await visit(models);
      const value = (await heap()) / first;
      const text = `${left} textures left, ${value.toFixed(3)}× of ${(first / 1e6).toFixed(1)} MB`;
      return { value, text, ok: !left && value <= MORE };
    },
  },
];
