import { InsTpl } from '../combat/InsTpl.ts';

/** The scenes: the city, the idle fight, and the battlefield of each mode. Fights name theirs in `mydb_fightins_tbl`. */
export const MapActType = {
  MAIN_TOWN: -1,
  AUTO_HUNT: 0,
  CHAPTER: 1,
  PRACTICE_TOWER: 2,
  ARENA: 3,
  DAILY_INS: 4,
  FIGHT: 5,
  HERO_EXPEDITION: 6,
  STARRYSKYTEMPLE: 7,
  CLAN_BOSS: 8,
  ENDLESS_PRACTICE: 9,
  ELEMENT: 10,
  CLAN_LEADER: 11,
  GEM: 12,
  LADDER: 13,
  CHLG_BOOK: 14,
  PREVIEWINS: 15,
  NEWSERBATTLE: 16,
  CHAPION: 17,
  ADVENTURE_ACT: 18,
  ELEINS: 19,
  DRAGON_VEIN: 20,
  CS_CHAPION: 21,
  FACTION: 22,
  CAMP_PRACTICE: 23,
  CRUSADE: 24,
  TEAM_ARENA: 25,
  CLAN_WAR: 26,
  CLAN_WAR_PLUNDER: 27,
  CLAN_WAR_TRANSPORT: 28,
  SUMMIT: 29,
  EMENG_TOWER: 30,
  GODCAST: 31,
  CS_ARENA: 32,
  WORLD_BOSS: 33,
  DUAN_COMPETITION: 34,
  DILAO: 35,
  ABYSM: 36,

  /** What the battles with this kind of result are called. */
  getMapNameBySultType(combatType: number): string {
    return InsTpl.where({ combatType })[0]?.name ?? '';
  },
} as const;
