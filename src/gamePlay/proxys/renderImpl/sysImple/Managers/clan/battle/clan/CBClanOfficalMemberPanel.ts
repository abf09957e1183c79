/*
 * Lists the guild's members except the player himself, each with the title he holds, if any. It
 * keeps no data of its own: members and grants are both read from `CBClanTitlePanel` at each
 * drawing, so an answer about either one calls for a redraw.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { guildPK19UI } from '#ui/guildPK19UI';
import { ClanCmd } from '../../ClanCmd.ts';
import { ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBClanTitlePanel } from './CBClanTitlePanel.ts';
import { seatOf } from './titleRules.ts';

/** The members to whom the leader could give a title, the strongest first. */
export class CBClanOfficalMemberPanel extends WarRoom<guildPK19UI> {
  constructor() {
    super(guildPK19UI, { free: true, ages: true });
  }

  override initManager(): void {
    this.listen([ClanBattleCmd.RET_CLAN_DETAIL, ClanCmd.RET_CLAN_ALL_MASS], this.redraw);
  }

  override draw(): void {
    const { members, granted } = CBClanTitlePanel.getMe();
    // `filter` makes a new array, so the sort doesn't disturb the `members` shared with the title
    // page.
    this.view.listOffical.array = members
      .filter(({ onlyId }) => onlyId !== LoginInfo.loginOnlyID)
      .sort((a, b) => Number(b.fightscore) - Number(a.fightscore))
      .map((member) => ({ member, title: seatOf(granted, member.onlyId) }));
  }

  override afterOpen(): void {
    this.view.listOffical.scrollTo(0);
  }
}
