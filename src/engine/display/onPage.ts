import { stage } from './Stage.ts';

/** What measures so much across, in units of the page, is no phone: it may be meant to lie. */
const TABLET = 600;

/** By how many degrees the canvas is turned on the page, clockwise. */
let turn = 0;

/** Turns a canvas that fills the window, so that its picture stays upright on a device that is held sideways. */
export function keepUpright(canvas: HTMLCanvasElement): void {
  const follow = () => {
    const { innerWidth: width, innerHeight: height } = window;
    const angle = screen.orientation?.angle ?? 90;
    // a keyboard and half a screen leave a window that is wider than high, too
    const isTurned = width > height && angle % 180 !== 0 && Math.min(screen.width, screen.height) < TABLET;
    // its top stays where that of the device is
    turn = !isTurned ? 0 : angle === 270 ? 90 : -90;
    const shift = (width - height) / 2;
    canvas.style.width = turn ? `${height}px` : '';
    canvas.style.height = turn ? `${width}px` : '';
    canvas.style.transform = turn ? `translate(${shift}px,${-shift}px) rotate(${turn}deg)` : '';
  };
  window.addEventListener('resize', follow);
  screen.orientation?.addEventListener('change', follow);
  follow();
}

/** The canvas's own width and height in the units of the page, however it is turned. */
export function sidesOf(canvas: HTMLCanvasElement): [width: number, height: number] {
  const { width, height } = canvas.getBoundingClientRect();
  return turn ? [height, width] : [width, height];
}

/** Leads from places on the stage to those in the window. */
export function stageToPage(canvas: HTMLCanvasElement): DOMMatrix {
  const box = canvas.getBoundingClientRect();
  const [width, height] = sidesOf(canvas);
  return new DOMMatrix()
    .translateSelf(box.left + box.width / 2, box.top + box.height / 2)
    .rotateSelf(turn)
    .translateSelf(-width / 2, -height / 2)
    .scaleSelf(width / stage.width, height / stage.height);
}
