/** The commands of the summit league, and what `REQ_SUMMIT` can ask for. */
export const SummitCmd = {
  MSG_SUMMIT: '2.181',
  REQ_SUMMIT: '2.182',
  RET_SUMMIT: '2.182',
  RET_SUMMIT_FIGHT: '2.183',

  REQ_SUMMIT_TYPE_MATCH: 0,
  REQ_SUMMIT_TYPE_SKILL: 1,
  REQ_SUMMIT_TYPE_REWARD: 2,
  REQ_SUMMIT_TYPE_FORMAT: 3,
  REQ_SUMMIT_TYPE_OPENUI: 4,
  REQ_SUMMIT_TYPE_MY_BRIEFING: 5,
  REQ_SUMMIT_TYPE_TOP_BRIEFING: 6,
  REQ_SUMMIT_TYPE_FAKE_MATCH: 8,
} as const;

/** The `ret` of `REQ_SUMMIT`. */
export const SummitCode = {
  SUCCESS: 0,
  BAD_HERO: 2,
  BAD_SKILL: 3,
  NO_DATA: 4,
  BAD_TEAM: 5,
  DIVISION_TOO_LOW: 7,
  CLAIMED: 8,
  NO_MATCHES: 9,
  EMPTY_TEAM: 15,
} as const;

/** How many skills of each kind a limited hero takes. */
export const GEM_CNT = 2;
export const TALENT_CNT = 7;

/** The owner of the heroes that the league lends: among the candidates of a line-up, and to the server. */
export const LIMITED_OWNER = { here: -100, onWire: 1 } as const;
