/** Where a difficulty or a floor stands on a player's way up. */
type StepState = 'passed' | 'next' | 'tooStrong' | 'beyond';

export interface Step<Row> {
  tpl: Row;
  state: StepState;
  isRecommended: boolean;
}

/** The steps of a ladder of which the first `passed` are done. The highest that he can play is recommended. */
export function stepsOf<Row>(rows: readonly Row[], passed: number, isInReach: (row: Row) => boolean): Step<Row>[] {
  const next = rows[passed];
  const mayClimb = next !== undefined && isInReach(next);
  const recommended = mayClimb ? passed : passed - 1;
  return rows.map((tpl, i) => ({
    tpl,
    state: i < passed ? 'passed' : i > passed ? 'beyond' : mayClimb ? 'next' : 'tooStrong',
    isRecommended: i === recommended,
  }));
}
