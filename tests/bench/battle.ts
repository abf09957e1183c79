import { openPage } from '../../tools/page.ts';
import type { BenchRow } from './row.ts';

const GOAL = 1.25;
/** Two sides of nine, as they are packed. */
const FIGURES = ['21', '22', '23', '24', '25', '26'].flatMap((camp) => [1, 2, 3].map((n) => `${camp}0${n}`));

interface Round {
  ours: number;
  bare: number;
}

function median(times: number[]): number {
  return times.sort((a, b) => a - b)[times.length >> 1]!;
}

export const rows: BenchRow[] = [
  {
    name: 'a frame of a full battle: 18 figures, 300 pictures, 100 texts, against the bare renderer',
    goal: `at most ${GOAL}×`,
    async run() {
      const page = await openPage('tests/bench/battle-page.ts', { width: 320, height: 200 });
      const rounds = await page.evaluate(
        (figures) => (globalThis as unknown as { measure(figures: string[]): Promise<Round[]> }).measure(figures),
        FIGURES,
      );
      await page.context().browser()?.close();
      const [ours, bare] = [median(rounds.map((round) => round.ours)), median(rounds.map((round) => round.bare))];
      const value = ours / bare;
      const text = `${value.toFixed(2)}× (${ours.toFixed(2)} ms against ${bare.toFixed(2)} ms)`;
      return { value, text, ok: value <= GOAL };
    },
  },
];
