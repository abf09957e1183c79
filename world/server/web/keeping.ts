// What the web services remember of an account. Anybody can invent accounts, so only those that have a role get a place on
// the disk: what the others want kept is remembered for as long as there is room.

import { withoutDevice } from '../accounts.ts';
import type { World } from '../index.ts';
import { BadRequest } from './Call.ts';

/** How large a record may be, in bytes: a player's settings take a few hundred, and those of the login screen a few dozen. */
const Room = { PLAYER: 32_000, STRANGER: 2000 };
/** So many records of strangers are remembered. */
const STRANGERS = 5000;

/** Whether an account has a role. Then all that was remembered of it gets its place on the disk. */
function isPlayer({ game, store, strangers }: World, account: string): boolean {
  const plain = withoutDevice(account);
  const hasRole = game.roles.some((role) => role.account.endsWith(plain) && withoutDevice(role.account) === plain);
  for (const [key, text] of hasRole ? strangers : []) {
    if (!key.endsWith(`.${account}`)) continue;
    strangers.delete(key);
    store.set(key, JSON.parse(text));
  }
  return hasRole;
}

export function keep(world: World, kind: string, account: string, record: object): void {
  const { store, strangers } = world;
  const key = `${kind}.${account}`;
  const text = JSON.stringify(record);
  const hasPlace = isPlayer(world, account);
  if (Buffer.byteLength(text) > (hasPlace ? Room.PLAYER : Room.STRANGER)) {
    throw new BadRequest('there is no room for so much');
  }
  strangers.delete(key);
  if (hasPlace || store.find(key)) store.set(key, record);
  else strangers.set(key, text);
  if (strangers.size > STRANGERS) strangers.delete(strangers.keys().next().value!);
}

export function keptFor<Kind extends object>(world: World, kind: string, account: string): Kind | undefined {
  const key = `${kind}.${account}`;
  const waiting = world.strangers.get(key);
  return waiting === undefined || isPlayer(world, account) ? world.store.find<Kind>(key) : JSON.parse(waiting);
}
