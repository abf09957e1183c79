import { isBanned } from '../banned.ts';
import { rolesOf } from './roles.ts';
import type { Zone } from './Zone.ts';

/** What is wrong with a name, if anything is. */
export function faultOfName(name: string): 'BAD_SIGNS' | 'LONG' | 'BANNED' | undefined {
  if (!/^[a-zA-Z0-9\u4e00-\u9fa5]+$/.test(name)) return 'BAD_SIGNS';
  if (Buffer.byteLength(name) > 30) return 'LONG';
  return isBanned(name) ? 'BANNED' : undefined;
}

/** By a role anywhere, or by somebody who lives in this zone. */
export const isNameTaken = (zone: Zone, name: string): boolean =>
  [...rolesOf(zone.game.world.store), ...zone.residents].some((one) => one.name === name);
