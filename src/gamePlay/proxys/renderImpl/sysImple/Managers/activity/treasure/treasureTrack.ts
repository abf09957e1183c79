/**
 * How far the track's bar is filled by what was paid in: `first` is its length up to the first draw, `step` that from one to the
 * next. `next` is the first draw that isn't reached, or -1.
 */
export function trackFill(goals: readonly number[], paid: number, first: number, step: number) {
  const next = goals.findIndex((goal) => paid < goal);
  const lengths = goals.slice(0, next < 0 ? undefined : next + 1).map((goal, i) => {
    const before = goals[i - 1] ?? 0;
    const share = (Math.min(paid, goal) - before) / (goal - before);
    // the bar is never empty
    if (i === 0) return first * (share || 1);
    return step * (goal === before ? 1 : share);
  });
  return { length: lengths.reduce((sum, one) => sum + one, 0), next };
}
