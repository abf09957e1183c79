/** What a role is there for. */
export const RoleType = {
  BASE: 'base',
  /** Somebody who fights. */
  PLAYER: 'player',
  /** Somebody who is shown in a panel. */
  PLAYER_UI: 'playerUI',
  ROLE_INFO: 'roleInfo',
} as const;
export type RoleType = (typeof RoleType)[keyof typeof RoleType];
