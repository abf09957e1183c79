/*
 * Names the red dots of both trials, as types that `genType` builds from a function's id and its
 * sub-numbers.
 */
import { FunID } from '../funcOpen/FunID.ts';
import { genType } from '../redDot/RDType.ts';

const endless = (sub: number) => genType(FunID.ENDLESS_PRACTICE, sub);

/** The red dots of both trials. */
export const TrialDot = {
  /** Their entry in the hub. */
  HUB: endless(0),
  ENDLESS_REWARD: endless(1),
  ENDLESS_SUPPORT: endless(2),
  ENDLESS_DISPATCH: endless(3),
  ENDLESS_FIGHT: endless(4),
  ENDLESS_TAB: endless(5),
  CAMP_TAB: endless(6),
  CAMP_REWARD: genType(FunID.CAMP_PRAC, 1),
  CAMP_SUPPORT: genType(FunID.CAMP_PRAC, 2),
  // Shares the numbers of CAMP_REWARD and adds the camp, counted from 1: camp 0 passes 1.
  rewardOfCamp: (camp: number) => genType(FunID.CAMP_PRAC, 1, camp + 1),
} as const;
