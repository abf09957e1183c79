const HUNT_NORMAL: readonly number[] = [0, 28, 29];
const ROUTINEFMTS: readonly number[] = [0, 1, 2, 12, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29];
const ADVFMTS: readonly number[] = [1000, 1001, 1002, 1003, 1004, 1005, 1007];
const TEAMSFMTS: readonly number[] = [];

/** Which line-up is meant. These are the numbers alone, for the rules that the world shares; see `CardFormatType`. */
export const FmtType = {
  /** One that a feature keeps itself. */
  NONE: -1,

  /** The main one: its power is the player's. */
  HUNT_ATK: 0,
  HUNT_DEF: 1,
  CHAPIONSHIP: 2,
  CARD_FT_GEMSTONE: 12,
  ELEMENT_WATER: 14,
  ELEMENT_FIRE: 15,
  ELEMENT_WIND: 16,
  ELEMENT_RAIDEN: 17,
  ELEMENT_SUN: 18,
  ELEMENT_MOON: 19,
  ADVENTURE_ACT: 20,
  ELEINS_WATER: 21,
  ELEINS_FIRE: 22,
  ELEINS_WIND: 23,
  ELEINS_RAIDEN: 24,
  ELEINS_SUN: 25,
  ELEINS_MOON: 26,
  GODCAST: 27,
  HUNT_ATK_1: 28,
  HUNT_ATK_2: 29,
  ABYSM_ASS: 30,
  ABYSM_ATT: 31,

  /** From here on a line-up carries its heroes whole, since some are hired. Its type travels without this thousand. */
  FULL_DATA: 1000,
  ENDLESS_PRACTICE: 1000,
  HERO_EXPEDITION: 1001,
  FACTION_ATK: 1002,
  FACTIONEX_DEF: 1003,
  CAMP_PRACTICE: 1004,
  FCDFT_TEAMRACE: 1005,
  SUMMIT: 1006,
  DUAN_COMPETITION: 1007,

  /** A preset's type is this and its index. */
  PRESET: 10_000,

  /** The three teams of the campaign. */
  HUNT_NORMAL,
  ROUTINEFMTS,
  /** Standing in one of these keeps no hero from being given up. */
  ADVFMTS,
  /** Those that the plain editor shows as several teams. */
  TEAMSFMTS,
  MAX_NUM: 6,
} as const;
