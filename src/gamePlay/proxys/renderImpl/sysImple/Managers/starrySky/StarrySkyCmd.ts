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

/** By how many levels a challenger may raise a boss. */
export const CHALLENGE_LEVELS: readonly number[] = [1, 5, 10, 25, 50];

/** Who has no place in the arena may challenge nobody. */
export const mayChallenge = (place: number, condition: number): boolean => place > 0 && place <= condition;
