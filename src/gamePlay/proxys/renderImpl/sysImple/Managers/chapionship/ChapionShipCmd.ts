/** The commands of a server's championship. */
export const ChapionShipCmd = {
  /** The countdowns of all timed contests: see `CountdownType`. */
  ACT_OPEN: '31.50',
  MSG_DATA: '31.92',
  MSG_RECORD: '31.93',
  MSG_GROUP: '31.94',
  REQ_OPER: '31.95',
  MSG_DAZEN: '31.96',
  REQ_WORSHIP: '31.97',
  /** It has no message, and nobody listens. */
  MSG_QUIZ_RWD: '31.98',
  MSG_RACE: '31.99',
  MSG_QUIZ: '31.100',
  MSG_QUIZ_LOG: '31.101',
  MSG_QUIZ_DATA: '31.102',
  REQ_QUIZ: '31.103',
  MSG_RANK: '31.104',
  MSG_STATE: '31.117',
} as const;

/** Whose countdown an `ACT_OPEN` is: until the championship opens, or until the ladder's season or the mines close. */
export const CountdownType = {
  ET_NONE: 0,
  ET_CHAMPION: 1,
  ET_TIANTI: 2,
  ET_DRAGONMINE: 3,
  ET_CHAMPION_SVR: 4,
} as const;

/** What `REQ_OPER` asks for, here and in the championship across servers. */
export const ChapionOperType = {
  REQ_UI: 1,
  REQ_RECORD: 2,
  REQ_QUIZ_LOG: 3,
  REQ_RANK: 4,
  REQ_DAZEN: 5,
  REQ_GROUP: 6,
  REQ_RACE: 7,
  REQ_QUIZ: 8,
  REQ_DETAIL: 9,
  REQ_REPLAY: 10,
  REQ_RANK_INFO: 11,
} as const;

const NOT_OPEN = '未开启';
const STAGES = [NOT_OPEN, '选拔赛', '32强赛', '4强赛', '已结束'];
const PHASES = [NOT_OPEN, '准备阶段', '竞猜阶段', '战斗阶段', '已结束'];

/** The same numbers serve for the stages of a championship and for the phases of a round. */
export const RoundType = {
  WAIT: 0,
  ROUND_1: 1,
  ROUND_2: 2,
  ROUND_3: 3,
  ROUND_4: 4,
  getStage: (stage: number): string => STAGES[stage] ?? NOT_OPEN,
  getRoundStage: (phase: number): string => PHASES[phase] ?? NOT_OPEN,
} as const;

/** The matches of a group of eight: four, then 5 after 1 and 2, 6 after 3 and 4, and the final. */
export const Top32Index = {
  TOP_32_F1: 1,
  TOP_32_F2: 2,
  TOP_32_F3: 3,
  TOP_32_F4: 4,
  TOP_32_F5: 5,
  TOP_32_F6: 6,
  TOP_32_F7: 7,
} as const;

/** The stages of both championships, in words. */
export const Stage = { WAIT: 0, SELECTION: 1, GROUPS: 2, FINALS: 3, OVER: 4 } as const;

/** The phases of a round. Only the championship across servers tells the last two apart. */
export const Phase = { WAIT: 0, PREPARE: 1, BET: 2, FIGHT: 3, FOUGHT: 4, OVER: 5 } as const;

export const TEAMS_LOCKED = '竞猜与战斗阶段不能调整阵容';

/** Who has won a match, or on whom a bet is. `FORESEEN` is a match of the bracket that the server hasn't listed yet. */
export const WinSide = { FORESEEN: -1, LEFT: 0, RIGHT: 1, NONE: 2 } as const;

/** What a `MSG_STATE` announces. */
export const ChapionEvent = { ET_NONE: 0, ET_OPEN: 1, ET_GUESS: 2, ET_PREPARE: 3 } as const;

/** Global parameters: what a bet pays, in ten-thousandths, and the most that one may stake. */
export const ChapionGp = { RATIO: 100, MOST: 417 } as const;

/** The betting coins that a season brings. */
export const NEW_COINS = 60;

/** The tabs of the main window. */
export const ChapionTab = { MAIN: 0, FEED: 1, GROUPS: 2 } as const;
