/*
 * Turns a line-up type into the name that players read, by searching ranges of type numbers.
 */
import { FmtType } from './FmtType.ts';

/**
 * Both ends of a range count, and the first row that fits wins.
 */
const NAMES: readonly [first: number, last: number, name: string][] = [
  [FmtType.HUNT_ATK, FmtType.HUNT_ATK, '冒险'],
  [FmtType.HUNT_DEF, FmtType.HUNT_DEF, '防守'],
  [FmtType.CHAPIONSHIP, FmtType.CHAPIONSHIP, '冠军赛'],
  [FmtType.CARD_FT_GEMSTONE, FmtType.CARD_FT_GEMSTONE, '水晶矿洞'],
  [FmtType.ELEMENT_WATER, FmtType.ELEMENT_MOON, '元素神殿'],
  [FmtType.ADVENTURE_ACT, FmtType.ADVENTURE_ACT, '奇妙冒险'],
  [FmtType.ELEINS_WATER, FmtType.ELEINS_MOON, '元素秘境'],
  [FmtType.PRESET, Number.POSITIVE_INFINITY, '预设'],
];

/**
 * Types outside all ranges get the general name.
 */
export const getFmtName = (type: number): string =>
  NAMES.find(([first, last]) => type >= first && type <= last)?.[2] ?? '战斗';
