/** The members of a record that say whom or what it is about; all others only say how that is. */
const NAMES = /^(?!.*(paid|valid)$)(.*(id|index|name|type)|i)$/i;
/** How deep they may lie: a row often wraps a server's record and a table's row. */
const DEPTH = 2;

type Members = Record<string, unknown>;

/**
 * Whether two records are about the same thing for whoever looks at a list, though its state may have changed: a hero who has
 * risen by a level, but not the next hero.
 */
export function isSameThing(one: unknown, other: unknown, depth = DEPTH): boolean {
  if (one === other) return true;
  if (!isRecord(one) || !isRecord(other)) return false;
  for (const key in one) {
    const [mine, others] = [one[key], other[key]];
    if (mine === others) continue;
    if (isRecord(mine) && isRecord(others)) {
      if (depth > 0 && !isSameThing(mine, others, depth - 1)) return false;
    } else if (NAMES.test(key) && typeof mine !== 'object' && typeof others !== 'object') return false;
  }
  return true;
}

const isRecord = (one: unknown): one is Members => typeof one === 'object' && one !== null && !Array.isArray(one);
