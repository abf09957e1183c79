import { DOMAdapter } from 'pixi.js';
import './display/Stage.ts';
import { pointer } from './input/Pointer.ts';
import { battleClock, clock, upkeep } from './time/clocks.ts';

/** Lets `ms` milliseconds pass as one frame: timed calls, tweens, what waits for the end of the frame, then the drawing. */
export function advance(ms: number): void {
  clock.advance(ms);
  battleClock.advance(ms);
  battleClock.finish();
  clock.finish();
  upkeep.finish();
  pointer.update();
}

/** Makes the engine ready in plain Node: everything works, nothing is drawn, and time stands until `advance`. */
export function startHeadless(): void {
  DOMAdapter.set({
    ...DOMAdapter.get(),
    createCanvas: (width = 0, height = 0) => ({ width, height, getContext: () => null }) as never,
    getBaseUrl: () => 'http://localhost/',
    getFontFaceSet: () => null,
  });
}
