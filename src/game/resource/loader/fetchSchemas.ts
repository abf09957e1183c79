import type { Kind } from '#engine';
import type { SchemaTexts } from '#game/kyr/netconnection/declarations';
import { SCHEMA_FILES } from '#game/kyr/netconnection/generated/schemaFiles';
import { fetchRes, readRes } from './fetchRes.ts';
import type { ResVersions } from './ResVersions.ts';

/** The same texts by their paths, in one file. A build has it. */
const JOINED = 'protobuf/protos.json';

/** In one request where the resource server offers that, else each by itself. */
export function schemaFiles(offered: ResVersions): [url: string, kind: Kind][] {
  return offered.has(JOINED) ? [[JOINED, 'json']] : SCHEMA_FILES.map((url) => [url, 'text']);
}

/** The texts of all schema files. */
export async function fetchSchemas(offered: ResVersions, progress: (share: number) => void): Promise<SchemaTexts> {
  if (offered.has(JOINED)) return readRes(JOINED, 'json', textsIn, progress);
  let loaded = 0;
  const load = async (url: string) => {
    const text = await fetchRes(url, 'text');
    progress(++loaded / SCHEMA_FILES.length);
    return [url, text] as const;
  };
  return Object.fromEntries(await Promise.all(SCHEMA_FILES.map(load)));
}

function textsIn(file: unknown): SchemaTexts {
  const texts: SchemaTexts = Object(file);
  const missing = SCHEMA_FILES.find((url) => typeof texts[url] !== 'string');
  if (missing) throw new Error(`没有 ${missing}`);
  return texts;
}
