import type { Label, Touch } from '#engine';
import { ChatPMCellUI } from '#ui/cells/ChatPMCellUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import type { Partner } from '../ChatLog.ts';
import { shortName } from '../chatRules.ts';

/** Somebody whom the player talks to in private. */
export class ChatPMCell extends ChatPMCellUI<Partner> {
  override onAwake(): void {
    this.imgClose.on('tap', this, (touch: Touch) => {
      // or the list would select whoever moves up into this place
      touch.stop();
      SysRef.chatManager.checkDelPMTarget(this.dataSource!.dwOnlyId);
    });
  }

  protected override showData(partner: Partner): void {
    const { dwOnlyId, szName, headId, headframeid, unread } = partner;
    // his last line may be weeks old
    const { dwLevel } = SysRef.friendManager.friend.find((one) => one.dwOnlyId === dwOnlyId) ?? partner;
    const head = SysRef.chatManager.getHead(partner) || headId;
    this.imgPort.resID = head === undefined ? '' : FeatureTool.getIcon(head);
    FeatureTool.setCosPortBorder(this.imgBorder, headframeid);
    this.labName.text = shortName(szName);
    this.labLev.text = dwLevel ? String(dwLevel) : '';
    this.tip.visible = unread > 0;
    this.tip.getChild<Label>('labCnt')!.text = String(unread);
  }
}
