import { FunID } from '../funcOpen/FunID.ts';
import { genType } from '../redDot/RDType.ts';

export const HALL_MUSIC = 'BG_chouka.mp3';

/** The pages of the hall, by the place of their tabs. */
export const HallTab = { SUMMON: 0, WISH: 1, HERO_POINT: 2 } as const;

/** And those of the wish hall. */
export const WishTab = { SUMMON: 0, TRANS: 1 } as const;

export const SummonDot = {
  SUMMON_TAB: genType(FunID.SUMMON, 0),
  WISH_TAB: genType(FunID.SUMMON, 1),
  POINTS: genType(FunID.SUMMON, 2),
  LOOP: genType(FunID.SUMMON, 3),
  FRIENDSHIP: genType(FunID.SUMMON, 4),
  ADVANCE: genType(FunID.SUMMON, 5),
  /** The altar in the city. */
  ENTRANCE: genType(FunID.SUMMON, 99),
  CAMP_WISH: genType(FunID.WISHING, 0),
  STAR_WISH: genType(FunID.WISHING, 1),
} as const;
