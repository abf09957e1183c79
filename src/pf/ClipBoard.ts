import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';

/** Copies a text on a plain web page, and says whether that has worked. */
export class ClipBoard {
  private static me?: ClipBoard;

  static getMe(): ClipBoard {
    ClipBoard.me ??= new ClipBoard();
    return ClipBoard.me;
  }

  async copy(text: string): Promise<void> {
    const copied = await write(text).catch(() => false);
    SendMsgTools.message(copied ? '已复制' : '浏览器无法适配，复制失败');
  }
}

async function write(text: string): Promise<boolean> {
  if (!navigator.clipboard) return writeBySelecting(text);
  await navigator.clipboard.writeText(text);
  return true;
}

/** Pages that aren't served securely have no clipboard of their own, but may copy what is selected. */
function writeBySelecting(text: string): boolean {
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true });
  field.style.cssText = 'position:absolute;top:-100px;opacity:0';
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  return copied;
}
