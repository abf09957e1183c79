/*
 * Lists the defenders of a city, taken from the server's answer or, for a city reported as empty,
 * from the garrison in its template. News of the city makes CityPanel ask for the answer again.
 */
import type { pbReturnClanWarTheCityGuardDetail } from '#game/kyr/netconnection/command';
import { guildPK16UI } from '#ui/guildPK16UI';
import { SysRef } from '../../../../SysRef.ts';
import { CBOptType } from '../cmd/ClanBattleCmd.ts';
import { CityPanel } from './CityPanel.ts';
import { showCityHead } from './cityHead.ts';
import type { CityEntry } from './cityRecords.ts';
import { robotRow, teamRow } from './cityTeams.ts';

/** The teams that guard a city, or its own garrison. */
export class CBCityGuardDetailPanel extends CityPanel<guildPK16UI, pbReturnClanWarTheCityGuardDetail> {
  constructor() {
    super(guildPK16UI);
  }

  protected get cityId(): number {
    return this.subject.cityId;
  }

  override askAnew(): void {
    SysRef.clanBattleManager.ask(CBOptType.ET_GUARD, { parm1: this.cityId });
  }

  override afterOpen(): void {
    this.view.listTeam.scrollTo(0);
  }

  protected drawCity(city: CityEntry): void {
    const { view } = this;
    const { isempty, teams } = this.subject;
    // Entries with neither a team nor a robot are dropped, so they count neither as rows nor
    // against the garrison.
    const known = teams.filter(({ team, robot }) => team || robot);
    // An empty city whose template has three robots shows 3 rows; one not reported as empty and
    // without known teams shows the empty box.
    const rows = isempty && !known.length ? city.tpl.robot.map(robotRow) : known.map(teamRow);
    showCityHead(view, city);
    view.listTeam.array = rows;
    view.labNum.text = rows.length;
    view.boxEmpty.visible = rows.length === 0;
  }
}
