/*
 * A row of the application list: it shows one applicant and passes the officer's yes or no on to
 * ClanApplyListPanel, which does the sending.
 */
import type { stInviteMsg } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClanApplyBoxUI } from '#ui/cells/ClanApplyBoxUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { MyClanData } from '../MyClanData.ts';
import { ClanApplyListPanel } from './ClanApplyListPanel.ts';

const POWER_TEXT = 971;

export class ClanApplyBox extends ClanApplyBoxUI<stInviteMsg> {
  override onAwake(): void {
    // The id is read at the tap, not when the handler is bound, so a row that has since been given
    // other data answers for the applicant it shows now.
    this.btnYes.on('tap', this, () => ClanApplyListPanel.getMe().answer(this.dataSource!.onlyid, true));
    this.btnNo.on('tap', this, () => ClanApplyListPanel.getMe().answer(this.dataSource!.onlyid, false));
  }

  protected override showData({ level, szInviteName, scoreVal, headId }: stInviteMsg): void {
    this.labLev.text = level;
    this.labName.text = szInviteName;
    this.labCP.text = `${StrTools.toStr(POWER_TEXT)}：${scoreVal}`;
    this.imgIcon.resID = FeatureTool.getIcon(headId);
    FeatureTool.setCosPortBorder(this.imgBorder);
    this.btnYes.gray = MyClanData.nowNum >= MyClanData.maxNum;
  }
}
