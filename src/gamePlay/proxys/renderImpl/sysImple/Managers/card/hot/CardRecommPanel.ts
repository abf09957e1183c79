import { clock, createView } from '#engine';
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
    this.addRows(CardRecommTpl.all.filter(({ type }) => type === CardRecommType.SUMMON));
  }

  /** One a frame, as each has all the heroes of its line-up. */
  private addRows([row, ...others]: CardRecommTpl[]): void {
    if (row) this.view.vBox.addChild(createView(CardRecommBox)).dataSource = row;
    if (others.length) clock.frameOnce(1, this, this.addRows, others);
  }
}
