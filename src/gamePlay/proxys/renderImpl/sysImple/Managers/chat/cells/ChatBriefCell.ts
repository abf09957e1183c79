import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { cStr, playerText } from '#game/kyr/render/sysTools/richText';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ChatBriefCellUI } from '#ui/cells/ChatBriefCellUI';
import { SysRef } from '../../../SysRef.ts';
import type { ChatLine } from '../ChatCmd.ts';
import { ChatItem } from '../ChatItem.ts';
import { EmojiOverlay, withEmojiOf } from './EmojiOverlay.ts';

/** All emoji are as small here as the strip is low. */
const SMALL_EMOJI = 30;

/** A line of the strip on the main screen. What is too long for it is cut off. */
export class ChatBriefCell extends ChatBriefCellUI<ChatLine> {
  private emoji?: EmojiOverlay;

  override onAwake(): void {
    this.boxMsg.clip = { x: 0, y: 0, width: this.boxMsg.width, height: this.boxMsg.height };
  }

  protected override showData(line: ChatLine): void {
    const { labMsg } = this;
    const { btChatType, szName = '', szChatMsg } = line;
    const sign = SysRef.chatManager.getCfg(btChatType)?.typeRes;
    this.imgType.skin = sign ? getFullResUrl('uiAtlasClip', 'talk', sign) : '';
    const who = szName && cStr(`${playerText(szName)}：`, HTMLColor.NORMAL_WHITE);
    const html = who + ChatItem.getFmtedMsg(line, HTMLColor.NORMAL_LIGHT_WHITE, labMsg.fontSize, true);
    labMsg.html = withEmojiOf(SMALL_EMOJI, html);
    labMsg.y = (this.height - labMsg.textHeight) / 2;
    this.emoji ??= new EmojiOverlay(labMsg);
    this.emoji.show(szName + szChatMsg);
  }
}
