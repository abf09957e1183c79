import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { SysMsgItemUI } from '#ui/cells/SysMsgItemUI';
import type { ChatLine } from '../ChatCmd.ts';
import { ChatItem } from '../ChatItem.ts';

/** What the game itself has to say, between the players. */
export class SysMsgItem extends SysMsgItemUI<ChatLine> {
  override onAwake(): void {
    this.htmlMsg.on('link', this, ChatItem.linkClick);
  }

  /** Lays the text out, and gives the height that the line needs. */
  measure(line: ChatLine): number {
    const { htmlMsg } = this;
    htmlMsg.html = ChatItem.getFmtedMsg(line, HTMLColor.NORMAL_WHITE, htmlMsg.fontSize);
    return htmlMsg.textHeight + 2 * htmlMsg.y;
  }

  protected override showData(line: ChatLine): void {
    this.height = this.measure(line);
  }
}
