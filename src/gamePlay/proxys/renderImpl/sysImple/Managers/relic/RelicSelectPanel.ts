/*
 * The overview of all released relics, with the summed attributes of those owned. A tap on a relic
 * opens its tips. It also remembers the day on which it was last opened, which the relic manager
 * reads to decide whether the red dot may go out.
 */
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { shenqizonglanUI } from '#ui/shenqizonglanUI';
import { SysRef } from '../../SysRef.ts';
import { sumAttrs } from '../card/strength/strength.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RelicTips } from './RelicTips.ts';
import { grownAttrs, listRelics, type RelicEntry } from './relicRules.ts';
import { orZeros, RELIC_PANEL } from './shownRelics.ts';

const HELP = 1305;

/** All relics that there are, and what those of the player add up to. */
export class RelicSelectPanel extends ManagerBase<shenqizonglanUI> {
  /**
   * Undefined until the first opening, and again after a reset.
   */
  private openedOn?: number;

  constructor() {
    super(shenqizonglanUI, { ...RELIC_PANEL, funcId: FunID.RELIC });
  }

  /** It has been opened today. By the day itself, as others may ask before this one hears of a new one. */
  get dayOpenState(): boolean {
    // The first test matters while there is no player data: both sides would be undefined then,
    // and would count as equal.
    return this.openedOn !== undefined && this.openedOn === MyLogicData.data?.openSrvDay;
  }
  set dayOpenState(isOpened: boolean) {
    this.openedOn = isOpened ? MyLogicData.data?.openSrvDay : undefined;
  }

  override initManager(): void {
    this.listen('relicsChanged', this.redraw);
  }

  override initPanel(): void {
    const { tabBelong, btnIntro, btnSure, listRelic } = this.view;
    tabBelong.on('change', this, this.redraw);
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    btnSure.on('tap', this, this.closeMe);
    listRelic.renderHandler = (cell) => {
      // Drops the tap of the relic that this cell showed before, or one tap would open several
      // tips.
      cell.offAll(this);
      cell.on('tap', this, () => this.showTip(cell.dataSource!));
    };
  }

  override preOpen(): void {
    this.view.tabBelong.selectedIndex = this.view.tabType.selectedIndex = 0;
  }

  override draw(): void {
    const { view } = this;
    const relics = SysRef.relicmanager;
    const all = relics.getAllRelics();
    view.listRelic.array = listRelics(all, view.tabBelong.selectedIndex, (sign) => relics.relicCanAct(sign));
    // Relics without `info` are listed above, but add nothing to the sum.
    view.listAttr.array = orZeros(sumAttrs(all.filter(({ info }) => info).map(grownAttrs)));
  }

  override afterOpen(): void {
    // Must be set before the check: `wantsLook` reads it, and only then saves the day and lets the
    // dot go out.
    this.dayOpenState = true;
    SysRef.relicmanager.checkTips();
  }

  override afterClose(): void {
    this.view.tabType.selectedIndex = -1;
  }

  private showTip({ starTpl: { sign } }: RelicEntry): void {
    RelicTips.getMe().open({ sign });
  }
}
