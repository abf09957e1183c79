/*
 * Shows the guild's supplies and daily upkeep, the cities that cause it, and the texts of the
 * states that can follow. The guild's detail comes from the opener at first and is replaced by
 * each later answer of the server.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guildPK20UI } from '#ui/guildPK20UI';
import { statusOf } from '../city/buffs.ts';
import { ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { type GuildDetail, myTally, showUpkeep } from './guildMeans.ts';
import { upkeepStates } from './upkeepRules.ts';

/** What the guild's upkeep is made of, and what comes of paying it or not. */
export class CBClanMaintainPanel extends WarRoom<guildPK20UI> {
  private detail: GuildDetail | null = null;

  constructor() {
    super(guildPK20UI, { free: true });
  }

  openPanel(detail: GuildDetail | null): void {
    this.detail = detail;
    this.openMe();
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_CLAN_DETAIL, (detail) => {
      this.detail = detail;
      this.redraw();
    });
  }

  override initPanel(): void {
    // Filled once, as these texts come from the templates and don't depend on the guild's detail.
    this.view.listDesc.array = upkeepStates().map(({ buffId }) => ({
      desc: { html: StrTools.formatHTML(statusOf({ buffId })?.desc ?? '') },
    }));
  }

  override draw(): void {
    // Without a detail the supplies are left as they are, but the tally can still be drawn.
    if (this.detail) showUpkeep(this.view, this.detail);
    this.view.listCityIcon.array = myTally(true);
  }
}
