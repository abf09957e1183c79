/*
 * Draws a row of the report as the head of a round or as a marker with wrapped text. Both ways
 * must set `height`, because CombatFieldReport fills a spare cell with a row and reads its height
 * to lay out the list.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { FieldReportBoxUI } from '#ui/cells/FieldReportBoxUI';
import { Side } from '../../combat/CombatConst.ts';
import type { LineRow, LogRow } from '../logRows.ts';

const INK = '#734425';
const INDENT = 28;
const AFTER_MARKER = 18;

/** The head of a round, or a line that is as high as its text. */
export class FieldReportBox extends FieldReportBoxUI<LogRow> {
  protected override showData(row: LogRow): void {
    const isRound = Boolean(row.isRound);
    this.boxRound.visible = isRound;
    this.imgSide.visible = this.htmlInfo.visible = !isRound;
    if (!row.isRound) {
      this.showLine(row);
      return;
    }
    this.labRound.text = row.info.round;
    this.labRemaining.text = row.info.liveNum;
    this.height = this.boxRound.height;
  }

  private showLine({ subType, info }: LineRow): void {
    const { imgSide, htmlInfo } = this;
    imgSide.skin = getFullResUrl('uiAtlasClip', 'zhanbao', info.side === Side.RIGHT ? 'img_you.png' : 'img_zuo.png');
    imgSide.x = subType ? INDENT : 0;
    // An indented line has its marker at 28 and its text at 46. The width shrinks by as much and
    // is set before the text, whose height depends on where it wraps.
    htmlInfo.x = imgSide.x + AFTER_MARKER;
    htmlInfo.width = this.width - htmlInfo.x;
    htmlInfo.html = StrTools.formatHTML(info.str, INK);
    this.height = Math.max(htmlInfo.height, imgSide.height);
  }
}
