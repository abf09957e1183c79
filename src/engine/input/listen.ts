import { stageToPage } from '../display/onPage.ts';
import { pointer } from './Pointer.ts';

/**
 * Lets the mouse and the fingers on a canvas drive the pointer. One finger does; others are ignored until it is lifted, or only
 * rests. `timeAt` tells the time of the frame clock at a moment of the page.
 */
export function listenTo(canvas: HTMLCanvasElement, timeAt: (moment: number) => number): void {
  let finger: number | undefined;
  const place = (event: MouseEvent): [number, number] => {
    const { x, y } = stageToPage(canvas).invertSelf().transformPoint({ x: event.clientX, y: event.clientY });
    return [x, y];
  };
  const lift = (event: PointerEvent) => {
    if (event.pointerId !== finger) return;
    finger = undefined;
    if (event.type !== 'pointerup') pointer.cancelTap();
    pointer.release(...place(event), timeAt(event.timeStamp));
    if (event.pointerType !== 'mouse') pointer.leave();
  };

  canvas.style.touchAction = 'none';
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  canvas.addEventListener('pointerdown', (event) => {
    if (event.button !== 0) return;
    if (finger !== undefined) {
      if (pointer.isBusy) return;
      pointer.cancelTap();
      pointer.release(pointer.x, pointer.y);
    }
    finger = event.pointerId;
    // the canvas hears of the release wherever it is
    canvas.setPointerCapture(finger);
    pointer.press(...place(event), timeAt(event.timeStamp));
  });
  canvas.addEventListener('pointermove', (event) => {
    if (finger === undefined || event.pointerId === finger) pointer.move(...place(event), timeAt(event.timeStamp));
  });
  for (const type of ['pointerup', 'pointercancel', 'lostpointercapture'] as const) canvas.addEventListener(type, lift);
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
