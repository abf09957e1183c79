/** The flags of a result's `damagemask`. */
export const DmgType = {
  NORMAL: 1,
  DODGE: 2,
  CRIT: 4,
  BUFF: 8,
  /** With this and `SHIELD_DEL` the result's numbers are those of the shield. */
  SHIELD: 16,
  HEAL: 32,
  LEECH: 64,
  SHIELD_DEL: 128,
  HEAL_BIGHIT: 256,
  RESTRAIN: 512,
  RELIVE: 1024,
  KEEP_ALIVE: 2048,
  REFLECT: 4096,
  BLOCK: 8192,
  CRIT_HEAL: 16384,
  ELE: 1 << 21,

  hasType: (mask: number, flag: number): boolean => (mask & flag) !== 0,

  /** Whether it is the skill's own hit, not something that came of it. */
  isDirect: (mask: number): boolean => !DmgType.hasType(mask, DmgType.LEECH | DmgType.REFLECT | DmgType.BUFF),
} as const;
