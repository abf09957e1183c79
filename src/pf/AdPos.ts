/** Where ads are offered. The idle reward and the daily tasks share a position, and with it the ad. */
export const AdPos = { GOLD: 0, SUMMON: 1, AFK_RWD: 2, TOWN_BOX: 3, DAILY_TASK: 2, STAGE_RWD: 5 } as const;
export type AdPos = (typeof AdPos)[keyof typeof AdPos];

/** How the ids of their ads end. */
export const AD_NAMES: Readonly<Record<AdPos, string>> = {
  0: 'gold',
  1: 'summon',
  2: 'reward',
  3: 'town-box',
  5: 'stage',
};
