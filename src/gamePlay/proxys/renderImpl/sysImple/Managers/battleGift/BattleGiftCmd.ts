/*
 * Holds the commands, operations and result codes of the draw. Requests and answers must both go
 * by commandOf, since one event has a command of its own.
 */
import { FunID } from '../funcOpen/FunID.ts';

export const BattleGiftCmd = {
  REQ_OPER: '13.93',
  REQ_LANTERN_FESTIVAL: '13.109',

  E_OPERATE_DRAW: 0,
  E_OPERATE_SELECTPRIZE: 1,
  E_OPERATE_ENTERNEXTROUND: 2,
} as const;

export const BattleGiftCode = {
  ER_SUCC: 0,
  ER_ErrorChoose: 1,
  ER_NOBase: 2,
  ER_NoItem: 3,
  ER_NoBigPrize: 4,
  ER_Unchoose: 5,
} as const;

/** The command of an event's draw, there and back. */
export const commandOf = (event: number) =>
  event === FunID.LANTERN_FESTIVAL_BATTLE ? BattleGiftCmd.REQ_LANTERN_FESTIVAL : BattleGiftCmd.REQ_OPER;
