// A berserk challenge spends several tickets on one battle, and counts for as many.

/** The global parameter with the most that it spends. */
export const BERSERK_MOST = 895;

export const ticketsFor = (isBerserk: boolean, owned: number, most: number): number =>
  isBerserk ? Math.min(most, Math.max(owned, 1)) : 1;
