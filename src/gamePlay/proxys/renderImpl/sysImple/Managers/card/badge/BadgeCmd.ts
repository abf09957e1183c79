export const BadgeCmd = {
  MSG_BADGE_BAG: '3.168',
  MSG_BADGE_INFOS: '3.169',
  RET_DADGE_BAG_DELETE: '3.170',
  REQ_DADGE_UPLEVEL: '3.171',
  REQ_DADGE_WEAR: '3.172',
  REQ_DADGE_UPSTAR: '3.173',
  UPDATA_BADGE: 'refreshBadgeInfos',
  CHANGE_BADGE_BAG: 'refreshBadgeBag',
} as const;

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    /** The server has said something of the badges in the bag. */
    [BadgeCmd.UPDATA_BADGE]: undefined;
    /** Before that, if any has come or gone. */
    [BadgeCmd.CHANGE_BADGE_BAG]: undefined;
  }
}
