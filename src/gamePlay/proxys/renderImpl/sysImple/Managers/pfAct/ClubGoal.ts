import type { Button } from '#engine';
import type { PfActTpl } from './PfActTpl.ts';

/** A reward of the club, and how far the player is towards it. */
export interface ClubGoal {
  tpl: PfActTpl;
  value: number;
  goal: number;
  isClaimed: boolean;
}

export const isDue = ({ value, goal, isClaimed }: ClubGoal): boolean => !isClaimed && value >= goal;

export function showClaim(button: Button, goal: ClubGoal): void {
  button.label = goal.isClaimed ? '已领取' : isDue(goal) ? '达成' : '未达成';
  button.disabled = !isDue(goal);
}
