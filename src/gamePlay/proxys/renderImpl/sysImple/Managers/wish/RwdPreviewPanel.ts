import { xianzhi3UI } from '#ui/xianzhi3UI';
import { Camp } from '../card/Camp.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { SummonProBox } from '../summon/runtime/SummonProBox.ts';
import { RateType } from '../summon/SummonType.ts';
import { ratesOf } from '../summon/summonTables.ts';

/** The rates of each camp's wishes. Light and dark share an orb, and so their rates. */
export class RwdPreviewPanel extends ManagerBase<xianzhi3UI> {
  constructor() {
    super(xianzhi3UI, { atlas: 'xianzhi.json', free: true });
  }

  override initPanel(): void {
    this.view.tabWishType.on('change', this, this.redraw);
  }

  override preOpen(): void {
    this.view.tabWishType.selectedIndex = 0;
  }

  override draw(): void {
    const { tabWishType, vBox, listStar, panel } = this.view;
    const chosen = Camp.campArr[tabWishType.selectedIndex]!;
    const camps = Camp.YINYANGS.includes(chosen) ? Camp.YINYANGS : [chosen];
    SummonProBox.fill(
      vBox,
      listStar,
      ratesOf(RateType.WISH).filter(({ camp }) => camps.includes(camp)),
    );
    panel.vertical.value = 0;
  }
}
