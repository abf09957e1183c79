/*
 * Checks that two windows which list gems open about as fast with 3,000 copies as with 30. For
 * each amount a new world gives its player the gems, picks the one that the window is about, and
 * opens and closes the window again and again. The row compares the medians.
 */
import type { GemAwkPanel } from '#features/gem/GemAwkPanel';
import { give } from '../../world/server/game/kit/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';

const FOLDER = 'src/gamePlay/proxys/renderImpl/sysImple/Managers/gem';
const [TOP_GEM, AWAKENED] = [140110, 141111];
const ROUNDS = 41;
const GOAL = 2;

/** The median time in which a window with a cell for each copy opens. */
async function opening(panel: 'GemAwkPanel' | 'GemAwkUpLevel', copies: number): Promise<number> {
  const world = await openWorld();
  const game = await Game.enter(world, { level: 100 });
  // Kinds are parted by a bar, and each is an id and an amount: 30 copies make
  // "140110_30|141111_1".
  give(game.player!, `${TOP_GEM}_${copies}|${AWAKENED}_1`);
  await game.settle();
  const bag = game.managers.gemManager;
  // The awakening starts from a gem of the ordinary bag, the feeding from the awakened one.
  const gem = panel === 'GemAwkPanel' ? bag.getGemBag()[0] : bag.awkGemBag[0];
  const classes = (await game.module(`${FOLDER}/${panel}.ts`)) as Record<string, typeof GemAwkPanel>;
  const window = classes[panel]!.getMe();
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now();
    window.open(gem!);
    // Only the call itself is timed. Waiting until the window is open comes after it, and is
    // needed so that `closeMe` meets an open window.
    times.push(performance.now() - start);
    await game.until(() => window.isOpen, 'the window');
    window.closeMe();
  }
  await world.close();
  return median(times);
}

const row = (what: string, panel: Parameters<typeof opening>[0]): BenchRow => ({
  name: `opening ${what} with 3,000 gems, against 30`,
  goal: atMostTimes(GOAL),
  async run() {
    const [few, many] = [await opening(panel, 30), await opening(panel, 3000)];
    return compared(many, few, GOAL);
  },
});

export const rows: BenchRow[] = [row('the awakening', 'GemAwkPanel'), row('the feeding', 'GemAwkUpLevel')];
