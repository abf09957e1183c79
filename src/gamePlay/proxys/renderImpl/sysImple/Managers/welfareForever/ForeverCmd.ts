/** The commands of the offers that are always there. */
export const ForeverCmd = {
  CARD_INFO: '13.86',
  CARD_CLAIM: '13.87',
  WEEK_INFO: '13.106',
  WEEK_CLAIM: '13.107',
  ONE_YUAN_INFO: '13.22',
  ONE_YUAN_CLAIM: '13.23',
} as const;

export const CardCode = { CLAIMED: 1, NOT_BOUGHT: 2, TAKEN: 3 } as const;
export const WeekCode = { CLAIMED: 0, NO_DATA: 1, TAKEN: 2, NOT_BOUGHT: 3 } as const;
export const OneYuanCode = { CLAIMED: 1, TAKEN: 2, NOT_BOUGHT: 3 } as const;

/** The parameter whose value is the pack of the lifetime card, and whose text is what that gives each day. */
export const LIFETIME_CARD = 843;
/** The only kind of happy week that is offered. */
export const WEEK_OFFER = 1;

/** Monday to Wednesday, Thursday and Friday, the weekend. */
export const stageOf = (weekday: number): number => [1, 1, 1, 2, 2, 3, 3][weekday - 1] ?? 1;
