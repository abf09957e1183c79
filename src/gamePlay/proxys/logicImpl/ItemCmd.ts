/** The calls that tell of changes in the bag and of what heroes wear, and what they say of the change. */
export const ItemCmd = {
  UPDATE_BAG_ITEM: 'itemCmdUpdateBagItem',
  UPDATE_EQUIP_ITEM: 'itemCmdUpdateEquipItem',
  UPDATE_WEALTH: 'itemCmdUpdateBagWealth',
  SUB_INIT: 'itemCmdSubInit',
  SUB_ADD_OR_UPDATE: 'itemCmdSubAddOrUpdate',
  SUB_DELETE: 'itemCmdSubDelete',
  SUB_TAKE_ON: 'itemCmdSubTakeOn',
  SUB_TAKE_OFF: 'itemCmdSubTakeOff',
  EQUIP_UPDATE: 'equipUpdate',
} as const;
