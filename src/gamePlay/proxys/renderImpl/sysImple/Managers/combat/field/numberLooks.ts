/*
 * Chooses font, text and flash size of the number that flies up for a result. numberOf looks for
 * the first entry of LOOKS whose flag is in the mask and lets its Look turn the change into font
 * and text; without a match, the plain look applies.
 */
import { DmgType } from '../DmgType.ts';

export interface FlyingNumber {
  font: string;
  text: string;
  /** How large it flashes up. */
  peak: number;
  heals: boolean;
}

export const FONTS = {
  damage: 'num_shanghai',
  heal: 'num_zhiliao',
  absorbed: 'num_zhandou2',
  critical: 'num_baoji',
  greatHeal: 'num_baoji2',
  dodge: 'num_shanbi',
  status: 'num_zhongdu',
} as const;

/**
 * Undefined means that nothing flies up.
 */
type Look = (change: number) => [font: string, text: string] | undefined;

const plain: Look = (change) => (change > 0 ? [FONTS.heal, `+${change}`] : [FONTS.damage, `${change}`]);
/**
 * Unlike plain, it puts no plus sign before a gain.
 */
const ofStatus: Look = (change) => [change > 0 ? FONTS.heal : FONTS.status, `${change}`];
const silent: Look = () => undefined;

/** The first of these flags that a result has decides. */
const LOOKS: readonly [flag: number, Look][] = [
  [DmgType.SHIELD, (change) => (change < 0 ? [FONTS.absorbed, `吸收${change}`] : undefined)],
  [DmgType.CRIT, (change) => [FONTS.critical, `暴击${change}`]],
  [DmgType.HEAL_BIGHIT, (change) => [FONTS.greatHeal, `暴击+${change}`]],
  [DmgType.HEAL, (change) => [FONTS.heal, `+${change}`]],
  [DmgType.CRIT_HEAL, silent],
  [DmgType.DODGE, () => [FONTS.dodge, '闪避']],
  [DmgType.RELIVE, silent],
  [DmgType.KEEP_ALIVE, silent],
  [DmgType.BUFF, ofStatus],
  [DmgType.LEECH, plain],
  [DmgType.REFLECT, ofStatus],
  [DmgType.BLOCK, (change) => [FONTS.absorbed, `格挡${change}`]],
];

/** What flies up for a result, if anything does. */
export function numberOf(mask: number, change: number, reflected = false): FlyingNumber | undefined {
  // Reflected results skip the table, whatever their mask says.
  const [kind, look] = reflected
    ? [DmgType.BUFF, ofStatus]
    : (LOOKS.find(([flag]) => DmgType.hasType(mask, flag)) ?? [DmgType.NORMAL, plain]);
  // A change of 0 shows nothing, except for a dodge, whose text needs no number.
  const shown = change || kind === DmgType.DODGE ? look(change) : undefined;
  if (!shown) return undefined;
  const restrained = kind !== DmgType.DODGE && DmgType.hasType(mask, DmgType.RESTRAIN);
  const [font, text] = shown;
  // A critical blow of -120 gives "暴击-120" at a peak of 2.5, with "克制" in front if RESTRAIN is set
  // too.
  const peak = kind === DmgType.CRIT ? 2.5 : 1.5;
  return { font, text: (restrained ? '克制' : '') + text, peak, heals: change > 0 };
}
