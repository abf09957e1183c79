/*
 * Lets the leader pick a title for one member and orders the appointment. The choice is held only
 * as the selected index of the list, which `chosen` turns back into a title. After a successful
 * order this page and the list of members close, and the fresh detail asked for along with the
 * order brings the new grants.
 */
import type { simpleClanMember } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildPK17UI } from '#ui/guildPK17UI';
import { SysRef } from '../../../../SysRef.ts';
import { CBTools } from '../CBTools.ts';
import { CBOptType, ClanBattleCmd, WarCode } from '../cmd/ClanBattleCmd.ts';
import type { CBTitleTpl } from '../tpl/CBTitleTpl.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBClanOfficalMemberPanel } from './CBClanOfficalMemberPanel.ts';
import { CBClanTitlePanel } from './CBClanTitlePanel.ts';
import { showMember } from './showMember.ts';
import { freeSeats, isGranted } from './titleRules.ts';

const Text = { NO_SEAT: 1847, NONE_CHOSEN: 1848 };

/**
 * `draw` fills the list from this and `chosen` looks up the index in it, so both must use the same
 * filter and order.
 */
const offers = () => CBClanTitlePanel.getMe().titles.filter(isGranted);

/** Where the leader gives a member a title. */
export class CBClanOfficalPanel extends WarRoom<guildPK17UI> {
  private member?: simpleClanMember;

  constructor() {
    super(guildPK17UI, { free: true });
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_CLAN_DETAIL, this.redraw);
    this.onResult(ClanBattleCmd.REQ_CLAN_WAN_OPT, WarCode.DONE, () => {
      // All orders of the war share this one request, so a success may belong to an order given on
      // another page.
      if (!this.isOpen || !this.wasAskedHere) return;
      // the titles stay open for the next one, and show who has this
      for (const panel of [this, CBClanOfficalMemberPanel.getMe()]) panel.closeMe();
    });
  }

  openPanel({ member }: { member: simpleClanMember }): void {
    this.member = member;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnOffical.on('tap', this, this.appoint);
    this.view.listTitle.selectHandler = () => this.showChoice();
  }

  private get chosen(): CBTitleTpl | undefined {
    // With nothing selected the index is -1, which gives `undefined`.
    return offers()[this.view.listTitle.selectedIndex];
  }

  private showChoice(): void {
    const { chosen } = this;
    // Gray is only a look here: the button still hears taps, and `appoint` then says what is
    // wrong.
    this.view.btnOffical.gray = !chosen || !freeSeats(CBClanTitlePanel.getMe().granted, chosen);
  }

  override draw(): void {
    const { view, member } = this;
    if (!member) return;
    const { granted } = CBClanTitlePanel.getMe();
    showMember(member, view.imgHead, view.imgBorder, view.labName);
    view.boxCP.cp = Number(member.fightscore);
    view.listTitle.array = offers().map((tpl) => ({ title: CBTools.getSkin(tpl.icon), num: freeSeats(granted, tpl) }));
    // The selection may outlast a redraw while its last seat has gone, so the button is judged
    // anew.
    this.showChoice();
  }

  override afterClose(): void {
    // The next member must not begin with the title chosen for the last one.
    this.view.listTitle.selectedIndex = -1;
  }

  private appoint(): void {
    const titles = CBClanTitlePanel.getMe();
    const title = this.chosen;
    // The choice is tested first because `freeSeats` needs a title. One of 3 seats with 3 holders
    // has 0 free and is refused.
    if (!title || !this.member) SendMsgTools.msgByID(Text.NONE_CHOSEN);
    else if (!freeSeats(titles.granted, title)) SendMsgTools.msgByID(Text.NO_SEAT);
    else {
      SysRef.clanBattleManager.order(CBOptType.ET_FENGHAO, { parm1: title.titleType, parm2: this.member.onlyId });
      // Asked after the order, so that the answer can already contain the new grant.
      SysRef.clanBattleManager.ask(CBOptType.ET_DETAIL);
    }
  }
}
