/*
 * Lets a player name a country, pick its capital and flag, and sends the order to found it. The
 * capital is the panel's own state: a tap on a city box sets it and redraws, and each draw checks
 * it against the cities that can still be chosen. Typing redraws too, which keeps the button's
 * look in step with the input. News from the server either redraws the panel or closes it,
 * depending on whether founding is still possible.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildPK22UI } from '#ui/guildPK22UI';
import { SysRef } from '../../../../SysRef.ts';
import { ClanCmd } from '../../ClanCmd.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBTools } from '../CBTools.ts';
import { CBOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import type { CBCityTpl } from '../tpl/CBCityTpl.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBClanConsultManager } from './CBClanConsultManager.ts';
import { COUNTRY_NAME_LENGTH, FLAGS } from './countryRules.ts';

const Text = { NO_NAME: 1824, NO_CITY: 1825 };

/** Where an officer founds the guild's country: its name, its capital and its flag. */
export class CBClanBuildPanel extends WarRoom<guildPK22UI> {
  private capital?: CBCityTpl;

  constructor() {
    super(guildPK22UI, { standsAlone: true, free: true });
  }

  /** The city may fall meanwhile, another officer be faster, the fighting begin, or he himself lose his post. */
  override initManager(): void {
    this.listen([ClanCmd.CLAN_UPDATED, ClanBattleCmd.RET_MAINUI, ClanBattleCmd.RET_CLAN_OPT], () => {
      if (SysRef.clanBattleManager.isBuild) this.redraw();
      else this.closeWithAbove('现在不能建国了');
    });
  }

  openPanel(): void {
    this.openMe();
  }

  override initPanel(): void {
    const { inputWords, listFlag, btnBuild } = this.view;
    inputWords.maxChars = COUNTRY_NAME_LENGTH;
    inputWords.on('input', this, this.redraw);
    // A flag's place in the list is its number, which is why found can send selectedIndex as
    // cityFlag.
    listFlag.array = Array.from({ length: FLAGS }, (_, flag) => ({ icon: CBTools.getFlagSkin(flag) }));
    listFlag.selectedIndex = 0;
    btnBuild.on('tap', this, this.found);
  }

  override preOpen(): void {
    // A choice from an earlier opening is forgotten.
    this.capital = undefined;
  }

  override draw(): void {
    const { view } = this;
    const cities = SysRef.clanBattleManager.canBuildArr.flatMap((id) => CBTools.getCityTplById(id) ?? []);
    // A chosen city that has left the list is dropped here, which also empties its rewards and
    // brings back the hint. The templates are compared as objects, so getCityTplById has to give
    // the same object for an id each time, or every redraw would lose the choice.
    const capital = cities.find((tpl) => tpl === this.capital);
    this.capital = capital;
    view.listCity.array = cities.map((tpl) => ({ tpl, isChosen: tpl.id === capital?.id }));
    view.listItem.array = capital?.counDailyRwd ?? [];
    view.labNoCity.visible = !capital;
    // A name of blanks alone counts as none. found makes the same test again and tells the player
    // what is missing.
    view.btnBuild.gray = !capital || !view.inputWords.text.trim();
  }

  clickIcon({ tpl }: { tpl: CBCityTpl }): void {
    this.capital = tpl;
    this.redraw();
  }

  private found(): void {
    const { view, capital } = this;
    const cityName = view.inputWords.text;
    if (!cityName.trim() || !capital) {
      // If both are missing, the name is asked for first.
      SendMsgTools.msgByID(cityName.trim() ? Text.NO_CITY : Text.NO_NAME);
      return;
    }
    const countryinfo = {
      cityId: capital.id,
      cityFlag: view.listFlag.selectedIndex,
      clanId: MyClanData.CalnId,
      cityName,
    };
    SysRef.clanBattleManager.order(CBOptType.ET_BUILD, { countryinfo });
    // which closes this, and asks how the guild stands now
    CBClanConsultManager.getMe().leadHere();
  }
}
