/*
 * Lists the neighbouring cities where the guild has something to do, followed by the cities it
 * holds, beside its tally and its country. Everything is read afresh from clanBattleManager at
 * each draw, and the war's answers trigger a redraw.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guildPK3UI } from '#ui/guildPK3UI';
import { SysRef } from '../../../../SysRef.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CityState, stateOfNeighbour } from '../city/cityStates.ts';
import { defenderOf } from '../city/cityWords.ts';
import { ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarPage } from '../WarPage.ts';
import { myTally, showCountry } from './guildMeans.ts';

const Text = { POINTS: 323, TEAMS: 1831 };

/** The cities that the guild reaches for, and those that it holds. */
export class CBClanCityDetailPanel extends WarPage<guildPK3UI> {
  constructor() {
    super(guildPK3UI);
  }

  override initManager(): void {
    this.listen([ClanBattleCmd.RET_MAINUI, ClanBattleCmd.RET_CLAN_OPT], this.redraw);
  }

  override draw(): void {
    const { view } = this;
    const { neighbours, myCities, myCountry, myClanRes, viewer } = SysRef.clanBattleManager;
    const contested = neighbours.flatMap((city) => {
      const sort = stateOfNeighbour(city.info, viewer);
      // A neighbour without a state is left out. The states start at 1, so this test drops no real
      // one.
      return sort ? { city, sort, teams: StrTools.toStr(Text.TEAMS, [defenderOf(city).teams]) } : [];
    });
    // Own cities show the guild's points instead of a number of teams, the same figure in each
    // row.
    const held = myCities.map((city) => ({
      city,
      sort: city.info.left ? CityState.DEFENDING : CityState.HELD,
      teams: StrTools.toStr(Text.POINTS, [myClanRes]),
    }));
    // Contested cities in states 4, 1 and 3 come out as 1, 3, 4; the held ones follow in their own
    // order, whatever their state.
    view.listCity.array = [...contested.sort((a, b) => a.sort - b.sort), ...held];
    view.boxEmptyTip.visible = view.listCity.array.length === 0;
    view.listCityIcon.array = myTally();
    view.labClanName.text = MyClanData.ClanName;
    view.imgNoFlag.visible = !myCountry;
    showCountry(view.imgFlag, view.labFlagName, myCountry?.country);
  }
}
