import type { AttrEntry } from '#game/resource/pattern/attrLists';

/** Attributes now and after the next step, by their types. What that step doesn't name stays as it is. */
export function compareAttrs(now: readonly AttrEntry[], next: readonly AttrEntry[], always: readonly AttrEntry[] = []) {
  const types = new Set([...now, ...next, ...always].map(({ type }) => type));
  return [...types]
    .sort((a, b) => a - b)
    .map((type) => {
      const value = now.find((one) => one.type === type)?.value ?? 0;
      return { type, value, nextValue: next.find((one) => one.type === type)?.value ?? value };
    });
}
