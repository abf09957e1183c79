/*
 * Joins a list of chat lines and an input box to one channel of the chat manager. Lines are read
 * from the manager's log each time, so this keeps no copy of its own. The owner calls begin on
 * opening and show when a line arrives; sending goes through the ChatSender, which also hears of
 * kept lines, results and a lost connection.
 */
import type { List, Sprite, TextInput } from '#engine';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ChatCmd } from '../chat/ChatCmd.ts';
import { ChatSender } from '../chat/ChatSender.ts';
import { LineList } from '../chat/LineList.ts';
import type { ManagerBase } from '../ManagerBase.ts';

/** New lines push the oldest out once there are so many. */
const MAX_LINES = 30;

interface Controls {
  pMsg: List;
  labQuiet: Sprite;
  inputWords: TextInput;
  btnSend: Sprite;
}

/** A channel of the chat within a live feed. Its lines are those that the chat keeps. */
export class FeedChat {
  private readonly list: LineList;
  private readonly sender: ChatSender;
  private most = MAX_LINES;

  constructor(
    feed: ManagerBase,
    private readonly view: Controls,
    private readonly channel: number,
  ) {
    this.list = new LineList(view.pMsg);
    this.sender = new ChatSender(SysRef.chatManager, view.inputWords);
    this.sender.keepWithin(channel);
    view.inputWords.on('enter', this, this.checkSend);
    view.btnSend.on('tap', this, this.checkSend);
    feed.onResult(ChatCmd.MSG_CHAT_INFO, 'any', () => this.sender.refused());
    feed.listen(ChatCmd.LINE_KEPT, (line) => this.sender.heard(line));
    feed.listen(Session.OFF_LINE, () => this.sender.giveUp());
  }

  /** With all that is kept. */
  begin(): void {
    // With 45 lines kept on opening, 45 stay in view and the next one pushes the oldest out; with
    // 12 kept, the limit is 30.
    this.most = Math.max(MAX_LINES, SysRef.chatManager.log.lines(this.channel).length);
    this.show();
    this.list.toNewest();
  }

  show(): void {
    const { log } = SysRef.chatManager;
    const lines = log.lines(this.channel).slice(-this.most);
    this.list.show(lines, false);
    this.view.labQuiet.visible = !lines.length;
    log.markRead(this.channel);
  }

  private checkSend(): void {
    // The input keeps its focus when the sender did not accept the words.
    if (this.sender.checkSendMsg(this.channel)) this.view.inputWords.blur();
  }
}
