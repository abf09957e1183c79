import { type Contents, type Kind, loader } from '#engine';

/**
 * Loads one file for good or, with `cache` off, for this one use. Fails when the loader has nothing to give. What came ahead is
 * there at once: each door would otherwise cost the player another frame or two.
 */
export function fetchRes<K extends Kind>(
  url: string,
  kind: K,
  progress?: (share: number) => void,
  cache = false,
): Promise<Contents[K]> {
  return new Promise((loaded, failed) => {
    const finish = (content: Contents[K] | null) => {
      if (!cache) loader.release(url);
      if (content === null) failed(new Error(`无法加载 ${url}`));
      else loaded(content);
    };
    const there = loader.get<Contents[K]>(url);
    if (there === undefined) loader.load<K, undefined>(url, { kind, cache, progress, done: finish });
    else finish(there);
  });
}

/** Reads a loaded file; what is wrong with it names the file. */
export function readFile<Content, Result>(url: string, content: Content, read: (content: Content) => Result): Result {
  try {
    return read(content);
  } catch (error) {
    throw new Error(`${url} 已损坏：${error instanceof Error ? error.message : error}`);
  }
}

/** Loads a file and reads it. One that came ahead and is damaged is asked for anew: the line may be better by now. */
export async function readRes<K extends Kind, Result>(
  url: string,
  kind: K,
  read: (content: Contents[K]) => Result,
  progress?: (share: number) => void,
): Promise<Result> {
  const cameAhead = loader.get(url) !== undefined;
  const attempt = async () => readFile(url, await fetchRes(url, kind, progress), read);
  return cameAhead ? attempt().catch(attempt) : attempt();
}
