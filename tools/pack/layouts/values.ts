/** Reads a value as its member wants it. Throws what is wrong with it, to follow the member's name. */
export function readValue(type: string, text: string): unknown {
  if (type === 'unknown') return Number.isFinite(Number(text)) ? Number(text) : text;
  // Comes before the other types, so a union with `string` in it takes any text. A backslash
  // followed by an n becomes a line break.
  if (/\bstring\b/.test(type)) return text.replaceAll('\\n', '\n');
  if (/\bArea\b/.test(type) && text.includes(' '))
    return areaBetween(text.split(' ').map((corner) => numbers(corner, 2)));
  if (/\b(Rect|Area)\b/.test(type)) {
    const [x, y, width, height] = numbers(text, 4);
    return { x, y, width, height };
  }
  // Has to stand before the plain number, which would match these types as well. The count is how
  // often `number` is written: "5" for [number, number] gives [5, 5].
  if (/\bnumber\b.*\]/.test(type)) return numbers(text, type.match(/\bnumber\b/g)!.length);
  if (/\bnumber\b/.test(type)) {
    const value = Number(text);
    if (text.trim() && Number.isFinite(value)) return value;
    throw new Error(` wants a number, not "${text}"`);
  }
  if (/\bboolean\b/.test(type)) {
    if (text === 'true' || text === 'false') return text === 'true';
    throw new Error(` is "true" or "false", not "${text}"`);
  }
  // What remains are literal types, such as 'left' | 'right' or 1 | 2. Without quotes in the type,
  // the choice is returned as a number.
  const choices = [...type.matchAll(/'([^']*)'|\b(\d+)\b/g)].map(([, word, number]) => word ?? number!);
  if (!choices.length) throw new Error(" can't be set in a layout");
  if (!choices.includes(text)) throw new Error(` is one of ${choices.join(', ')}, not "${text}"`);
  return type.includes("'") ? text : Number(text);
}

function areaBetween(corners: number[][]) {
  // The smallest box around all corners: "0,0 10,0 5,8" gives x 0, y 0, width 10 and height 8,
  // with the corners kept as one flat list.
  const [xs, ys] = [corners.map(([x]) => x!), corners.map(([, y]) => y!)];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y, corners: corners.flat() };
}

/** "5,8,5,8"; a single number stands for all. */
function numbers(text: string, count: number): number[] {
  const values = text.split(',').map(Number);
  if (values.length === 1) return Array.from({ length: count }, () => values[0]!);
  // A count of 1, as from `number[]`, allows a list of any length.
  if (values.some(Number.isNaN) || (count > 1 && values.length !== count)) {
    throw new Error(` wants ${count} numbers with commas between them, not "${text}"`);
  }
  return values;
}
