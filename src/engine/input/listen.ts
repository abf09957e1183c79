import { stage } from '../display/Stage.ts';
import { pointer } from './Pointer.ts';

/** Lets the mouse and the fingers on a canvas drive the pointer. One finger does; others are ignored until it is lifted. */
export function listenTo(canvas: HTMLCanvasElement): void {
  let finger: number | undefined;
  const place = (event: MouseEvent): [number, number] => {
    const { left, top, width, height } = canvas.getBoundingClientRect();
    return [((event.clientX - left) * stage.width) / width, ((event.clientY - top) * stage.height) / height];
  };
  const lift = (event: PointerEvent) => {
    if (event.pointerId !== finger) return;
    finger = undefined;
    pointer.release(...place(event));
    if (event.pointerType !== 'mouse') pointer.leave();
  };

  canvas.style.touchAction = 'none';
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  canvas.addEventListener('pointerdown', (event) => {
    if (finger !== undefined || event.button !== 0) return;
    finger = event.pointerId;
    pointer.press(...place(event));
  });
  // on the window: a press may be released anywhere
  window.addEventListener('pointermove', (event) => {
    if (event.pointerId === finger || (finger === undefined && event.target === canvas)) pointer.move(...place(event));
  });
  window.addEventListener('pointerup', lift);
  window.addEventListener('pointercancel', (event) => {
    if (event.pointerId === finger) pointer.cancelTap();
    lift(event);
  });
  canvas.addEventListener('pointerleave', () => {
    if (finger === undefined) pointer.leave();
  });
  canvas.addEventListener(
    'wheel',
    (event) => {
      event.preventDefault();
      pointer.wheel(...place(event), event.deltaY * (event.deltaMode === WheelEvent.DOM_DELTA_LINE ? 30 : 1));
    },
    { passive: false },
  );
}
