/*
 * Frames four pages under one row of tabs and opens on the tab it was asked for. The pages join
 * the frame once, in initPanel, and afterOpen then selects one of them. Each redraw checks whether
 * the page of titles may still be shown.
 */
import { guildPKzhuUI } from '#ui/guildPKzhuUI';
import { SysRef } from '../../../../SysRef.ts';
import { ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBClanCityDetailPanel } from './CBClanCityDetailPanel.ts';
import { CBClanDetailPanel } from './CBClanDetailPanel.ts';
import { CBClanTeamDetailPanel } from './CBClanTeamDetailPanel.ts';
import { CBClanTitlePanel } from './CBClanTitlePanel.ts';

/**
 * These are places in the row of pages that initPanel builds, so both must change together. Place
 * 1 is the page of cities, which has no name here.
 */
export const AffairsTab = { GUILD: 0, TEAMS: 2, TITLES: 3 };

/** The frame of the guild's affairs in the war: how it stands, its cities, its teams and its titles. */
export class CBClanConsultManager extends WarRoom<guildPKzhuUI> {
  /** The tab. */
  declare protected errand?: number;

  constructor() {
    super(guildPKzhuUI);
  }

  override initManager(): void {
    this.listen([ClanBattleCmd.RET_MAINUI, ClanBattleCmd.RET_CLAN_OPT], this.redraw);
  }

  get UI(): guildPKzhuUI {
    return this.view;
  }

  openPanel(tabIndex = AffairsTab.GUILD): boolean {
    return this.comeFor(tabIndex);
  }

  override initPanel(): void {
    const pages = [
      CBClanDetailPanel.getMe(),
      CBClanCityDetailPanel.getMe(),
      CBClanTeamDetailPanel.getMe(),
      CBClanTitlePanel.getMe(),
    ];
    for (const [index, page] of pages.entries()) page.joinFrame(this, 'tabClanConsult', index);
  }

  override draw(): void {
    const { btnTitle, tabClanConsult } = this.view;
    // Titles need a country; without one the button is hidden, and a player who is on that tab is
    // moved to the first.
    btnTitle.visible = Boolean(SysRef.clanBattleManager.myCountry);
    // the titles fall with the country
    if (!btnTitle.visible && tabClanConsult.selectedIndex === AffairsTab.TITLES)
      tabClanConsult.selectedIndex = AffairsTab.GUILD;
  }

  override afterOpen(): void {
    // Going through -1 makes the next line a real change even if the wanted tab was the last one
    // selected; otherwise the selection would stay as it was.
    this.view.tabClanConsult.selectedIndex = -1;
    this.view.tabClanConsult.selectedIndex = this.errand ?? AffairsTab.GUILD;
  }

  override afterClose(): void {
    SysRef.clanBattleManager.clearState();
  }
}
