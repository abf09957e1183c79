/*
 * Shows a city's head, its terms and its log of events. The terms come from the stored city entry,
 * the events from the answer that opened the panel. When news names this city, CityPanel calls
 * askAnew, which requests the details again by its id.
 */
import type { pbReturnClanWarTheCityDetail } from '#game/kyr/netconnection/command';
import { guildPK15UI } from '#ui/guildPK15UI';
import { SysRef } from '../../../../SysRef.ts';
import { CBOptType } from '../cmd/ClanBattleCmd.ts';
import { showLog } from '../runtime/CBCityRecordBox.ts';
import { CityPanel } from './CityPanel.ts';
import { showCityHead, showCityTerms } from './cityHead.ts';
import type { CityEntry } from './cityRecords.ts';

/** What a city costs and yields, and what has happened there. */
export class CBCityDetailPanel extends CityPanel<guildPK15UI, pbReturnClanWarTheCityDetail> {
  constructor() {
    super(guildPK15UI);
  }

  protected get cityId(): number {
    return this.subject.cityid;
  }

  override askAnew(): void {
    SysRef.clanBattleManager.ask(CBOptType.ET_CHECK, { parm1: this.cityId });
  }

  override afterOpen(): void {
    // Done here and not in drawCity, which also runs on every redraw while the player is reading.
    this.view.listRecord.scrollTo(0);
  }

  protected drawCity(city: CityEntry): void {
    const { view, subject } = this;
    showCityHead(view, city);
    showCityTerms(view, city);
    showLog(view.listRecord, subject.events);
    view.boxEmpty.visible = subject.events.length === 0;
  }
}
