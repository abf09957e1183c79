import type { View } from '#engine';
import { SysRef } from '../../../../SysRef.ts';
import type { ViewClass } from '../../../../UIApe.ts';
import type { PanelSettings } from '../../../PanelSettings.ts';
import { ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import type { CityEntry } from './cityRecords.ts';

/** A window over the map that is opened for one city, or with an answer about one. */
export abstract class CityPanel<Kind extends View, Subject> extends WarRoom<Kind> {
  protected subject!: Subject;

  constructor(uiClass: ViewClass<Kind>, settings: PanelSettings = { free: true }) {
    super(uiClass, settings);
  }

  override setUp(): this {
    // others bid, send teams and fight meanwhile, and the city may change hands
    this.listen([ClanBattleCmd.RET_CLAN_OPT, ClanBattleCmd.RET_MAINUI], () => this.isOpen && this.askAnew());
    return super.setUp();
  }

  openPanel(subject: Subject): void {
    this.subject = subject;
    if (this.isOpen) this.redraw();
    else this.openMe();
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
