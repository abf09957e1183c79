import { join, resolve } from 'node:path';
import { glanceAt } from '../world/server/game/glance.ts';
import { rolesOf } from '../world/server/game/roles.ts';
import { closeOnSignal, createWorld, SAVE, type World } from '../world/server/index.ts';

const SITE = resolve(import.meta.dirname, '../out/site');

/** By what players know the world, with a slash at its end. Without it, whatever address they ask by is taken for theirs. */
function publicAddress(): string | undefined {
  const { ADDRESS } = process.env;
  if (!ADDRESS) return undefined;
  const { protocol, href } = URL.canParse(ADDRESS) ? new URL(ADDRESS) : { protocol: '', href: '' };
  if (/^https?:$/.test(protocol)) return href.replace(/\/?$/, '/');
  throw new Error(`ADDRESS is to be like https://play.example.com/, and not "${ADDRESS}"`);
}

/** Shows at once when it is an old copy, or none, since the disk with the players isn't there. */
function playersOf({ store }: World): string {
  const roles = rolesOf(store);
  const last = roles.reduce((latest, { id, created }) => Math.max(latest, created, glanceAt(store, id).left), 0);
  const when = new Date(last * 1000).toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' });
  return roles.length
    ? `${roles.length.toLocaleString('en')} ${roles.length === 1 ? 'player' : 'players'}, the last one was there on ${when}`
    : 'a new world, without players';
}

async function host(): Promise<void> {
  const address = publicAddress();
  const { PORT = 5000, HOST, VISITOR_HEADER } = process.env;
  const world = await createWorld({
    port: Number(PORT),
    host: HOST || undefined,
    site: SITE,
    res: join(SITE, 'res'),
    save: SAVE,
    address,
    hosted: true,
    visitorHeader: VISITOR_HEADER?.toLowerCase(),
    log: console.log,
  });
  closeOnSignal(world);
  console.log(`${SAVE}: ${playersOf(world)}`);
  console.log(`The world is at ${world.url}${address ? `, and for players at ${address}` : ''}`);
}

host().catch((error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
