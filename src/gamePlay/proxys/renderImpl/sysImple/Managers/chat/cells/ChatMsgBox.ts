import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SexType } from '#gamePlay/proxys/logicImpl/SexType';
import { ChatMsgBoxUI } from '#ui/cells/ChatMsgBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { BubbleTpl } from '../../feature/BubbleTpl.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import type { ChatLine } from '../ChatCmd.ts';
import { ChatItem } from '../ChatItem.ts';
import { isMe } from '../ChatLog.ts';
import { EmojiOverlay } from './EmojiOverlay.ts';

/** From the speaker's edge to the head, to the name, and to the tip of the bubble's tail. */
const FROM_EDGE = { head: 8, name: 122, bubble: 108 };
/** Between a bubble's edges and its text. */
const PADDING = { tail: 34, back: 22, above: 16 };
const MIN_SIZE = 70;
/** Where a bubble's six ornaments sit, clockwise from its upper left corner, as shares of its size. */
const CORNERS = [
  [0, 0],
  [0.5, 0],
  [1, 0],
  [1, 1],
  [0.5, 1],
  [0, 1],
] as const;

/** One that this client doesn't know yet is shown as the plain one. */
function bubbleOf({ chatframeid = 0 }: ChatLine): BubbleTpl {
  return BubbleTpl.peek(chatframeid) ?? BubbleTpl.get(0)!;
}

/** A speaker and his bubble: others at the left, the player himself mirrored at the right. */
export class ChatMsgBox extends ChatMsgBoxUI<ChatLine> {
  private emoji?: EmojiOverlay;
  private ornaments: SkEffect[] = [];

  override onAwake(): void {
    this.boxHead.on('tap', this, this.checkShowMenu);
    this.msg.on('link', this, ChatItem.linkClick);
  }

  /** Lays the text out, and gives the height that the line needs. Nothing is loaded or played. */
  measure(line: ChatLine): number {
    const { msg } = this;
    msg.html = ChatItem.getFmtedMsg(line, bubbleOf(line).fontColor || HTMLColor.NORMAL_COFFEE, msg.fontSize);
    return this.boxMsg.y + Math.max(MIN_SIZE, msg.textHeight + 2 * PADDING.above);
  }

  protected override showData(line: ChatLine): void {
    const own = isMe(line.dwSrcOnlyId);
    this.height = this.measure(line);
    this.showSpeaker(line);
    this.showBubble(bubbleOf(line), own);
    this.emoji ??= new EmojiOverlay(this.msg);
    this.emoji.show(line.szChatMsg);
    for (const [part, edge] of [
      [this.boxHead, FROM_EDGE.head],
      [this.boxWho, FROM_EDGE.name],
      [this.boxMsg, FROM_EDGE.bubble],
    ] as const) {
      part.anchorX = Number(own);
      part.x = own ? this.width - edge : edge;
    }
  }

  private showSpeaker(line: ChatLine): void {
    const { szName = '', dwSrcOnlyId, nLev = 0, cretSex = 0, headId, headframeid, titleid = 0 } = line;
    this.labName.text = SysRef.othersManager.getPlatformName(szName, dwSrcOnlyId);
    this.lev.text = `${nLev}级`;
    this.imgSex.skin = SexType.getMarkRes(cretSex);
    this.head.resID = FeatureTool.getIcon(SysRef.chatManager.getHead(line) || headId);
    FeatureTool.setCosPortBorder(this.imgBorder, headframeid);
    FeatureTool.setTitleRes(this.title, titleid);
    this.title.visible = titleid > 0;
    this.juewei.resID = SysRef.jueweiManager.getRes(line.peeragelev, true);
    this.juewei.visible = this.juewei.resID !== '';
  }

  private showBubble({ namePic, minWidth, eff }: BubbleTpl, own: boolean): void {
    const { bg, boxMsg, msg } = this;
    const needed = msg.textWidth + PADDING.tail + PADDING.back;
    const width = Math.max(MIN_SIZE, minWidth, needed);
    const height = this.height - boxMsg.y;
    boxMsg.size(width, height);
    bg.skin = getFullResUrl('uiAtlasClip', 'talk', String(namePic));
    bg.size(width, height).pos(own ? width : 0, 0);
    bg.scaleX = own ? -1 : 1;
    msg.pos((own ? PADDING.back : PADDING.tail) + (width - needed) / 2, (height - msg.textHeight) / 2);

    for (const ornament of this.ornaments) ornament.destroy();
    const effects = eff.split('|');
    this.ornaments = CORNERS.flatMap(
      ([x, y], i) => ResGetTools.playSkEffect(boxMsg, effects[i], 'texiao', true)?.pos(x * width, y * height) ?? [],
    );
  }

  private checkShowMenu(): void {
    const { dwSrcOnlyId, platformid, zoneid } = this.dataSource!;
    if (dwSrcOnlyId && !isMe(dwSrcOnlyId)) SysRef.othersManager.reqTargetInfo(dwSrcOnlyId, platformid, zoneid);
  }
}
