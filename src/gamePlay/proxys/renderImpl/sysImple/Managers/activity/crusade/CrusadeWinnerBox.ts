/*
 * Fills a box with a player's head, frame and name, and with a line of rich text that tells his
 * deed and what it brought him. A tap on the frame requests that player's details.
 */
import type { pbCretSimpleInfo, stBaseItemInfo } from '#game/kyr/netconnection/command';
import { cStr } from '#game/kyr/render/sysTools/richText';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { CrusadeWinnerBoxUI } from '#ui/cells/CrusadeWinnerBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../../rank/RankEntry.ts';

const PLAIN = '#bebebe';

interface Winner {
  who: pbCretSimpleInfo | null;
  deed: string;
  prize: readonly stBaseItemInfo[];
}

function inWords({ itemid, itemcount }: stBaseItemInfo): string {
  const row = ItemTpl.get(itemid);
  return row ? cStr(`${row.name}×${itemcount}`, QualityType.getColor(row.quality)) : '';
}

/** Somebody who got something when a boss fell. */
export class CrusadeWinnerBox extends CrusadeWinnerBoxUI<Winner> {
  override onAwake(): void {
    // The data are read at the tap, so a box that has been given another winner asks for the one
    // it shows now.
    this.border.on('tap', this, () => SysRef.othersManager.reqTargetInfo(this.dataSource!.who!.onlyId));
  }

  protected override showData({ who, deed, prize }: Winner): void {
    // Without a winner the box is hidden and its former contents stay as they were.
    this.visible = who !== null;
    if (!who) return;
    this.head.resID = FeatureTool.getIcon(who.headId);
    FeatureTool.setCosPortBorder(this.border, who.headFrameId);
    this.labName.text = nameOf(who.szName, who.onlyId);
    // The lead-in and the separators share one colour, while a prize has that of its quality.
    this.desc.html = cStr(`${deed}获得奖励：`, PLAIN) + prize.map(inWords).join(cStr('、', PLAIN));
  }
}
