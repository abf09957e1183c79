/*
 * Lists, for each page that another feature adds to the treasure hunt, its tab, the function that
 * unlocks it, the box that holds it, and its red dot with the image to show it. The tabs go on
 * after the wheels, which take 0 and 1.
 */
import { FunID } from '../funcOpen/FunID.ts';
import { genType, RDType } from '../redDot/RDType.ts';

/** The draws of other features that stand beside the wheels, in the order of their tabs. */
export const HuntPage = {
  RUINS: {
    tab: 2,
    funcId: FunID.COLLECTION,
    box: 'boxCollection',
    dot: genType(FunID.COLLECTION, 0, 2),
    image: 'imgTipRelic',
  },
  STARRY_SKY: {
    tab: 3,
    funcId: FunID.XINGKONGBAOZANG,
    box: 'boxContent',
    dot: genType(FunID.XINGPAN, 0, 1),
    image: 'imgTipXingpan',
  },
  TACTICS: {
    tab: 4,
    funcId: FunID.TACTICAL_HUNT,
    box: 'boxContent',
    dot: RDType.TURNTABLE_TAB_TACTICAL,
    image: 'imgTacticalTip',
  },
  GEMS: {
    tab: 5,
    funcId: FunID.GEM_SUMMON,
    box: 'boxContent',
    dot: genType(FunID.GEM_SUMMON, 0),
    image: 'imgGemSummonTip',
  },
} as const;
/**
 * Any one of the pages above.
 */
export type HuntPage = (typeof HuntPage)[keyof typeof HuntPage];
