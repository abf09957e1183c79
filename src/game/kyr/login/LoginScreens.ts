import type { Id } from '#game/kyr/netconnection/Id';
import type { SrvCfg } from './LoginInfo.ts';

/**
 * What the login needs of screens, platform and web API, none of which it knows. Whoever shows them sets
 * `LoginLeader.screens` before the login begins.
 */
export interface LoginScreens {
  /** Asks the web API for the account's, the recommended or the test servers; undefined when that failed. */
  querySrvList(type: 'current' | 'rec' | 'test', answer: (servers?: SrvCfg[]) => void): void;
  /** Shows the login screen with this server chosen; a tap on its button calls `loginClick` of the leader. */
  showLogin(server: SrvCfg): void;
  /** The login screen is open, for the player to try again. */
  readonly loginShown: boolean;
  closeLogin(): void;
  /** Lets a new player make a role; ends in `createAvatar` of the leader. */
  createRole(): void;
  /** The server refused the role: the player may try another name. */
  roleRefused(text: string): void;
  roleCreated(name: string, onlyId: Id, createTime: number): void;
  /** A role was chosen: the way into the game is open, and its main screen can be built. */
  roleSelected(): void;
  /** Floats a text. */
  message(text: string): void;
  /** Shows what can't be mended without starting over; its button reloads the game. */
  fatal(text: string): void;
}
