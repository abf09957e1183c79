import type { HeroRecord } from './strength/Hero.ts';

/** What keeps a hero from being used up. */
export const Hold = {
  NONE: 0,
  NOT_OWN: 1,
  IN_TEAM: 1,
  IN_CRYSTAL: 2,
  LOCKED: 3,
  IN_VALHALLA: 4,
  STAR_TASKS: 5,
  JEWEL: 6,
  IN_NIGHTMARE: 7,
  /** The player has yet to take or leave whom it would become. */
  TRANSFORMING: 8,
} as const;

export const hasRaisedJewel = ({ zhuanshu }: HeroRecord): boolean =>
  Boolean(zhuanshu && (zhuanshu.star > 1 || zhuanshu.level > 1));
