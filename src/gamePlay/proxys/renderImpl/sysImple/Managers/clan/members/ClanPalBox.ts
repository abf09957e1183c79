/*
 * Fills the row of a guild member and handles the taps on it. The button opens the menu of
 * ClanMemberPanel beside this row; a tap elsewhere asks for the member's details, except on the
 * player's own row.
 */
import type { Touch } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { simpleClanMember } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClanPalBoxUI } from '#ui/cells/ClanPalBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { ClanJobType } from '../ClanJobType.ts';
import { ageOf, GREY } from '../clanWords.ts';
import { MyClanData } from '../MyClanData.ts';
import { ClanMemberPanel } from './ClanMemberPanel.ts';

const Text = { ONLINE: 419, TOTAL: 974, TODAY: 975, POST: 976, ACTIVITY: 977 };
const Colour = { ONLINE: '#bed580', AWAY: '#8a8a8a' };

/**
 * The caption is the id of a text, joined to the value by a full-width colon.
 */
const line = (caption: number, value: Id) => `${StrTools.toStr(caption)}：${value}`;

/** A member of the guild. */
export class ClanPalBox extends ClanPalBoxUI<simpleClanMember> {
  override onAwake(): void {
    this.on('tap', this, (touch: Touch) => {
      // Were it to go on to the panel, its mouse_click would take it for a tap beside the menu and
      // hide what showOpt has just opened.
      touch.stop();
      const member = this.dataSource!;
      if (touch.target === this.btnOper) ClanMemberPanel.getMe().showOpt(this, member);
      else if (member.onlyId !== LoginInfo.loginOnlyID) SysRef.othersManager.reqTargetInfo(member.onlyId);
    });
  }

  protected override showData(member: simpleClanMember): void {
    const { onlyId, online, power } = member;
    const isMe = onlyId === LoginInfo.loginOnlyID;
    this.imgOwn.visible = isMe;
    this.imgIcon.resID = FeatureTool.getIcon(member.headId);
    FeatureTool.setCosPortBorder(this.imgBorder, member.headframeId);
    this.labLev.text = member.cretlevel;
    this.labName.text = nameOf(member.cretName, onlyId);
    this.labState.text = `（${online ? StrTools.toStr(Text.ONLINE) : ageOf(member.offline)}）`;
    this.labState.color = online ? Colour.ONLINE : Colour.AWAY;
    this.labContr.text = line(Text.TOTAL, member.conValTotal);
    this.labCurContr.text = line(Text.TODAY, member.conValue);
    this.job.text = line(Text.POST, ClanJobType.getJobName(power));
    // Post 0 has no job colour looked up and is shown in grey.
    this.job.color = power ? ClanJobType.getJobColor(power) : GREY;
    this.labActiveLev.text = line(Text.ACTIVITY, member.actLev);
    // The post must be strictly higher, so two vices cannot open the menu on each other.
    // ClanMemberPanel keeps to the same rule when it hides the menu in draw.
    this.btnOper.visible = !isMe && MyClanData.ClanPower > power;
  }
}
