/*
 * Asks one world over HTTP what a page or a stranger would ask. The tests share that world and its
 * throwaway site folder, which holds nothing but index.html. The world is closed before the folder
 * is removed.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createWorld, type World } from '../../world/server/index.ts';

const address = 'https://play.example.com/lanterns/';
let site: string;
let world: World;

beforeAll(async () => {
  site = mkdtempSync(join(tmpdir(), 'site-'));
  writeFileSync(join(site, 'index.html'), 'the game');
  world = await createWorld({ site, address, hosted: true });
});

afterAll(async () => {
  await world.close();
  rmSync(site, { recursive: true });
});

test('behind a proxy that tells nothing, players are sent to where they know the world', async () => {
  // `pf` and `urlVal` are taken out first, so the check below covers the other arguments that
  // start with http: or https:.
  const { pf, urlVal, ...args } = await (await fetch(`${world.url}args.json?key=mine`)).json();
  const addresses = Object.values<string>(args).filter((value) => /^https?:/.test(value));
  expect(addresses.filter((one) => !one.startsWith(address))).toEqual([]);
  // This world listens at `world.url`, not at the public address, so that prefix is swapped before
  // the call.
  const api = args.cp_pfAPIHost.replace(address, world.url);
  const { data } = await (await fetch(`${api}/serverlist.php?type=rec`)).json();
  // The address is https and names no port, hence 443.
  expect(data[0]).toMatchObject({ server: 'play.example.com', loginPort: 443 });
});

test('a page elsewhere gets arguments that need no SDK, and may read the versions', async () => {
  const askArgs = async (query: string) => (await fetch(`${world.url}args.json?${query}`)).json();
  expect(await askArgs('key=mine&sdk=ours')).toMatchObject({ pf: 'QNB_H5', recharge: 'true' });
  const plain = await askArgs('key=mine');
  // what can't be paid isn't offered
  expect([plain.pf, plain.recharge]).toEqual([undefined, 'false']);
  const versions = await fetch(`${world.url}res/resCfg/resCfg`);
  expect([versions.status, versions.headers.get('access-control-allow-origin')]).toEqual([200, '*']);
});

test('nobody gets an account by its name, and nothing but the site is served', async () => {
  expect((await fetch(`${world.url}args.json?username=gm`)).status).toBe(403);
  expect(await (await fetch(world.url)).text()).toBe('the game');
  // The slash in the last path is encoded because `fetch` would resolve a plain `../` before
  // sending it.
  for (const path of ['package.json', 'src/start/main.ts', 'out/players.db', '..%2Fpackage.json']) {
    expect((await fetch(world.url + path)).status, path).toBe(404);
  }
});
