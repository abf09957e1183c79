/** The action points that a hero must have left to be entrusted to the guild. */
export const POINTS_TO_ENTRUST = 2;
