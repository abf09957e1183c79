import type { Id } from '#game/kyr/netconnection/Id';
import type { Store } from '../Store.ts';
import type { Role } from './Player.ts';

/** All roles there are, the oldest first. Who wants to change one takes it from `roleOf`. */
export const rolesOf = (store: Store) => store.every<Role>('roles.');

/** `roleOf(world.store, id)!.frozen = { blocktype: 1 }` keeps his account out. */
export const roleOf = (store: Store, id: Id) => store.find<Role>(`roles.${id}`);

export const isFrozen = ({ frozen }: Role, now: number): boolean =>
  Boolean(frozen?.blocktype) || (frozen?.blcokingtime ?? 0) > now;

/** Only looks whether there is one. */
export const isRole = (store: Store, id: Id): boolean => store.peek(`roles.${id}`) !== undefined;

export const addRole = (store: Store, role: Role) => store.set(`roles.${role.id}`, role);
