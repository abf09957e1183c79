import type { View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { WAR_ATLAS } from './CBTools.ts';

/** A page of one of the war's frames. */
export abstract class WarPage<Kind extends View> extends ManagerBase<Kind> {
  constructor(uiClass: ViewClass<Kind>) {
    super(uiClass, { atlas: WAR_ATLAS, free: true });
  }

  joinFrame(frame: ManagerBase, tabName: string, index: number): void {
    this.setMasterManager(frame);
    TabNav.addCoInfo(tabName, index, this, 'boxContent', () => this.mayOpen(), frame);
  }

  /** Leaves the frame for a city on the map, and whatever else lies over that. */
  goToCity(cityId: number): void {
    const map = SysRef.clanBattleManager;
    map.leadHere();
    map.checkTween2Sys(cityId);
  }
}
