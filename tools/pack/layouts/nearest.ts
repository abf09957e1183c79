/** The name that was most likely meant, said so that it can follow a sentence; nothing when none comes close. */
export function hint(wrong: string, names: Iterable<string>): string {
  let best = '';
  let least = Math.max(3, wrong.length / 2);
  for (const name of names) {
    const distance = steps(wrong.toLowerCase(), name.toLowerCase());
    if (distance >= least) continue;
    least = distance;
    best = name;
  }
  return best && `: did you mean "${best}"?`;
}

/** How many signs have to be changed, added or taken away. */
function steps(a: string, b: string): number {
  let row = Array.from({ length: b.length + 1 }, (_, i) => i);
  for (let i = 1; i <= a.length; i++) {
    const next = [i];
    for (let j = 1; j <= b.length; j++) {
      next.push(Math.min(next[j - 1]! + 1, row[j]! + 1, row[j - 1]! + (a[i - 1] === b[j - 1] ? 0 : 1)));
    }
    row = next;
  }
  return row[b.length]!;
}
