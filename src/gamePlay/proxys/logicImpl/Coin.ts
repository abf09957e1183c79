/** Items have larger numbers. */
const FIRST_ITEM = 1000;

/** What the server counts for the player, by its numbers. */
export class Coin {
  /**
   * Being below `FIRST_ITEM`, this 0 passes `isCoin` too.
   */
  static readonly ALL = 0;
  static readonly GOLD = 1;
  /** Diamonds. */
  static readonly YB = 2;
  static readonly EXP = 3;
  static readonly SHIP_POINT = 4;
  static readonly KING_YB = 5;
  static readonly CLAN_CONTRI = 6;
  static readonly JJ_POINT = 7;
  static readonly CARD_EXP = 8;
  static readonly HERO_EXPD_POINT = 9;
  static readonly RECRUIT_POINT = 10;
  static readonly FELLOW_SPIRIT = 11;
  static readonly EXPERIENCE = 12;
  static readonly USED_YB = 13;
  /** In hundredths of a yuan, as the next one. */
  static readonly RECHARGED_YB = 14;
  /**
   * An amount of 1250 here means 12.50 yuan.
   */
  static readonly TODAY_YB = 15;
  static readonly CARD_SOUL = 16;
  static readonly VAULT_GOLD = 17;
  static readonly DAILY_SCORE = 18;
  static readonly WAR_SCORE = 19;
  static readonly LEVEL = 20;
  static readonly MAX_EXP = 21;
  /**
   * The numbers are not consecutive: 22 to 24 are left out here, and there are more gaps below. A
   * loop from the first to the last would meet numbers without a name.
   */
  static readonly KR_RANK = 25;
  static readonly TIME_ZL_POINT = 26;
  static readonly RUNE_POINT = 27;
  static readonly CARD_SCORE1 = 28;
  static readonly CARD_SCORE2 = 29;
  static readonly WISH_POINT = 30;
  static readonly CLAN_EXP = 31;
  static readonly CS_CHAPION = 32;
  static readonly PREST = 33;
  static readonly LADDER = 34;
  static readonly DOMAIN = 35;
  static readonly VIP_EXP = 36;
  static readonly JUN_GONG = 37;
  static readonly VIDEO_LIKE = 38;
  static readonly REBORN_TIMES = 39;
  static readonly BLESS_EXP = 40;
  static readonly ENERGY = 41;
  static readonly TURNTABLE = 42;
  static readonly CHOICE_SEAL = 43;
  static readonly CLAN_BOOK = 44;
  static readonly AFK1 = 45;
  static readonly LICENCE_SCORE = 55;
  static readonly LADDER_SCORE = 64;
  static readonly TREASURE = 65;
  static readonly CLAN_WAR_ARMS = 66;
  static readonly ARENA_SCORE = 74;
  static readonly SUMMIT_SCORE = 76;
  /**
   * This 99 is a coin to `isCoin`, while `COLOR_DIAMOND_ITEMID` is far above the limit and counts
   * as an item, so the two cannot stand in for each other.
   */
  static readonly COLOR_DIAMOND = 99;
  static readonly EXCHANGE_1 = 101;
  /** The item that stands for colour diamonds among what was obtained. */
  static readonly COLOR_DIAMOND_ITEMID = 701099;

  /**
   * Looks only at the size of the number, not at whether it is named above: 999 gives true, 1000
   * gives false, and 0 or a number without a name gives true as well.
   */
  static isCoin(id: number): boolean {
    return id < FIRST_ITEM;
  }
}
