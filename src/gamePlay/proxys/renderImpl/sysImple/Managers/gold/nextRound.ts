/** The next round number above a value. */
export function nextRound(value: number): number {
  const step = value >= 100_000 ? 10_000 : value >= 10_000 ? 1000 : 100;
  return (Math.floor(value / step) + 1) * step;
}
