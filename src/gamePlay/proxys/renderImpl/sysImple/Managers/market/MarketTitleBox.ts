/*
 * Shows one category of the lots as a button, which is selected while the list is filtered by it.
 */
import { MarketTitleBoxUI } from '#ui/cells/MarketTitleBoxUI';

interface Category {
  typeName: string;
  isSelected: boolean;
}

export class MarketTitleBox extends MarketTitleBoxUI<Category> {
  protected override showData({ typeName, isSelected }: Category): void {
    this.btnType.label = typeName;
    this.btnType.selected = isSelected;
  }
}
