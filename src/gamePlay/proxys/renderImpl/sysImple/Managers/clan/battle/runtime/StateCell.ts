/*
 * Fills a row of the city list with the attacker on the left, the defender on the right and the
 * time of the attack. The battle manager says whether the city is the player's own and takes the
 * player to it on a tap.
 */
import { StateCellUI } from '#ui/cells/StateCellUI';
import { SysRef } from '../../../../SysRef.ts';
import { CBTools } from '../CBTools.ts';
import { attackTimeOf, type CityEntry } from '../city/cityRecords.ts';
import { defenderOf, timeOfDay } from '../city/cityWords.ts';

/** A city in the map's list, with both of its sides. A tap leads there. */
export class StateCell extends StateCellUI<CityEntry> {
  override onAwake(): void {
    this.on('tap', this, () => SysRef.clanBattleManager.checkTween2Sys(this.dataSource!.cityid));
  }

  protected override showData(city: CityEntry): void {
    const { tpl, info } = city;
    const defender = defenderOf(city);
    // 0 stands for no time to show, and hides the label; the player's own cities get it whatever
    // their record says.
    const time = SysRef.clanBattleManager.isMyCity(city.cityid) ? 0 : attackTimeOf(info);
    this.cityRes.skin = CBTools.getSkin(tpl.smallIcon);
    this.cityName.text = tpl.name;
    this.cityState.visible = time !== 0;
    this.cityTime.text = time ? timeOfDay(time) : '';
    // A city without a left side shows an empty name and zeros, so nothing remains from the row's
    // last city.
    this.leftName.text = info.left?.clanName ?? '';
    this.leftTeams.text = info.left?.teamNum ?? 0;
    this.leftKill.text = info.left?.defeatTeamNum ?? 0;
    this.rightName.text = defender.name;
    this.rightTeams.text = defender.teams;
    this.rightKill.text = defender.kills;
  }
}
