import { FateFuseLibraryCellUI } from '#ui/cells/FateFuseLibraryCellUI';
import type { ShownFate } from '../FateEntry.ts';

/** What a recipe makes, and whether it can be made now. */
export class FateFuseLibraryCell extends FateFuseLibraryCellUI<ShownFate & { hot: boolean }> {
  protected override showData(recipe: ShownFate & { hot: boolean }): void {
    this.showFate(recipe);
    this.imgHot.visible = recipe.hot;
  }

  /** Its list selects it. */
  protected override tapped(): void {}
}
