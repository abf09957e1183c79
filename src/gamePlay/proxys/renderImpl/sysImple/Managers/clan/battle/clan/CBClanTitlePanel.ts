/*
 * Joins three sources into the list of titles: the templates for the capital's type, the grants in
 * the guild's detail, and the members' data. Only the members are stored here; titles and grants
 * are derived from `CBClanDetailPanel` at each reading. The pages for appointing read all three
 * from here, so they agree with this one.
 */
import type { Touch } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { simpleClanMember } from '#game/kyr/netconnection/command';
import { guildPK4UI } from '#ui/guildPK4UI';
import { SysRef } from '../../../../SysRef.ts';
import { ClanCmd } from '../../ClanCmd.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBTools } from '../CBTools.ts';
import { CBOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import type { CBTitleTpl } from '../tpl/CBTitleTpl.ts';
import { WarPage } from '../WarPage.ts';
import { CBClanDetailPanel } from './CBClanDetailPanel.ts';
import { CBClanOfficalMemberPanel } from './CBClanOfficalMemberPanel.ts';
import { holdersOf, titlesOf } from './titleRules.ts';

/** The titles of the guild's country, with what they bring and who holds them. */
export class CBClanTitlePanel extends WarPage<guildPK4UI> {
  members: readonly simpleClanMember[] = [];

  constructor() {
    super(guildPK4UI);
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_CLAN_ALL_MASS, ({ msg }) => {
      this.members = msg;
      this.redraw();
    });
    this.listen(ClanBattleCmd.RET_CLAN_DETAIL, this.redraw);
    // somebody has been given a title, or has left
    this.listen(
      ClanBattleCmd.RET_ALL_COUNTRY_TITLES,
      () => this.isOpen && SysRef.clanBattleManager.ask(CBOptType.ET_DETAIL),
    );
  }

  /** None without a country. */
  get titles(): CBTitleTpl[] {
    const country = CBClanDetailPanel.getMe().getClanInfo()?.country;
    // The type of the capital city decides which titles there are. Without a `clanId` the city
    // isn't even looked up.
    return country?.clanId ? titlesOf(CBTools.getCityTplById(country.cityId)?.type) : [];
  }

  get granted() {
    // Without a detail this is an empty list, so the rules for seats and holders need no test of
    // their own.
    return CBClanDetailPanel.getMe().getClanInfo()?.fenghao ?? [];
  }

  override askServer(): void {
    this.sendRpcNotice(ClanCmd.REQ_CLAN_ALL_MASS);
  }

  override draw(): void {
    const memberOf = new Map(this.members.map((member) => [member.onlyId, member]));
    // Grants carry only ids. A holder who isn't among the members, as before their list has come,
    // is left out and the next one moves up.
    this.view.listTitle.array = this.titles.map((tpl) => ({
      tpl,
      holders: holdersOf(this.granted, tpl).flatMap((id) => memberOf.get(id) ?? []),
    }));
  }

  /** Only the leader fills an empty seat. */
  override mouse_click({ target }: Touch): void {
    // Taps are told apart by the target's name, so renaming that part in the cell's layout would
    // silence them.
    if (target?.name === 'add' && MyClanData.isMasterByOnlyid(LoginInfo.loginOnlyID))
      CBClanOfficalMemberPanel.getMe().openMe();
  }
}
