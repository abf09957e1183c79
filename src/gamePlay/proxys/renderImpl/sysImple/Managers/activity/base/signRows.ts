/** The `subType` of the rows of a calendar: the rewards of its days, and their packs. Both have their day in `key1`. */
export const SignRow = { LOGIN: 1, GIFT: 2 } as const;
