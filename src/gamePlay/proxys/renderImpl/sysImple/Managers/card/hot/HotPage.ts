/*
 * Ties a tab's page to the popularity frame. A subclass hands its view class and tab number to the
 * constructor; initManager then makes HotMainPanel the page's master and registers the page there
 * under that number.
 */
import type { View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { HotMainPanel } from './HotMainPanel.ts';

export const HotTab = { RECOMMENDED: 0, HEROES: 1, LINE_UPS: 2 } as const;

/** A tab of the popularity's frame. */
export abstract class HotPage<Kind extends View> extends ManagerBase<Kind> {
  private readonly tab: number;

  constructor(uiClass: ViewClass<Kind>, tab: number) {
    super(uiClass);
    this.tab = tab;
  }

  override initManager(): void {
    const frame = HotMainPanel.getMe();
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabHot', this.tab, this, 'boxContain', undefined, frame);
  }
}
