import type { View } from '#engine';
import type { stClanWarCity } from '#game/kyr/netconnection/command';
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

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_CLAN_OPT, ({ citys }) => this.follow(citys));
    this.listen(ClanBattleCmd.RET_MAINUI, ({ cities }) => this.follow(cities));
  }

  /** Others bid, send teams and fight meanwhile, and the city may change hands. */
  private follow(changed: readonly stClanWarCity[]): void {
    if (this.isOpenOrComing && changed.some(({ nId }) => nId === this.cityId)) this.askAnew();
  }

  openPanel(subject: Subject): void {
    this.subject = subject;
    this.openMe();
  }

  /** What it was opened with has changed. Whoever has closed it meanwhile isn't shown it again. */
  renew(subject: Subject): void {
    if (!this.isOpenOrComing) return;
    this.subject = subject;
    this.redraw();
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
