/**
 * Message ids, operations and answer codes of the camp trial. Requests share one id, and `operate`
 * tells them apart.
 */
export const CampPracticeCmd = {
  /** Every request, and its answer. */
  REQ_CAMP_FIGHT: '2.178',
  RET_CAMP_FIGHT: '2.177',
} as const;

export const CampOperate = { Fight: 0, GiveUp: 1, ChooseBuf: 2, GetReward: 3, OpenUI: 4 } as const;

export const CampCode = {
  Success: 0,
  Invalid: 1,
  Battle_Busy: 2,
  ErrorFormation: 3,
  NoData: 4,
  NotReady: 5,
  NoReward: 6,
  RewardGot: 7,
  Close: 8,
  ChooseBuff: 9,
  Top: 10,
} as const;
