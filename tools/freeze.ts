// Keeps a player out of the hosted world, with all roles of his account. The world has to be ended meanwhile:
//
//   npm run freeze -- 守夜人        for good
//   npm run freeze -- 守夜人 7      for a week; 0 lets him in again
import { existsSync } from 'node:fs';
import { claim } from '../world/server/claim.ts';
import { LATEST } from '../world/server/game/Clock.ts';
import { roleOf, rolesOf } from '../world/server/game/roles.ts';
import { SAVE } from '../world/server/index.ts';
import { Store } from '../world/server/Store.ts';

const DAY = 86_400;

async function freeze(name?: string, days = 'Infinity'): Promise<string> {
  if (!name || !(Number(days) >= 0)) throw new Error('Usage: npm run freeze -- NAME [DAYS]');
  if (!existsSync(SAVE)) throw new Error(`${SAVE} isn't there`);
  const release = await claim(SAVE);
  const store = await Store.open(SAVE);
  try {
    const roles = rolesOf(store);
    const found = roles.find((role) => role.name === name);
    if (!found) throw new Error(`Nobody is called "${name}" in ${SAVE}`);
    const until = Math.floor(Date.now() / 1000 + Number(days) * DAY);
    const isForGood = until > LATEST;
    for (const { id } of roles.filter(({ account }) => account === found.account)) {
      roleOf(store, id)!.frozen = isForGood ? { blocktype: 1 } : { blocktype: 0, blcokingtime: until };
    }
    await store.saved();
    if (!Number(days)) return `${name} may come back.`;
    const when = new Date(until * 1000).toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' });
    return `${name} stays out ${isForGood ? 'for good' : `until ${when}`}.`;
  } finally {
    store.close();
    release();
  }
}

const [name, days] = process.argv.slice(2);
freeze(name, days).then(console.log, (error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
