// What both sides know of the challenge book.
import type { stChallengeCretData } from '#game/kyr/netconnection/command';
import type { ChlgBookTpl } from './ChlgBookTpl.ts';

type Progress = Pick<stChallengeCretData, 'index' | 'unlocktime'>;

export const bitOf = ({ order }: ChlgBookTpl): number => 1 << order;

export const isPassed = ({ index }: Progress, boss: ChlgBookTpl): boolean => (index & bitOf(boss)) !== 0;

export const isComplete = (group: Progress, bosses: readonly ChlgBookTpl[]): boolean =>
  bosses.every((boss) => isPassed(group, boss));

/** The bosses of a group are fought in their order. */
export const isReached = (group: Progress, bosses: readonly ChlgBookTpl[], { order }: ChlgBookTpl): boolean =>
  isComplete(
    group,
    bosses.filter((one) => one.order < order),
  );

/** Until when a victory brings the extra prize. */
export const deadlineOf = ({ unlocktime }: Progress, { limitTime }: ChlgBookTpl): number => unlocktime + limitTime;

/** A group that is done stays in the book only on its own day. */
export const isListed = (group: Progress, bosses: readonly ChlgBookTpl[], day: number): boolean =>
  bosses.length > 0 && (!isComplete(group, bosses) || day === bosses[0]!.srvDay + 1);
