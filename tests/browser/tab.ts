import type { Browser, BrowserContextOptions, Page } from 'playwright-core';

/** How much smaller than designed a game is shown of which nobody takes pictures. */
export const SCALE = 0.2;
/** Its size for a height in the design's units. */
export const screenOf = (height: number) => ({ width: 750 * SCALE, height: Math.round(height * SCALE) });
/** How long a page waits between two frames, in ms. */
const PAUSE = 80;
/** From so many textures a page draws at once: without a graphics card each of them is worked out for every point. */
const TEXTURES = 4;

export interface Tab {
  page: Page;
  /** The errors and warnings that it has told so far. */
  complaints: string[];
}

/**
 * An empty page for a game, which then runs as on a slow phone. Without a graphics card to draw takes several processors, for
 * which all other tests wait.
 */
export async function openTab(browser: Browser, options: BrowserContextOptions): Promise<Tab> {
  const page = await browser.newPage(options);
  await page.addInitScript(slowDown, { pause: PAUSE, textures: TEXTURES });
  const complaints: string[] = [];
  page.on('console', (message) => {
    if (['error', 'warning'].includes(message.type())) complaints.push(message.text());
  });
  page.on('pageerror', (error) => complaints.push(error.stack ?? error.message));
  return { page, complaints };
}

/** Within the page, before anything else there. */
function slowDown({ pause, textures }: { pause: number; textures: number }): void {
  const next = requestAnimationFrame;
  const later = (frame: FrameRequestCallback) => setTimeout(() => next(frame), pause);
  Object.assign(globalThis, { requestAnimationFrame: later });

  const { getParameter } = WebGL2RenderingContext.prototype;
  WebGL2RenderingContext.prototype.getParameter = function (name) {
    return name === this.MAX_TEXTURE_IMAGE_UNITS ? textures : getParameter.call(this, name);
  };
  const { getContext } = HTMLCanvasElement.prototype;
  const plain = function (this: HTMLCanvasElement, kind: string, wishes?: object) {
    return Reflect.apply(getContext, this, [kind, { ...wishes, antialias: false }]);
  };
  Object.assign(HTMLCanvasElement.prototype, { getContext: plain });
}
