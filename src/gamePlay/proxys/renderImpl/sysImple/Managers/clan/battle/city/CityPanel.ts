import type { View } from '#engine';
import { SysRef } from '../../../../SysRef.ts';
import type { ViewClass } from '../../../../UIApe.ts';
import { ManagerBase } from '../../../ManagerBase.ts';
import type { PanelSettings } from '../../../PanelSettings.ts';
import { WAR_ATLAS } from '../CBTools.ts';
import type { CityEntry } from './cityRecords.ts';

/** A window over the map that is opened for one city, or with an answer about one. */
export abstract class CityPanel<Kind extends View, Subject> extends ManagerBase<Kind> {
  protected subject!: Subject;

  constructor(uiClass: ViewClass<Kind>, settings: PanelSettings = { free: true }) {
    super(uiClass, { atlas: WAR_ATLAS, ...settings });
  }

  openPanel(subject: Subject): void {
    this.subject = subject;
    this.openMe();
  }

  protected abstract get cityId(): number;
  protected abstract drawCity(city: CityEntry): void;

  protected get city(): CityEntry | null {
    return SysRef.clanBattleManager.getCityInfoById(this.cityId);
  }

  override draw(): void {
    const { city } = this;
    if (city) this.drawCity(city);
  }
}
