/*
 * Measures full battles in two ways: how long a frame takes in a browser, and what battles leave
 * behind in memory. For the first, random battles are sent to the page, which times its own frames
 * and the bare renderer's and hands both lists back. For the second, one headless game fights the
 * same five battles over and over, and `held` is asked after the first five and again at the end.
 */
import { CombatCmd } from '#features/combat/CombatCmd';
import { VETERAN } from '../../tools/tour/hints.ts';
import { randomBattle } from '../harness/battles.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { Frames } from './combat-page.ts';
import type { BenchRow } from './row.ts';
import { inBrowser } from './rowInBrowser.ts';
import { timed } from './rowInTime.ts';

const GOAL = { frame: 1.5, slowest: 16, memory: 1.1 };
/**
 * Sorts the list it is given in place, so its order is lost afterwards; `mean` doesn't mind. Of
 * 200 times it takes index 198, the second slowest.
 */
const slowOf = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length * 0.99)]!;
/**
 * Without a starting value `reduce` throws on an empty list, so a battle that never ran ends in an
 * error and not in a ratio.
 */
const mean = (times: number[]) => times.reduce((sum, ms) => sum + ms) / times.length;

/**
 * Two full battles in a browser, each twice. The `first` time brings pictures to the device as they come up, which the bare
 * renderer is spared: only the second one is compared with it.
 */
async function watch(): Promise<Frames & { first: number[] }> {
  const all: Frames & { first: number[] } = { ours: [], bare: [], first: [] };
  await inBrowser('combat-page.ts', async (page, visit) => {
    // only who has asked for such a battle is shown it
    await page.evaluate(`noteQuestion('${CombatCmd.REQ_PREVIEWINS}')`);
    // Each seed comes twice in a row: rounds 0 and 2 fill `first`, rounds 1 and 3 fill `ours` and
    // `bare`.
    for (const [i, seed] of [1, 1, 2, 2].entries()) {
      [...visit.world.game.players.values()][0]!.send(CombatCmd.INFO_COMBAT, randomBattle(seed, { size: 9 }).report);
      // `measureBattle` leaves the battle clock at 5, so it is set back before the wait. The
      // battle must be running when the wait is over, as the page measures only while there is
      // fighting.
      await page.evaluate('visitor.engine.battleClock.scale = 1');
      await visit.do('wait 1500');
      const { ours, bare } = await page.evaluate<Frames>('measureBattle()');
      all[i % 2 ? 'ours' : 'first'].push(...ours);
      if (i % 2) all.bare.push(...bare);
    }
  });
  return all;
}

async function held({ engine, world, notices, complaints, sent }: Game) {
  // The harness's own records grow with everything that happens; emptied, they don't count as
  // memory of the game.
  for (const record of [notices, complaints, sent, world.statistics, world.faults.asked]) record.length = 0;
  for (let i = 0; i < 5; i++) {
    await new Promise((next) => setTimeout(next, 20));
    globalThis.gc!();
  }
  const { heapUsed, arrayBuffers } = process.memoryUsage();
  return { heap: (heapUsed + arrayBuffers) / 1e6, resources: engine.loader.kept };
}

export const rows: BenchRow[] = [
  {
    name: 'a frame of a real battle of 18 at ×5, against the bare renderer with the same nodes',
    goal: `at most ${GOAL.frame}×, and 99 of 100 under ${GOAL.slowest} ms on a machine of today`,
    async run() {
      const { result, speed } = await timed(watch);
      const { ours, bare, first } = result;
      const value = mean(ours) / mean(bare);
      // Only times in ms are multiplied by the speed of the machine. The ratio above needs none of
      // it, as both its sides ran on the same one.
      const slow = slowOf(first) * speed;
      const text = `${value.toFixed(2)}× (${mean(ours).toFixed(2)} ms against ${mean(bare).toFixed(2)} ms); 99 of 100 under ${slow.toFixed(1)} ms at first, then ${(slowOf(ours) * speed).toFixed(1)} ms`;
      return { value, text, ok: value <= GOAL.frame && slow < GOAL.slowest };
    },
  },
  {
    name: 'heap and textures after fifty battles, against those after five',
    goal: `at most ${GOAL.memory}×`,
    async run() {
      const game = await Game.enter(await openWorld(), { username: VETERAN });
      const field = game.managers.previewInsField;
      game.client.noteQuestion(CombatCmd.REQ_PREVIEWINS);
      const reports = [1, 2, 3, 4, 5].map((seed) => randomBattle(seed, { size: 9 }).report);
      const fightFive = async () => {
        for (const report of reports) {
          game.player!.send(CombatCmd.INFO_COMBAT, report);
          await game.until(() => field.combating, 'the battle');
          game.engine.battleClock.scale = 5;
          while (field.combating) await game.frame(100);
        }
      };
      await fightFive();
      const before = await held(game);
      // Nine more times five battles, which with the five before make fifty.
      for (let i = 1; i < 10; i++) await fightFive();
      const after = await held(game);
      await game.world.close();
      // The worse of the two ratios decides: 1.02 for the heap and 1.2 for the resources give 1.2,
      // which fails.
      const value = Math.max(after.heap / before.heap, after.resources / before.resources);
      const text = `${value.toFixed(3)}×: ${after.heap.toFixed(1)} MB (${before.heap.toFixed(1)}), ${after.resources} resources (${before.resources})`;
      return { value, text, ok: value <= GOAL.memory };
    },
  },
];
