/** It sorts them. */
export const median = (times: number[]): number => times.sort((a, b) => a - b)[times.length >> 1]!;

/** One figure that the game promises to keep. */
export interface BenchRow {
  name: string;
  /** What it may be at most, or has to be at least, in words. */
  goal: string;
  run(): Promise<{ value: number; text: string; ok: boolean }>;
}
