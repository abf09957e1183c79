import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { stChatNotice } from '#game/kyr/netconnection/command';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { img } from '#game/kyr/render/sysTools/richText';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ManagerBase } from '../ManagerBase.ts';
import { ChatCmd, type ChatLine, ChatType, MsgPos } from './ChatCmd.ts';
import { ChatItem } from './ChatItem.ts';
import { hasStyle } from './chatRules.ts';
import { Marquee } from './Marquee.ts';
import { NoticeDef } from './NoticeDef.ts';
import { NoticePlace, NoticeTpl } from './tpl/NoticeTpl.ts';

/** These announce a VIP level, and only one that is worth it. */
const VIP_NEWS = { ids: [0, 11], from: 6 };
/** A line of the chat that asks for the banner goes before all announcements. */
const URGENT = -1;

/** What the server announces: it goes into the system channel, through the banner, or both. */
export class NoticeManager extends ManagerBase {
  private marquee?: Marquee;

  override initManager(): void {
    this.listen(ChatCmd.MSG_NOTICE, this.takeNotice);
    this.listen(ChatCmd.MSG_CHAT_INFO, this.takeLine);
  }

  private takeNotice(notice: stChatNotice): void {
    const { nID, nParam } = notice;
    const row = NoticeTpl.peek(nID);
    if (!row) {
      AlertBox.show('提示', `公告表没查到对应公告，公告id:${nID}`);
      return;
    }
    if (VIP_NEWS.ids.includes(nID) && (nParam[0] ?? 0) < VIP_NEWS.from) return;
    const html = NoticeDef.getFmtedMsg(notice);
    if (row.type === NoticePlace.BOTH || row.type === NoticePlace.CHAT) {
      const szChatMsg = `${img(getFullResUrl('uiACBase', 'img_sys.png'), { margin: 3 })}&nbsp;${html}`;
      this.sendCall(ChatCmd.ADD_NOTICE_CHAT, { notice: { btChatType: ChatType.SYSTEM, szChatMsg, isNotice: true } });
    }
    if (row.type === NoticePlace.BOTH || row.type === NoticePlace.BANNER) this.showMarqueeBannerSys(html, row.sort);
  }

  private takeLine(line: ChatLine): void {
    if (!hasStyle(line, MsgPos.NOTICE)) return;
    this.showMarqueeBannerSys(ChatItem.getFmtedMsg(line, HTMLColor.NORMAL_WHITE), URGENT, line.szChatMsg);
  }

  /** Lets a rich text run through the banner: by `sort`, the lowest first, and then in the order of coming. */
  showMarqueeBannerSys(html: string, sort = URGENT, words = ''): void {
    this.marquee ??= new Marquee();
    this.marquee.add({ html, sort, words });
  }
}
