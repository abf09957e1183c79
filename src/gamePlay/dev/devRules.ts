// What the developer commands work out.

/** Where a line of the error log is cut if nothing else ends its error. */
const LINE_END = 100;
/** A pattern that comes again after more signs than these ends the error. */
const SHORTEST = 20;

export type KeyOf = (line: string, at: number, pattern: string) => string;

export const errorKey: KeyOf = (line, at, pattern) => {
  const last = line.lastIndexOf(pattern);
  return line.substring(at, last > at + SHORTEST ? last : LINE_END);
};

/** A line for each error of a log, the most frequent first. */
export function digestOf(log: string, pattern: string, keyOf: KeyOf): string[] {
  const counts = new Map<string, number>();
  for (const line of log.split(/\r?\n/)) {
    const at = line.indexOf(pattern);
    if (at < 0) continue;
    const key = keyOf(line, at, pattern);
    counts.set(key, (counts.get(key) ?? 0) + 1);
  }
  return [...counts].sort((a, b) => b[1] - a[1]).map(([key, count]) => `error:${key} cnt:${count}`);
}

/** The formulas of the attributes as a script. This client reads them from their table and never runs it. */
export function attrScriptOf(rows: readonly { type: number; cpFun: string; vFun: string }[]): string {
  const entry = (dictionary: string, type: number, formula: string) =>
    `${dictionary}[${type}] = function (dic) { return ${formula.replace(/\[(\d+)\]/g, '(dic[$1] || 0)')}; };`;
  const entries = rows
    .toSorted((a, b) => a.type - b.type)
    .flatMap(({ type, cpFun, vFun }) => [entry('cpFunDic', type, cpFun), entry('vFunDic', type, vFun)]);
  return ['var cpFunDic = {};', 'var vFunDic = {};', ...entries, ''].join('\n');
}

/** The endpoint expects "[a]" for each plus. */
export const uploadBodyOf = (script: string) => `content=${script.split('+').map(encodeURIComponent).join('[a]')}`;

/** For each picture the layouts that name it, the least used first. */
export function usageOf(pictures: readonly string[], layouts: ReadonlyMap<string, unknown>): string[] {
  const texts = [...layouts].map(([name, layout]) => ({ name, text: JSON.stringify(layout) })).reverse();
  return pictures
    .map((url) => ({ url, users: texts.filter(({ text }) => text.includes(url)) }))
    .sort((a, b) => a.users.length - b.users.length)
    .flatMap(({ url, users }) => [
      `url:${url}   refNum:${users.length}  detail:`,
      ...users.map(({ name }) => `        ${name}`),
    ]);
}
