/** Reads a yield such as "701035_3|60": the item, how many a minute, and how often it is counted. */
export function yieldOf({ collectEfficiency }: { collectEfficiency: readonly string[] }) {
  const [lot = '', interval = '0'] = collectEfficiency;
  const [item = 0, itemNum = 0] = lot.split('_').map(Number);
  return { item, itemNum, interval: Number(interval) };
}
