/** What the game server and the client say to each other in every session, whatever the player does. */
export const LogicCmd = {
  /** The server has everything ready; it then waits for `REQ_CLIENT_MAP_READY` before it says more. */
  INFO_GAME_SERVER_ENTERED: '2.47',
  REQ_CLIENT_MAP_READY: '2.5',
  /** The server is about to send the player elsewhere: nothing may be tapped until it is ready again. */
  LOCK_PLAY_OPERATE: '2.3',
  /** Is answered by `PONG`, so that the server knows that the client is still there. */
  PING: '2.48',
  PONG: '2.49',
  /** Midnight on the server. */
  NEW_DAY: '28.29',

  /** How a request went that has no answer of its own. */
  TIP_OPER_RET: '2.6',
  /** What the server keeps for the client, all of it, there and back. */
  SAVE_DATA: '2.7',

  /** The player's role: at each login, and when something of it has changed. */
  UPDATE_ATTR: '2.12',
  UPDATE_WEALTH: '2.2',
  UPDATE_VIP: '2.22',
  MSG_SRV_DATA: '2.13',
} as const;
