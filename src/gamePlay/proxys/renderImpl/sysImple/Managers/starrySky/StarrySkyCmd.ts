/** The commands of the starry temple. */
export const StarrySkyCmd = {
  MSG_UPDATA_STATTYSKY: '17.1',
  REQ_UPDATA_STATTYSKY: '17.1',
  REQ_DETAIL_STATTYSKY: '17.2',
  RET_DETAIL_STATTYSKY: '17.2',
  REQ_REPORT_STATTYSKY: '17.3',
  RET_REPORT_STATTYSKY: '17.3',
  REQ_BOSS_STATTYSKY: '17.4',
} as const;
