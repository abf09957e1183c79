import { stage, startEngine } from '#engine';
import { decodePicture } from '../../src/engine/load/pixels.ts';

const ROUNDS = 15;

/** A large picture as a file. */
async function paint(side: number): Promise<Uint8Array<ArrayBuffer>> {
  const canvas = new OffscreenCanvas(side, side);
  const pen = canvas.getContext('2d')!;
  const shade = pen.createLinearGradient(0, 0, side, side);
  shade.addColorStop(0, '#ff8040');
  shade.addColorStop(1, 'transparent');
  pen.fillStyle = shade;
  pen.fillRect(0, 0, side, side);
  return new Uint8Array(await (await canvas.convertToBlob({ type: 'image/webp' })).arrayBuffer());
}

/** How long the page stands still while the picture goes to the graphics card, in ms. */
async function measure(side: number): Promise<number[]> {
  await startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  const file = await paint(side);
  const times: number[] = [];
  for (let i = 0; i < ROUNDS; i++) {
    const source = await decodePicture(file);
    const start = performance.now();
    stage.upload!(source);
    times.push(performance.now() - start);
    source.destroy();
  }
  return times;
}

Object.assign(globalThis, { measure });
