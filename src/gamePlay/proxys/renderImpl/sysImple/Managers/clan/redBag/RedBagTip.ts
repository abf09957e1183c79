/*
 * Shows one packet with its shares, the largest first, and counts down to its end.
 * `ClanRedBagManager` opens it and calls `follow` after each change of its list, which either
 * draws the packet anew or closes the tip.
 */
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guildhongbao1UI } from '#ui/guildhongbao1UI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { CLAN_ATLAS } from '../clanWords.ts';
import { type Packet, packetRow } from './packetRules.ts';

/** Who has got how much out of a packet. */
export class RedBagTip extends TipsBase<guildhongbao1UI, Packet> {
  constructor() {
    super(guildhongbao1UI, { atlas: CLAN_ATLAS });
  }

  /** Others may take their shares while the player looks. Whoever leaves the guild has no packets any more. */
  follow(packets: readonly Packet[]): void {
    // Matched by id, since every update builds new packet objects; with no tip info yet, nothing
    // matches.
    const packet = packets.find(({ i64onlyid }) => i64onlyid === this._info?.i64onlyid);
    if (packet) this.renew(packet);
    else this.closeMe();
  }

  override renderInfo(): void {
    const { view } = this;
    const { redpackindex, delivername, deliveronlyid, deliversex, grabList, leftresnum, endtime } = this._info;
    // A kind that the table lacks is drawn with an empty text and zeros.
    const { desc = '', num = 0, resType = 0 } = packetRow(redpackindex) ?? {};
    view.labDesc.text = desc;
    // Shares left of all: with 10 shares and 3 taken it reads 7/10.
    view.labNum.text = `${num - grabList.length}/${num}`;
    view.labName.text = nameOf(delivername, deliveronlyid);
    view.imgIcon.resID = FeatureTool.getIcon(deliversex);
    FeatureTool.setCosPortBorder(view.imgBorder);
    // Sorts a copy, so the packet keeps its own order. The first is the best so far, and the top
    // one once nothing is left to beat it.
    view.listGrab.array = [...grabList]
      .sort((a, b) => b.amount - a.amount)
      .map((grab, i) => ({ ...grab, resType, isBest: i === 0, isTop: i === 0 && leftresnum === 0 }));
    TimerServer.countDown(endtime, this, view.labTime, this.closeMe, '[hh]小时[mm]分');
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }
}
