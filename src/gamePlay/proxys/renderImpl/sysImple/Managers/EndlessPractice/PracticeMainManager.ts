/*
 * Gathers separately built pages under one tab bar. Whoever owns a page hands it to addPage with
 * its tab number, and the page then takes this frame as its master and is registered for
 * boxContent. The frame itself adds the red dots and the way back.
 */
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { fubenshilianzhuUI } from '#ui/fubenshilianzhuUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { TrialDot } from './trialDots.ts';

/** The frame around the pages of the endless trial and of the camp trial. */
export class PracticeMainManager extends ManagerBase<fubenshilianzhuUI> {
  constructor() {
    super(fubenshilianzhuUI, { atlas: 'fuben.json', funcId: FunID.ENDLESS_PRACTICE });
  }

  /**
   * Whether the page may open is passed as a closure, so it is worked out when TabNav asks and not
   * fixed at registration.
   */
  addPage(tab: number, page: ManagerBase): void {
    page.setMasterManager(this);
    TabNav.addCoInfo('tabPractice', tab, page, 'boxContent', () => page.mayOpen(), this);
  }

  get Ui(): fubenshilianzhuUI {
    return this.view;
  }

  override initPanel(): void {
    const { imgTip0, imgTip1, btnClose } = this.view;
    RDBinder.bindRD(imgTip0, TrialDot.ENDLESS_TAB);
    RDBinder.bindRD(imgTip1, TrialDot.CAMP_TAB);
    SysRef.trainingManager.leadBack(btnClose);
  }
}
