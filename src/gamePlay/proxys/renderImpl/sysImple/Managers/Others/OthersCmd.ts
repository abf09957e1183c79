export const OthersCmd = {
  /** What the player has just got, to be shown to him. */
  TIP_GOT_ITEM: '28.43',
  /** The server asks for its own words back. */
  I64_TEST: '6.55',
} as const;
