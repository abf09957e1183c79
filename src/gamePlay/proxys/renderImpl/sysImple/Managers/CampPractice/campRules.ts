import type { stCampFightCampInfo } from '#game/kyr/netconnection/command';
import { CampPracticeTpl } from './CampPracticeTpl.ts';

/** How far the player has come with a camp. */
type CampProgress = Pick<stCampFightCampInfo, 'floor' | 'maxwave' | 'floorReward' | 'rewardMaxFloor'>;
type Spot = Pick<CampPracticeTpl, 'floor' | 'wave'>;

const GP_CLOSING_SECONDS = 893;

const wavesOf = (camp: number): readonly CampPracticeTpl[] => CampPracticeTpl.peek(camp) ?? [];

/** The waves of a camp that have a reward: on all floors, or on one. */
export const rewardRows = (camp: number, floor?: number): CampPracticeTpl[] =>
  wavesOf(camp).filter((row) => row.firstRwd.length > 0 && row.floor === (floor ?? row.floor));

/** How many of the waves up to this one have been won on its floor. */
export function wavesTowards({ floor, wave }: Spot, progress: CampProgress): number {
  if (progress.floor === floor) return Math.min(progress.maxwave, wave);
  return progress.floor > floor ? wave : 0;
}

export const isReached = (spot: Spot, progress: CampProgress): boolean => wavesTowards(spot, progress) === spot.wave;

export const isClaimed = ({ floor, wave }: Spot, { rewardMaxFloor, floorReward }: CampProgress): boolean =>
  floor <= rewardMaxFloor || floorReward.some((one) => one.floor === floor && one.wave.includes(wave));

export const hasRewardDue = (camp: number, progress: CampProgress): boolean =>
  rewardRows(camp).some((row) => isReached(row, progress) && !isClaimed(row, progress));

/** Shortly before the camps change, no run may begin. */
export const isClosing = (now: number, changetime: number, parameter: (id: number) => number): boolean =>
  now < changetime && changetime - now < parameter(GP_CLOSING_SECONDS);
