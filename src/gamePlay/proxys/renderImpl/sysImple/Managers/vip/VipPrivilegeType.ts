/** What VIP levels allow, as the rows number it. Most are so many more tries a day; the others are 1 once they are open. */
export const VipPrivilegeType = {
  /** Paid attempts in the trial tower. */
  PRACTICE_TOWER: 1,
  CLAN_TASK: 3,
  /** Sweeps of the daily dungeons for diamonds. */
  DAILY_INS: 5,
  ARENA_FREE: 6,
  /** Paid quick battles. */
  QUICKHUNT: 7,
  FATE_BUY: 8,
  /** Refreshes of the first shop. */
  MYTH_SHOP: 9,
  /** The expedition can be begun anew. */
  HERO_EXPD: 11,
  SPEED2: 12,
  SPEED3: 13,
  CLAN: 14,
  GEM2GRID: 15,
  GEM3GRID: 16,
  SPEED4: 27,
  FATE_GRID_2: 28,
  FATE_GRID_3: 29,
  FATE_GRID_4: 30,
  FATE_GRID_5: 31,
  FATE_GRID_6: 32,
  /** Bounty orders are manned by themselves. */
  AUTO_ORDER: 34,
} as const;
