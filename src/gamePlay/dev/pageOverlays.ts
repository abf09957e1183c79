// What the page shows over the game, since the engine has neither videos nor the system's fonts.
import { stage } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { KYRRender } from '#game/kyr/render/KYRRender';

const FONTS = [
  '思源黑体',
  '微软雅黑',
  '华文楷体',
  '华文中宋',
  '华文宋体',
  '华文仿宋',
  '仿宋',
  '华文细黑',
  '黑体',
  '隶书',
  '宋体',
  '新宋体',
  '方正舒体',
  '幼圆',
  '华文彩云',
  '华文隶书',
  '华文新魏',
  '华文行楷',
  '华文琥珀',
  '华文姚体',
];
const SAMPLE = '这个字体牛不牛皮，好不好看，1234567890,abcdefgh,ABCDEFGH';

function add<Tag extends keyof HTMLElementTagNameMap>(parent: Element, tag: Tag, style: string) {
  const element = parent.appendChild(document.createElement(tag));
  element.style.cssText = style;
  return element;
}

/** Lies on the canvas, and is measured in the units of the stage. */
function overlay(): HTMLElement {
  const canvas = document.querySelector('canvas')!;
  const { left, top, width } = canvas.getBoundingClientRect();
  const place = `position:fixed;left:${left}px;top:${top}px;z-index:${Number(canvas.style.zIndex) + 1}`;
  return add(document.body, 'div', `${place};transform-origin:0 0;transform:scale(${width / stage.width})`);
}

/** A line in each font that the device may have. It stays until the game is loaded again. */
export function printFonts(): void {
  const sheet = overlay();
  for (const [i, font] of FONTS.entries()) {
    const place = `position:absolute;top:${200 + 35 * i}px;width:750px;height:30px;white-space:nowrap`;
    add(sheet, 'div', `${place};font:18px/30px "${font}";color:#00ff00;background:#ffffff`).textContent =
      `${font}:${SAMPLE}`;
  }
  KYRRender.myMain.visible = false;
  KYRRender.myFloat.visible = false;
}

let videoShown = false;

/** Tries whether the device plays a video over the game; once a page. */
export function showVideo(): void {
  if (videoShown) return;
  videoShown = true;
  const box = overlay();
  const src = LaunchConfig.text('sampleVideoURL');
  Object.assign(add(box, 'video', `width:${stage.width}px;background:#000`), { src, autoplay: true, controls: true });
  const close = add(box, 'button', 'position:absolute;right:0;top:0;font-size:40px');
  Object.assign(close, { textContent: 'X', onclick: () => box.remove() });
}
