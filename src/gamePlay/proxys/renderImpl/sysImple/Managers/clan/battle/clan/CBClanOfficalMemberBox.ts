/*
 * Draws one candidate for a title and opens the page of appointment for him. Whether `title` is
 * set decides between the two looks: the title's picture, or the button.
 */
import type { simpleClanMember } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CBClanOfficalMemberBoxUI } from '#ui/cells/CBClanOfficalMemberBoxUI';
import { ageOf } from '../../clanWords.ts';
import { CBTools } from '../CBTools.ts';
import type { CBTitleTpl } from '../tpl/CBTitleTpl.ts';
import { CBClanOfficalPanel } from './CBClanOfficalPanel.ts';
import { showMember } from './showMember.ts';

const ONLINE_TEXT = 419;

interface Candidate {
  member: simpleClanMember;
  title?: CBTitleTpl;
}

/** A member, with his title or the button that gives him one. */
export class CBClanOfficalMemberBox extends CBClanOfficalMemberBoxUI<Candidate> {
  override onAwake(): void {
    // The data is read at the tap and not here, so the button acts for whichever member the cell
    // shows by then.
    this.btnOper.on('tap', this, () => CBClanOfficalPanel.getMe().openPanel(this.dataSource!));
  }

  protected override showData({ member, title }: Candidate): void {
    showMember(member, this.head, this.border, this.labName);
    this.boxCP.cp = Number(member.fightscore);
    this.time.text = `（${member.online ? StrTools.toStr(ONLINE_TEXT) : ageOf(member.offline)}）`;
    this.btnOper.visible = !title;
    this.titleBg.visible = this.title.visible = title !== undefined;
    // Without a title the old picture may stay, because it has just been hidden.
    if (title) this.title.skin = CBTools.getSkin(title.icon);
  }
}
