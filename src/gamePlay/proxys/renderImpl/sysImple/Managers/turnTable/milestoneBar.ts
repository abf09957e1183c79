import type { List, ProgressBar } from '#engine';

interface Milestones {
  /** The count that each cell of the list stands for. */
  goals: readonly number[];
  count: number;
  /** The first that isn't reached, or -1. */
  next: number;
  cellWidth: number;
  /** Of the bar, when all are reached. */
  fullWidth: number;
}

/** Lets a bar reach to the middle of the next milestone's cell, and fills it as far as the count has come between the cells. */
export function drawMilestoneBar(bar: ProgressBar, list: List, milestones: Milestones): void {
  const { goals, count, next, cellWidth, fullWidth } = milestones;
  const middleOf = (cell: number) => list.x - bar.x + cell * (cellWidth + list.spaceX) + cellWidth / 2;
  bar.width = next < 0 ? fullWidth : middleOf(next);
  if (next < 0) bar.value = 1;
  else {
    const [reached, start] = next ? [goals[next - 1]!, middleOf(next - 1)] : [0, 0];
    const share = Math.min(1, (count - reached) / (goals[next]! - reached));
    bar.value = (start + share * (bar.width - start)) / bar.width;
  }
}
