import { yunshi6UI } from '#ui/yunshi6UI';
import { ManagerBase } from '../ManagerBase.ts';
import { previewOf } from './FateEntry.ts';
import { fusionIsOpen } from './FatePage.ts';
import { allFateRows, topLevelOf } from './fateRules.ts';

/** Rows that are worth this much are not meant for players. */
const HIDDEN_EXP = 1e8;

/** Every fate that there is, at its highest level. */
export class FateLibraryManager extends ManagerBase<yunshi6UI> {
  constructor() {
    super(yunshi6UI, { free: true });
  }

  override draw(): void {
    const withFused = fusionIsOpen();
    this.view.listFate.array = allFateRows()
      .flatMap((rows) => rows.find(({ exp }) => exp < HIDDEN_EXP) ?? [])
      .filter(({ isRonghe }) => withFused || !isRonghe)
      .map((row) => previewOf(row.fateID, topLevelOf(row)))
      .sort((a, b) => b.item.quality - a.item.quality || b.data.baseId - a.data.baseId);
  }
}
