import { report } from '#engine';
import type { OperTipTpl } from '#game/resource/pattern/OperTipTpl';
import { TplTable } from '#game/resource/pattern/TplTable';
import { FloatingTexts } from './FloatingTexts.ts';
import { HTMLColor } from './HTMLColor.ts';
import type { OperResult } from './OperResult.ts';
import { StrTools } from './StrTools.ts';

/** Gets what the server said beside the code, if it said more. */
type OperHandler = (cmd: string, code: number, result: Partial<OperResult>) => void;
type TextArgs = Parameters<typeof StrTools.toStr>[1];

/** "敬请期待" */
const NOT_YET = 46;

/** Says short things to the player: "金币不足", or how a request went. */
export class SendMsgTools {
  private static texts?: FloatingTexts;
  private static readonly _operMsgHandler = new Map<string, OperHandler[]>();

  static message(text: string, colour: string = HTMLColor.SYS_TIP): void {
    SendMsgTools.texts ??= new FloatingTexts();
    SendMsgTools.texts.add({ text, colour });
  }

  static msgByID(stringId: number, args?: TextArgs, colour?: string): void {
    const text = StrTools.toStr(stringId, args);
    if (text) SendMsgTools.message(text, colour);
  }

  /** What a tap answers when it leads to something that isn't built yet. */
  static notYet(): void {
    SendMsgTools.msgByID(NOT_YET);
  }

  /** How the server answered a request. The table can silence a result with the text "0". */
  static msgByOper(cmd: string, code: number, result?: Partial<OperResult>): void {
    const tip = TplTable.getTbl<OperTipTpl>('mydb_tishipiaozi_tbl').getTplInfo(`${cmd}.${code}`);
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
   *     SendMsgTools.addOperMsgHandler('13.2', (_, code) => code === 0 && this.closeMe());
   */
  static addOperMsgHandler(cmd: string, handler: OperHandler): void {
    SendMsgTools._operMsgHandler.set(cmd, [...(SendMsgTools._operMsgHandler.get(cmd) ?? []), handler]);
  }
}
