import { createView } from '#engine';
import { zhaohuan1UI } from '#ui/zhaohuan1UI';
import { CardRecommBox } from './CardRecommBox.ts';
import { CardRecommTpl, CardRecommType } from './CardRecommTpl.ts';
import { HotPage, HotTab } from './HotPage.ts';

/** The recommended line-ups. One that unfolds its explanation pushes the others down. */
export class CardRecommPanel extends HotPage<zhaohuan1UI> {
  constructor() {
    super(zhaohuan1UI, HotTab.RECOMMENDED);
  }

  override initPanel(): void {
    for (const row of CardRecommTpl.all)
      if (row.type === CardRecommType.SUMMON) this.view.vBox.addChild(createView(CardRecommBox)).dataSource = row;
  }
}
