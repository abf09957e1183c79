/*
 * Makes a panel one of the temple's tabs: `setUp` ties it to the frame as its master and enters it
 * in the tab bar under its own number.
 */
import { NOWHERE, type View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import { CardPalaceManager } from './CardPalaceManager.ts';

/** A tab of the temple. Its layout fills the frame. */
export abstract class TemplePage<Kind extends View> extends ManagerBase<Kind> {
  private readonly tab: number;

  constructor(uiClass: ViewClass<Kind>, tab: number, settings?: PanelSettings) {
    super(uiClass, settings);
    this.tab = tab;
  }

  override setUp(): this {
    const frame = CardPalaceManager.getMe();
    this.setMasterManager(frame);
    // `mayOpen` is passed as a function, so it is evaluated when the tab bar calls it and not at
    // set-up.
    TabNav.addCoInfo('tabCardOper', this.tab, this, 'boxContent', () => this.mayOpen(), frame);
    return super.setUp();
  }

  override initListeners(): void {
    super.initListeners();
    // beside its controls the frame has the taps
    this.view.hitArea = NOWHERE;
  }
}
