/** The commands of the championship across servers. `REQ_OPER` asks for a `ChapionOperType`, or for `ET_FORMATION`. */
export const CsChapionCmd = {
  REQ_OPER: '31.133',
  MSG_DATA: '31.134',
  MSG_RECORD: '31.135',
  MSG_GROUP: '31.136',
  MSG_DAZEN: '31.137',
  REQ_WORSHIP: '31.138',
  MSG_RACE: '31.139',
  MSG_QUIZ: '31.140',
  MSG_QUIZ_LOG: '31.141',
  MSG_QUIZ_DATA: '31.142',
  REQ_QUIZ: '31.143',
  MSG_RANK: '31.144',
  MSG_STATE: '31.145',
  MSG_FORMAT: '31.147',
} as const;

/** Asks for the player's three teams. */
export const ET_FORMATION = 12;
/** The `ret` of a `MSG_FORMAT` that answers a saving. */
export const TEAMS_SET = 1;
/** How many heroes each team holds. */
export const TEAMARR: readonly number[] = [2, 4, 6];

/** Global parameters: a season's betting coins, the most that one may stake, and what a bet pays, in ten-thousandths. */
export const CsChapionGp = { NEW_COINS: 487, MOST: 488, RATIO: 593 } as const;

const NOT_OPEN = '未开启';
const STAGES = [NOT_OPEN, '选拔赛', '64强赛', '8强赛', '已结束'];
const PHASES = [NOT_OPEN, '准备阶段', '竞猜阶段', '战斗阶段', '等待中', '已结束'];

/** The same numbers serve for a `Stage` and for a `Phase`. */
export const CsRoundType = {
  WAIT: 0,
  ROUND_1: 1,
  ROUND_2: 2,
  ROUND_3: 3,
  ROUND_4: 4,
  ROUND_5: 5,
  getStage: (stage: number): string => STAGES[stage] ?? NOT_OPEN,
  getRoundStage: (phase: number): string => PHASES[phase] ?? NOT_OPEN,
} as const;
