import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhaohuan2UI } from '#ui/zhaohuan2UI';
import { ManagerBase } from '../ManagerBase.ts';
import { SummonProBox } from './runtime/SummonProBox.ts';
import { RateType } from './SummonType.ts';
import { ratesOf } from './summonTables.ts';

const ABOUT_RATES = 59;
const TABS = [RateType.FRIENDSHIP, RateType.ADVANCE, RateType.INTEGRAL];

/** The rates of the summon tab's three draws. */
export class SummonProManager extends ManagerBase<zhaohuan2UI> {
  private firstTab = 0;

  constructor() {
    super(zhaohuan2UI, { free: true });
  }

  /** For whoever is at a draw of the summon tab, by that one's place there. */
  openFor(tab: number): void {
    this.firstTab = tab;
    this.openMe();
  }

  override initPanel(): void {
    const { htmlDesc, tabSummonPro } = this.view;
    htmlDesc.html = StrTools.formatHTMLById(ABOUT_RATES);
    tabSummonPro.on('change', this, this.redraw);
  }

  override preOpen(): void {
    this.view.tabSummonPro.selectedIndex = this.firstTab;
  }

  override draw(): void {
    const { boxList, listStar, tabSummonPro, panel } = this.view;
    SummonProBox.fill(boxList, listStar, ratesOf(TABS[tabSummonPro.selectedIndex]!));
    panel.vertical.value = 0;
  }
}
