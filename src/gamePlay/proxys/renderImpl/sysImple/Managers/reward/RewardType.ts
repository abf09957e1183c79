/** Of a single track's panel: the parameter that names the item of its points, and its help text. */
const SINGLE: Readonly<Record<number, { scoreItem: number; intro: number }>> = {
  14: { scoreItem: 997, intro: 2037 },
  15: { scoreItem: 1000, intro: 2038 },
  16: { scoreItem: 1005, intro: 2080 },
};

/** The reward tracks, which the server calls war horns. */
export const RewardType = {
  DAILY_REWARD: 1,
  WAR_REWARD: 2,
  DRAGON_VEIN: 3,
  LADDER_REWARD: 4,
  CARD_REWARD: 5,
  CARD_REWARD1: 6,
  TA_QING: 7,
  GRAIN_RAIN: 8,
  OPTIONAL: 9,
  LABOUR: 10,
  QUEEN: 11,
  ARENA_REWARD: 12,
  SUMMIT_REWARD: 13,
  CS_ARENA: 14,
  DUAN_COMPETITION: 15,
  ABYSM: 16,
  /** The one whose rewards the player chooses. */
  SELF_SELECT: 17,
  APOLLO: 18,
  LANTERN_FESTIVAL: 19,

  CAN_BUY_POINT: [1, 2] as readonly number[],
  isBuyPointbyType: (type: number): boolean => RewardType.CAN_BUY_POINT.includes(type),
  getScoreItemIdByType: (type: number): number => (SINGLE[type] ?? SINGLE[14]!).scoreItem,
  getIntroIdByType: (type: number): number => (SINGLE[type] ?? SINGLE[14]!).intro,
} as const;

/** The parameter with the seconds before a reset in which points are for sale. */
export const LAST_SECONDS = 410;
