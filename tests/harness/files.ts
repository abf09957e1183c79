import type { readers as Readers } from '../../src/engine/load/readers.ts';

/** What came of each file when a client last read it. */
const known = new Map<string, { bytes: Uint8Array; content: unknown }>();

/**
 * What a client makes of a file: the largest are the same for each, and take longer to read than all else that it does to
 * start. So they are read once, and nobody may change what comes of them.
 */
export function readOnce<Content>(name: string, bytes: Uint8Array, read: () => Content): Content {
  const last = known.get(name);
  if (last && !Buffer.compare(last.bytes, bytes)) return last.content as Content;
  const content = read();
  known.set(name, { bytes, content });
  return content;
}

/** For the layouts of all screens. */
export function shareLayouts(readers: typeof Readers): void {
  const { json } = readers;
  readers.json = async (url, fetch) => {
    const bytes = await fetch(url);
    return readOnce(url, bytes, async () => freeze(await json(url, async () => bytes)));
  };
}

function freeze<Value>(value: Value): Value {
  if (typeof value === 'object' && value) for (const part of Object.values(Object.freeze(value))) freeze(part);
  return value;
}
