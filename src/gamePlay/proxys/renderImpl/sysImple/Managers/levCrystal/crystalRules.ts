import type { Id } from '#game/kyr/netconnection/Id';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { LCLevUpTpl } from './tpl/LCLevUpTpl.ts';
import { LCStoneTpl } from './tpl/LCStoneTpl.ts';

declare module '../card/strength/Way.ts' {
  interface Owner {
    /** The player's own heroes that the crystal reaches, and its stones. Other people's carry the stones in their records. */
    readonly resonance?: { heroes: readonly Id[]; stones: number };
  }
}

/** The crystal's global parameters. */
export const CrystalParam = {
  SLOTS: 240,
  REST_SECONDS: 242,
  RESET_ITEMS: 243,
  RESET_COINS: 244,
  BREAK_FROM: 251,
  SLOT_ITEM: 256,
  SLOT_COIN: 257,
  RESET_ITEM: 258,
  RESET_COIN: 259,
  STONE: 818,
  LIMIT_STAR: 958,
  LIMIT_LEVELS_EACH: 959,
  LIMIT_FROM: 961,
} as const;

type Parameter = (id: number) => number;

const SLOT_PRICES = { item: { base: 245, rate: 247, cap: 820 }, coin: { base: 246, rate: 248, cap: 819 } } as const;

/** What the slot after the open ones costs. */
export function slotPrice(kind: keyof typeof SLOT_PRICES, opened: number, parameter: Parameter): number {
  const { base, rate, cap } = SLOT_PRICES[kind];
  return Math.min(parameter(cap), parameter(base) + (opened + 1) * parameter(rate));
}

export const stoneRow = (used: number): LCStoneTpl | undefined => LCStoneTpl.peek(used);
export const mostStones = (): number => LCStoneTpl.all.length - 1;

export const limitRow = (lev: number): LCLevUpTpl | undefined => LCLevUpTpl.peek(lev)?.[0];

/** Those that allow levels beyond the limit: the first of each kind that has the stars. */
export function limitRaisers<One>(
  heroes: readonly One[],
  kindOf: (hero: One) => { sign: number; star: number },
  parameter: Parameter,
): One[] {
  const firsts = new Map<number, One>();
  for (const hero of heroes) {
    const { sign, star } = kindOf(hero);
    if (star >= parameter(CrystalParam.LIMIT_STAR) && !firsts.has(sign)) firsts.set(sign, hero);
  }
  return [...firsts.values()];
}

export const resonanceBonus: Way = {
  name: '共鸣',
  kind: AttrDisType.CARD_INS,
  attrs({ cardonlyid, gongming }, { resonance }) {
    const used = resonance?.heroes.includes(cardonlyid) ? resonance.stones : gongming;
    return (used && stoneRow(used)?.attr) || [];
  },
};
