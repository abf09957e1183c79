import type { View } from '#engine';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';

/** What stands over the battles of a trial and tells how its run is going. */
export abstract class WavePanel<Kind extends View, Info> extends ManagerBase<Kind> {
  private _info?: Info;

  constructor(uiClass: ViewClass<Kind>) {
    const dock = () => SysRef.combatInfoManager.view.boxEndless;
    super(uiClass, { atlas: 'fuben.json', dock, fixUI: true, noShield: true, isGuideUI: true });
  }

  get info(): Info | undefined {
    return this._info;
  }
  set info(info: Info | undefined) {
    this._info = info;
    this.redraw();
  }

  override beforeOpen(): boolean {
    return this._info !== undefined && SysRef.combatInfoManager.isOpen;
  }
}
