/*
 * Describes the window's tabs as data, which the manager loops over for drawing, dots and opening.
 * The position of an entry is the index of its tab, so the order here must match the tab's items
 * in the view. The first entry is also the fallback when another can't be shown. `image` names the
 * view's child that carries the dot, and an entry without `go` hides the button that leads
 * elsewhere.
 */
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { GameAction } from '../Others/GameAction.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { RewardType } from './RewardType.ts';

const TO_EXPEDITION = 7;

/** The tabs of the window of tracks, in their order. `scoreItem` is the parameter that names the item of the points. */
export const TRACK_TABS = [
  {
    type: RewardType.DAILY_REWARD,
    scoreItem: 408,
    intro: 1231,
    image: 'imgTipDaily',
    dot: genType(FunID.WARHORN, 0),
    // Wrapped in a function so that SysRef is used at the tap, not while this module loads.
    go: () => SysRef.openMe('dailyTaskManager'),
  },
  {
    type: RewardType.WAR_REWARD,
    scoreItem: 409,
    intro: 1232,
    image: 'imgTipWar',
    dot: genType(FunID.WARHORN, 1),
    go: () => GameAction.doAction(TO_EXPEDITION),
  },
  {
    type: RewardType.LADDER_REWARD,
    scoreItem: 903,
    intro: 1607,
    image: 'imgTipLadder',
    dot: genType(FunID.WARHORN, 2),
    go: () => SysRef.openMe('ladderManager'),
  },
  {
    type: RewardType.ARENA_REWARD,
    scoreItem: 970,
    intro: 1927,
    image: 'imgTipArena',
    dot: genType(FunID.WARHORN, 3),
    go: () => SysRef.openMe('arenaManager'),
  },
  {
    type: RewardType.SUMMIT_REWARD,
    scoreItem: 985,
    intro: 1988,
    image: 'imgTipSummit',
    dot: genType(FunID.WARHORN, 4),
    go: () => SysRef.openMe('summitManager'),
  },
  {
    type: RewardType.SELF_SELECT,
    scoreItem: 1007,
    intro: 2106,
    image: 'imgTipOpional',
    dot: RDType.REWARD_OPTIONAL,
    go: undefined,
  },
] as const;
