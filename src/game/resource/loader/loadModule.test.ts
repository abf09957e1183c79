/*
 * Feeds loadModule a small module from memory under two announced digests, then installs the
 * accepted one in PfApi. The transport ignores the address, so the digest alone decides the
 * outcome.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { advance, loader, onError } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { PfApi } from '#pf/PfApi';
import { loadModule } from './loadModule.ts';

const code = new TextEncoder().encode('export default (Base) => class extends Base { getAdID() { return "广告"; } }');

async function load(digest: string): Promise<unknown> {
  loader.transport = async () => code;
  LaunchConfig.init({ digest });
  // Steps the engine while the load is pending; finally stops the timer after a rejection too.
  const ticking = setInterval(() => advance(16), 1);
  return loadModule('platform.js', 'digest', () => {}).finally(() => clearInterval(ticking));
}

test('a platform that comes by itself runs only when it is the announced one', async () => {
  onError(() => {});
  await expect(load('0'.repeat(64))).rejects.toThrow('js/platform.js 校验失败');
  const platform = await load(createHash('sha256').update(code).digest('hex'));
  PfApi.install(platform as Parameters<typeof PfApi.install>[0]);
  expect(PfApi.getMe().getAdID(3)).toBe('广告');
  // The module defines only getAdID, so canPay is answered by the class it extends.
  expect(PfApi.getMe().canPay()).toBe(true);
});
