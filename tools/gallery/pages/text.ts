/*
 * Shows a page of text samples: a tapped link brings up a formatted message, and the button floats
 * plain ones.
 */
import type { Sprite } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { galleryTextUI } from '#ui/galleryTextUI';

export const title = '文字';
export const about = 'Label';
export const icon = 'go-notice';

const LINES = ['风灯已点亮', '背包已满', '获得 钻石 ×300', '今日签到完成'];

export function open(): Sprite {
  const view = new galleryTextUI();
  let line = 0;
  view.labRich.on('link', view, () =>
    SendMsgTools.messageHtml(StrTools.formatHTML('{c:8fd0ff 失主}说：谢谢你！', '#f4f4f4', 24)),
  );
  // Goes round the four lines: the fifth tap shows the first again.
  view.btnFloat.on('tap', view, () => SendMsgTools.message(LINES[line++ % LINES.length]!, '#ffe7a8'));
  return view;
}
