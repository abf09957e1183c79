/** The kinds of equipment, their slots, and the ways in which they grow. */
export const EquipType = {
  NORMAL: 1,
  GLORY: 4,

  WEP: 0,
  ARMOR: 1,
  HELM: 2,
  BOOTS: 3,
  NORMAL_EQUIP_CNT: 4,

  GLORY_WEP: 4,
  GLORY_NECKLACE: 5,
  GLORY_BRACELET: 6,
  GLORY_RING: 7,
  GLORY_CLOTHES: 8,
  GLORY_BOOTS: 9,
  GLORY_EQUIP_CNT: 6,
  /** The slots of both kinds. */
  TYPE_NUM: 10,

  NORMAL_ORDER: 1,
  GLORY_EQUIP_LEVEL: 2,
  GLORY_EQUIP_STR_LEVEL: 3,
  GLORY_INSCRIPTION_LEVEL: 4,
  FATE_LEVEL: 5,
  GEM_LEVEL: 6,
  XINGPAN: 7,

  MAX_FATE_SLOT_CNT: 6,
  MAX_GEM_GRID_CNT: 13,
} as const;
