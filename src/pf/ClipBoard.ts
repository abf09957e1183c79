import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { copyText } from './copyText.ts';

/** Copies a text on a plain web page, and says whether that has worked. */
export class ClipBoard {
  private static me?: ClipBoard;

  static getMe(): ClipBoard {
    ClipBoard.me ??= new ClipBoard();
    return ClipBoard.me;
  }

  async copy(text: string): Promise<void> {
    const copied = await copyText(text);
    SendMsgTools.message(copied ? '已复制' : '浏览器无法适配，复制失败');
  }
}
