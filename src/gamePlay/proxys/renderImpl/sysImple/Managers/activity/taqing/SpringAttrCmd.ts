import { FunID } from '../../funcOpen/FunID.ts';

/** The blessing of each event has a command of its own, there and back. */
export const SpringAttrCmd = {
  [FunID.SPRING_ATTR]: '13.94',
  [FunID.ATTR_1]: '13.96',
  [FunID.NEW_CARD_ADDITION]: '13.97',
  [FunID.APOLLO_ATTR]: '13.110',
} as const;
export type BlessingEvent = keyof typeof SpringAttrCmd;
