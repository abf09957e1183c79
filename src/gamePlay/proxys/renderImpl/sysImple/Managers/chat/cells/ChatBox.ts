import { ChatBoxUI } from '#ui/cells/ChatBoxUI';
import type { ChatLine } from '../ChatCmd.ts';
import { isSystemLine } from '../chatRules.ts';

/** A row of a chat, as high as what is said in it. */
export class ChatBox extends ChatBoxUI<ChatLine> {
  measure(line: ChatLine): number {
    return this.partFor(line).measure(line);
  }

  protected override showData(line: ChatLine): void {
    const part = this.partFor(line);
    for (const one of [this.boxSys, this.boxChat]) one.visible = one === part;
    part.dataSource = line;
    this.height = part.height;
  }

  private partFor(line: ChatLine) {
    return isSystemLine(line) ? this.boxSys : this.boxChat;
  }
}
