/** The kinds of draws, how many are drawn at once, and what the server counts them under. */
export const SummonType = {
  /** Paid with summon points. */
  INTEGRAL: 0,
  FRIENDSHIP: 1,
  ADVANCE: 2,
  WISH_WATER: 3,
  WISH_FIRE: 4,
  WISH_WIND: 5,
  WISH_THUNDER: 6,
  WISH_YINYANG: 7,
  /** The star summon, a kind for each camp. */
  RES_WISH_WATER: 8,
  RES_WISH_FIRE: 9,
  RES_WISH_WIND: 10,
  RES_WISH_THUNDER: 11,
  RES_WISH_YANG: 12,
  RES_WISH_YIN: 13,
  OPTION_SUMMON: 101,
  COLLECTION_NORMAL: 102,
  COLLECTION_ADV: 103,
  EGG: 108,
  TACTICAL_HUNT: 109,
  STARRY_PAVILION: 110,
  NEW_HERO_SUMMON: 114,
  GEM_SUMMON: 115,

  // how many at once
  ONE: 0,
  TEN: 1,
  CRAZY: 2,

  // the counters of the day
  ADVANCELIMIT: 3,
  WISH: 4,
  HEROPOINT: 5,

  // the records of draws
  ADVANCECOUNT: 2,
  WISHCOUNT: 3,
  HEROPOINTCOUNT: 5,
  OPTION_SUMMON_COUNT: 6,
} as const;

const LAST_HERO_EVENT = 107;

export const isOfSummonTab = (type: number): boolean => type <= SummonType.ADVANCE;
export const isCampWish = (type: number): boolean => type >= SummonType.WISH_WATER && type <= SummonType.WISH_YINYANG;
export const isStarWish = (type: number): boolean =>
  type >= SummonType.RES_WISH_WATER && type <= SummonType.RES_WISH_YIN;

/** The draws of events whose results the hall shows. All others are shown by whoever asked for them. */
export function isShownByHall(type: number): boolean {
  if (type === SummonType.COLLECTION_NORMAL || type === SummonType.COLLECTION_ADV) return false;
  return type === SummonType.NEW_HERO_SUMMON || (type > SummonType.RES_WISH_YIN && type <= LAST_HERO_EVENT);
}

/** The table of rates has a numbering of its own. */
export const RateType = {
  INTEGRAL: 0,
  FRIENDSHIP: 1,
  ADVANCE: 2,
  WISH: 3,
  RUINS: 4,
  RUINS_ADV: 5,
  TACTICAL: 6,
  GEM: 11,
  STARRY_SKY: 105,
} as const;

/** What heroes are exchanged for. */
export const ExChangeHeroType = { WISH: 0 } as const;
