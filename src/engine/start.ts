import { DOMAdapter } from 'pixi.js';
import { report } from './base/report.ts';
import { frames } from './display/frames.ts';
import { keepUpright } from './display/onPage.ts';
import { Screen } from './display/Screen.ts';
import type { Sprite } from './display/Sprite.ts';
import { stage } from './display/Stage.ts';
import { isForInputMethod } from './input/isForInputMethod.ts';
import { listenTo } from './input/listen.ts';
import { pointer } from './input/Pointer.ts';
import { battleClock, clock, deviceDate, seenClock, stopwatch, upkeep } from './time/clocks.ts';
import { Pace } from './time/Pace.ts';
import { Sleep } from './time/Sleep.ts';

/** What the player sees of a longer frame. */
const LONGEST = 100;
/** How often the clock moves while nobody sees the page: often enough for the server to hear from us. */
const UNSEEN = 1000;

let screen: Screen | undefined;
/** What the stopwatch said when the frame clock got its time, as long as that runs by itself. */
let beganAt: number | undefined;

/** What the frame clock would say at a moment of the stopwatch, if it didn't stand still within a frame. */
function timeAt(moment: number): number {
  return beganAt === undefined ? clock.now : clock.now + moment - beganAt;
}

/** Lets `ms` milliseconds pass as one frame: timed calls, tweens, what waits for the end of the frame, then the drawing. */
export function advance(ms: number): void {
  pass(ms, ms);
  draw();
}

/** The same without the drawing, which takes longer than all the rest where there is no graphics card. */
export function elapse(ms: number): void {
  pass(ms, ms);
  frames.drawn(clock.now);
}

/** `seen` is how much of it the player sees. */
function pass(ms: number, seen?: number): void {
  clock.advance(ms);
  if (seen !== undefined && seenClock.scale) for (const one of [seenClock, battleClock]) one.advance(seen);
  seenClock.finish();
  battleClock.finish();
  clock.finish();
  upkeep.finish();
  pointer.update();
}

function draw(): void {
  try {
    screen?.draw();
  } catch (error) {
    report(error, 'the drawing of a frame');
  }
  frames.drawn(timeAt(stopwatch()));
}

/** A node as players see it, in its own size: red, green, blue and alpha of each pixel. In Node nothing is drawn. */
export function readPixels(node: Sprite): Uint8ClampedArray | null {
  return screen?.read(node) ?? null;
}

/** Whether the graphics card shows pictures that stay compressed (KTX files in ASTC blocks). */
export function showsCompressed(): boolean {
  return screen?.showsCompressed ?? false;
}

interface StartOptions {
  /** It has to fill the part of the page that the game may have. */
  canvas: HTMLCanvasElement;
  /** Time stands until `advance`, for whoever takes pictures or measures. */
  byHand?: boolean;
  /** The picture turns with a device that is held sideways, instead of getting smaller. */
  upright?: boolean;
}

/** Starts drawing and listening, and lets time run. */
export async function startEngine({ canvas, byHand = false, upright = false }: StartOptions): Promise<void> {
  if (upright) keepUpright(canvas);
  const opened = new Screen(canvas);
  await opened.open();
  screen = opened;
  listenTo(canvas, timeAt);
  window.addEventListener('blur', () => stage.emit('blur'));
  window.addEventListener('focus', () => stage.emit('focus'));
  window.addEventListener('keydown', (event) => {
    if (!isForInputMethod(event)) stage.emit('keydown', event);
  });
  document.addEventListener('visibilitychange', () => stage.emit(document.hidden ? 'hide' : 'show'));
  if (!byHand) run();
}

function run(): void {
  const pace = new Pace(stopwatch());
  const frame = () => {
    requestAnimationFrame(frame);
    const now = stopwatch();
    const ms = pace.frame(now);
    if (ms === undefined) return;
    beganAt = now;
    pass(ms, Math.min(ms, LONGEST));
    draw();
  };
  requestAnimationFrame(frame);
  const sleep = new Sleep(deviceDate(), stopwatch());
  setInterval(() => {
    // a hidden page gets no frames
    if (document.hidden) {
      beganAt = stopwatch();
      pass(pace.elapsed(beganAt));
    }
    if (sleep.wasLong(deviceDate(), stopwatch())) stage.emit('wake');
  }, UNSEEN);
}

/**
 * Makes the engine ready in plain Node: everything works, nothing is drawn, and time stands until `advance`. A test that
 * also runs in a browser may call it there, where it changes nothing.
 */
export function startHeadless(): void {
  if (globalThis.document) return;
  DOMAdapter.set({
    ...DOMAdapter.get(),
    createCanvas: (width = 0, height = 0) => ({ width, height, getContext: () => null }) as never,
    getBaseUrl: () => 'http://localhost/',
    getFontFaceSet: () => null,
  });
}
