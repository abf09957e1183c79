import { xianzhi3UI } from '#ui/xianzhi3UI';
import { Camp } from '../card/Camp.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { SummonProBox } from '../summon/runtime/SummonProBox.ts';
import { RateType } from '../summon/SummonType.ts';
import { ratesOf } from '../summon/summonTables.ts';

/** The rates of each camp's wishes. Light and dark share an orb, and so their rates. */
export class RwdPreviewPanel extends ManagerBase<xianzhi3UI> {
  private firstTab = 0;

  constructor() {
    super(xianzhi3UI, { atlas: 'xianzhi.json', free: true });
  }

  /** For whoever has chosen an orb; with -1 none. */
  openFor(orb: number): void {
    this.firstTab = Math.max(0, orb);
    this.openMe();
  }

  override initPanel(): void {
    this.view.tabWishType.on('change', this, this.redraw);
  }

  override preOpen(): void {
    this.view.tabWishType.selectedIndex = this.firstTab;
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
