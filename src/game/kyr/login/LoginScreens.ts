import type { SrvCfg } from './LoginInfo.ts';
import type { ServerList } from './serverList.ts';

/** The screens around the login. Each is set as it comes to be; until then nothing opens in its place. */
export interface LoginScreens {
  /** Offers the servers; a tap on the button calls `loginClick` of the leader. */
  showLogin(server: SrvCfg, list: ServerList): void;
  /** The login screen is open, so the player can try again there. */
  loginShown: boolean;
  closeLogin(): void;
  /** Tells the story that leads to the making of a role. */
  showStory(): void;
  /** Lets the player make a role; ends in `createAvatar` of the leader. */
  createRole(): void;
  closeCreateRole(): void;
  /** The role is chosen: the main screen can be built while the server lets it in. */
  openMain(): void;
  /** Tells the publisher the role's level, for the server lists; every tenth one, unless it is forced. */
  postLevInfo(force: boolean): void;
  /** Floats a text. */
  message(text: string): void;
}
