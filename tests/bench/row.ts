/** It sorts them. */
export const median = (times: number[]): number => times.sort((a, b) => a - b)[times.length >> 1]!;

/** For so little, in ms, every frame has room, whatever it is compared with. */
const SMALL = 4;

/** The goal of a row that compares how long something takes with much and with little. */
export const atMostTimes = (most: number) => `at most ${most}×, or under ${SMALL} ms`;

/** What such a row finds, in ms. */
export function compared(much: number, little: number, most: number) {
  const value = much / little;
  const text = `${value.toFixed(2)}× (${+much.toPrecision(3)} ms against ${+little.toPrecision(3)} ms)`;
  return { value, text, ok: value <= most || much < SMALL };
}

/** One figure that the game promises to keep. */
export interface BenchRow {
  name: string;
  /** What it may be at most, or has to be at least, in words. */
  goal: string;
  run(): Promise<{ value: number; text: string; ok: boolean }>;
}
