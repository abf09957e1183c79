import { isBanned } from '../banned.ts';
import { rolesOf } from './roles.ts';
import type { Zone } from './Zone.ts';

/** It signs all letters of the game, and nobody else speaks for it or for the system. */
const OFFICIAL = /[点點][灯燈]司|系[统統]/;

/** Whether others are not to read this name, or would take it for that of the game itself. */
export const isForbidden = (name: string): boolean => isBanned(name) || OFFICIAL.test(name);

/** What is wrong with a name, if anything is. */
export function faultOfName(name: string): 'BAD_SIGNS' | 'LONG' | 'BANNED' | undefined {
  if (!/^[a-zA-Z0-9\u4e00-\u9fa5]+$/.test(name)) return 'BAD_SIGNS';
  if (Buffer.byteLength(name) > 30) return 'LONG';
  return isForbidden(name) ? 'BANNED' : undefined;
}

/** By a role anywhere, or by somebody who lives in this zone. */
export const isNameTaken = (zone: Zone, name: string): boolean =>
  [...rolesOf(zone.game.world.store), ...zone.residents].some((one) => one.name === name);
