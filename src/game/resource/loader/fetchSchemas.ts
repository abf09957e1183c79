import type { Kind } from '#engine';
import type { SchemaTexts } from '#game/kyr/netconnection/declarations';
import { fetchRes, readFile } from './fetchRes.ts';
import type { ResVersions } from './ResVersions.ts';

const SCHEMAS = [
  'baseStructs',
  'about_login',
  'about_logic_1',
  'about_package',
  'about_package_2',
  'about_quest',
  'about_fight',
  'about_mail',
  'about_racerank',
  'about_relation',
  'about_trade',
  'about_activities',
  'about_activity',
  'about_equip',
  'about_clan_1',
  'about_gamesuper_1',
  'about_battleserver',
  'about_consignment',
].map((name) => `protobuf/${name}.proto`);

/** The same texts by their paths, in one file. A build has it. */
const JOINED = 'protobuf/protos.json';

/** In one request where the resource server offers that, else each by itself. */
export function schemaFiles(offered: ResVersions): [url: string, kind: Kind][] {
  return offered.has(JOINED) ? [[JOINED, 'json']] : SCHEMAS.map((url) => [url, 'text']);
}

/** The texts of all schema files. */
export async function fetchSchemas(offered: ResVersions, progress: (share: number) => void): Promise<SchemaTexts> {
  if (offered.has(JOINED)) return readFile(JOINED, await fetchRes(JOINED, 'json', progress), textsIn);
  let loaded = 0;
  const load = async (url: string) => {
    const text = await fetchRes(url, 'text');
    progress(++loaded / SCHEMAS.length);
    return [url, text] as const;
  };
  return Object.fromEntries(await Promise.all(SCHEMAS.map(load)));
}

function textsIn(file: unknown): SchemaTexts {
  const texts: SchemaTexts = Object(file);
  const missing = SCHEMAS.find((url) => typeof texts[url] !== 'string');
  if (missing) throw new Error(`没有 ${missing}`);
  return texts;
}
