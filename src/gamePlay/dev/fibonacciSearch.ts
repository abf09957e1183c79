/** Where a number stands in an ascending list, or -1. */
export function fibonacciSearch(list: readonly number[], wanted: number): number {
  // two neighbours of the series: what is left to search is shorter than their sum
  let [small, large] = [1, 1];
  while (small + large <= list.length) [small, large] = [large, small + large];
  for (let low = 0; small > 0; ) {
    const at = low + large - 1;
    const found = list[at] ?? Number.POSITIVE_INFINITY;
    if (found === wanted) return at;
    [small, large] = [large - small, small];
    if (found < wanted) {
      low = at + 1;
      [small, large] = [large - small, small];
    }
  }
  return -1;
}
