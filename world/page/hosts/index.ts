/*
 * Fits a page out for one host and returns that same page: `app` gets a native shell, every other
 * name the mini-game globals.
 */
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { miniGameOf } from './miniGame.ts';
import type { HostName } from './names.ts';
import type { StandIn } from './StandIn.ts';
import { shellOf } from './shell.ts';

/** Puts on a page what a host would. */
export function furnish(page: HostPage, name: HostName, host: StandIn): HostPage {
  if (name === 'app') return Object.assign(page, { native: shellOf(host) });
  // For other names than bili the last argument is `false`, which Object.assign skips.
  return Object.assign(page, miniGameOf(host, page), name === 'bili' && { qgPF: 'BILI' });
}
