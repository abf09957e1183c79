/*
 * Fills the row of a red packet and passes taps on to the manager's grab. With a share to be had,
 * the packet shows as sealed. If canGet holds but no share is left, the mask turns grey and the
 * label for an empty packet appears. Without canGet the state picture is shown, with a bar of how
 * many shares are taken.
 */
import type { Touch } from '#engine';
import { ClanRBBoxUI } from '#ui/cells/ClanRBBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { clanPicture } from '../clanWords.ts';
import { MyClanData } from '../MyClanData.ts';
import { hasShare, type Packet, packetRow } from './packetRules.ts';

/** A packet that lies in the guild. A tap grabs a share, or shows who has got what. */
export class ClanRBBox extends ClanRBBoxUI<Packet> {
  override onAwake(): void {
    this.on('tap', this, (touch: Touch) => {
      touch.stop();
      SysRef.clanRedBagManager.grab(this.dataSource!);
    });
  }

  protected override showData(packet: Packet): void {
    const { delivername, deliveronlyid, deliversex, redpackindex, canGet, grabList } = packet;
    // A packet without a row in the table is still drawn: no text, no picture, and a num of 0,
    // which hides the bar.
    const { desc = '', namepic, num = 0 } = packetRow(redpackindex) ?? {};
    this.labSender.text = `${nameOf(delivername, deliveronlyid)}\n[${MyClanData.getJobByOnlyid(deliveronlyid)}]`;
    this.labDesc.text = desc;
    this.imgName.skin = namepic ? clanPicture(namepic) : '';
    this.imgIcon.resID = FeatureTool.getIcon(deliversex);
    this.boxSealed.visible = hasShare(packet);
    this.imgMask.visible = !hasShare(packet);
    this.imgMask.gray = canGet;
    this.imggetState.visible = !canGet;
    this.labGone.visible = canGet && !hasShare(packet);
    this.getBarVal.visible = this.getVal.visible = !canGet && num > 0;
    // A num of 0 is passed on as it is instead of dividing by it; 3 grabs out of 10 give 0.3.
    this.getBarVal.value = num && grabList.length / num;
    this.getVal.text = `${grabList.length}/${num}`;
  }
}
