import { UIStage } from '#game/kyr/render/UIStage';
import { talk1UI } from '#ui/talk1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { type ChatLine, ChatType } from './ChatCmd.ts';
import { partnerIdOf } from './ChatLog.ts';

const SHOWN = 10;
/** More are kept than shown, to fill the gaps that a ban leaves. */
const SAVED = 100;

const isWelcome = ({ dwSrcOnlyId = 0 }: ChatLine) => !SysRef.chatManager.isBlocked(dwSrcOnlyId);

/** The strip on the main screen with the latest of what players say. A tap on it opens the chat, and on a whisper that talk. */
export class ChatBriefBox extends ManagerBase<talk1UI> {
  private saved: readonly ChatLine[] = [];

  constructor() {
    super(talk1UI, { atlas: 'talk.json', fixUI: true, layer: 'myMain' });
  }

  override initManager(): void {
    UIStage.getInstance().hideBehindFullScreens(this);
  }

  checkShowBrief(line: ChatLine): void {
    if (line.btChatType === ChatType.SYSTEM || !isWelcome(line)) return;
    // what was said earlier is told channel by channel
    const { dwSendTime = 0 } = line;
    const isNewer = (one: ChatLine) => dwSendTime > 0 && (one.dwSendTime ?? 0) > dwSendTime;
    const place = this.saved.findLastIndex((one) => !isNewer(one)) + 1;
    this.keep(this.saved.toSpliced(place, 0, line).slice(-SAVED));
  }

  updateBlocked(): void {
    this.keep(this.saved.filter(isWelcome));
  }

  clearMsg(): void {
    this.keep([]);
  }

  private keep(lines: readonly ChatLine[]): void {
    this.saved = lines;
    this.redraw();
  }

  override initPanel(): void {
    RDBinder.bindRD(this.view.imgTipChat, RDType.CHAT);
  }

  override mouse_click(): void {
    const newest = this.saved.at(-1);
    // who taps a whisper wants to answer it
    if (newest?.btChatType === ChatType.PRIVATE) SysRef.chatManager.open4PM(partnerIdOf(newest));
    else SysRef.openMe('chatManager');
  }

  override draw(): void {
    const { listMsg } = this.view;
    listMsg.array = this.saved.slice(-SHOWN);
    listMsg.scrollBar.value = listMsg.scrollBar.max;
  }
}
