import { resultsOf } from '../report.ts';
import { ActionBase } from './ActionBase.ts';

/** A skill without a look, or one that the tables don't know: only its results are seen. */
export class SkRetAct extends ActionBase {
  protected override procDetail(): void {
    this.dispatchEnd([this.dispatchProc((start) => this.hitSkill(start))]);
  }

  private hitSkill(start: number): number {
    const { results } = this.battle;
    for (const result of resultsOf(this.actInfo)) results.processDmgRet(results.hitOf(result));
    return start;
  }
}
