import * as engine from '#engine';

/** Lets the graphics card forget all that it holds, as it does when a phone runs out of memory. */
async function loseCard(): Promise<void> {
  const canvas = document.querySelector('canvas')!;
  const card = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
  const hears = (type: string) => new Promise((done) => canvas.addEventListener(type, done, { once: true }));
  const lost = hears('webglcontextlost');
  card.loseContext();
  await lost;
  engine.advance(16);
  // it can't come back before everyone has heard that it is gone
  await new Promise((next) => setTimeout(next));
  const restored = hears('webglcontextrestored');
  card.restoreContext();
  await restored;
}

// hands the engine to what a test runs in the page
Object.assign(globalThis, { engine, loseCard });
