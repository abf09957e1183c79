/*
 * Fills a list with one cell for each gem row whose showLib is 1, higher stars first and, within a
 * star, higher ids first.
 */
import { baoshi7UI } from '#ui/baoshi7UI';
import { ManagerBase } from '../ManagerBase.ts';
import { gemOf } from './Gem.ts';
import { gemRows } from './socketRules.ts';

/** The catalogue of gems. */
export class GemLibPanel extends ManagerBase<baoshi7UI> {
  constructor() {
    super(baoshi7UI, { free: true });
  }

  override initPanel(): void {
    this.view.listGem.array = gemRows()
      .filter(({ showLib }) => showLib === 1)
      .sort((a, b) => b.star - a.star || b.id - a.id)
      .map(({ id }) => ({ ...gemOf(id), noClick: true }));
  }
}
