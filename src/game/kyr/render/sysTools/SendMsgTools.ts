import { type Box, createView, type Label, type RichText, report, type Sprite } from '#engine';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { attrAmount, attrName } from '#game/resource/pattern/attrTexts';
import { OperTipTpl } from '#game/resource/pattern/OperTipTpl';
import { FloatingTexts } from './FloatingTexts.ts';
import { HTMLColor } from './HTMLColor.ts';
import type { OperResult } from './OperResult.ts';
import { StrTools } from './StrTools.ts';

/** Gets what the server said beside the code, if it said more. */
type OperHandler = (cmd: string, code: number, result: Partial<OperResult>) => void;
type TextArgs = Parameters<typeof StrTools.toStr>[1];

/** Where the latest text stands in its box: above the upper edge of a hero's pages, on which his power can be read. */
const TEXT_Y = -70;

/** Says short things to the player: "金币不足", or how a request went. */
export class SendMsgTools {
  private static texts?: FloatingTexts;
  private static attrs?: FloatingTexts;
  private static readonly _operMsgHandler = new Map<string, OperHandler[]>();

  static message(text: string, colour: string = HTMLColor.SYS_TIP): void {
    const bar = createView<Box>('sysMsgText');
    Object.assign(bar.getChild<Label>('text')!, { text, color: colour });
    SendMsgTools.pushMsg(bar);
  }

  /** The same in rich text. */
  static messageHtml(html: string): void {
    const bar = createView<Box>('sysMsgHtml');
    bar.getChild<RichText>('html')!.html = html;
    SendMsgTools.pushMsg(bar);
  }

  /** Lets a bar float in its turn, about its anchor. */
  static pushMsg(bar: Sprite): void {
    SendMsgTools.texts ??= new FloatingTexts({ name: 'boxMsgText', centerX: 0, bottom: 625 });
    bar.y = TEXT_Y;
    SendMsgTools.texts.add(bar);
  }

  /** What has been gained, all in one message, in the lower left corner: "攻击+120  生命+2400". */
  static messageAttrs(list: readonly AttrEntry[]): void {
    if (!list.length) return;
    const bar = createView<Label>('sysMsgAttr');
    bar.text = list.map(({ type, value }) => `${attrName(type)}+${attrAmount(type, value)}  `).join('');
    SendMsgTools.attrs ??= new FloatingTexts({ name: 'boxMsgAttr', left: 100, bottom: 150 });
    SendMsgTools.attrs.add(bar);
  }

  static msgByID(stringId: number, args?: TextArgs, colour?: string): void {
    const text = StrTools.toStr(stringId, args);
    if (text) SendMsgTools.message(text, colour);
  }

  /** How the server answered a request. The table can silence a result with the text "0". */
  static msgByOper(cmd: string, code: number, result?: Partial<OperResult>): void {
    const tip = OperTipTpl.get(`${cmd}.${code}`);
    for (const handler of SendMsgTools._operMsgHandler.get(cmd) ?? []) {
      try {
        handler(cmd, code, result ?? {});
      } catch (error) {
        report(error, `a handler of the results of "${cmd}"`);
      }
    }
    const text = tip ? StrTools.toStr(tip.descID, result) : `操作返回：id->${cmd} 结果->${code}`;
    if (text && text !== '0') SendMsgTools.message(text);
  }

  /**
   * Lets somebody who is no manager hear the results of a command, also those without a text (managers have `onResult`):
   *
   *     SendMsgTools.addOperMsgHandler(TitleCmd.REQ_WEAR_TITLE, (_, code) => code === 0 && this.closeMe());
   */
  static addOperMsgHandler(cmd: string, handler: OperHandler): void {
    SendMsgTools._operMsgHandler.set(cmd, [...(SendMsgTools._operMsgHandler.get(cmd) ?? []), handler]);
  }
}
