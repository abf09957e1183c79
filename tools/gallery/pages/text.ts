import type { Sprite } from '#engine';
import { FloatingTexts } from '#game/kyr/render/sysTools/FloatingTexts';
import { galleryTextUI } from '#gamePlay/ui/generated/galleryTextUI';

export const title = '文字';
export const about = 'Label';
export const icon = 'go-notice';

const LINES = ['风灯已点亮', '背包已满', '获得 钻石 ×300', '今日签到完成'];

export function open(): Sprite {
  const view = new galleryTextUI();
  const texts = new FloatingTexts();
  let line = 0;
  view.labRich.on('link', view, () => texts.add({ text: '失主说：谢谢你！', colour: '#8fd0ff' }));
  view.btnFloat.on('tap', view, () => texts.add({ text: LINES[line++ % LINES.length]!, colour: '#ffe7a8' }));
  return view;
}
