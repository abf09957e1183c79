import { openPage } from '../../tools/browser/page.ts';
import { type BenchRow, median } from './row.ts';

interface Round {
  ours: number;
  bare: number;
}

/** Two sides of nine, by the places that they have in their camps. */
export const twoSides = (places: readonly number[]) =>
  ['21', '22', '23', '24', '25', '26'].flatMap((camp) => places.map((n) => `${camp}0${n}`));

/** What `measure` of a page in this folder finds for these figures: our frames, and those of the bare renderer. */
export function againstBare(name: string, file: string, figures: string[]): BenchRow {
  const goal = 1.25;
  return {
    name,
    goal: `at most ${goal}×`,
    async run() {
      const page = await openPage(`tests/bench/${file}`, { width: 320, height: 200 });
      const rounds = await page.evaluate(
        (figures) => (globalThis as unknown as { measure(figures: string[]): Promise<Round[]> }).measure(figures),
        figures,
      );
      await page.context().browser()?.close();
      const [ours, bare] = [median(rounds.map((round) => round.ours)), median(rounds.map((round) => round.bare))];
      const value = ours / bare;
      const text = `${value.toFixed(2)}× (${ours.toFixed(2)} ms against ${bare.toFixed(2)} ms)`;
      return { value, text, ok: value <= goal };
    },
  };
}
