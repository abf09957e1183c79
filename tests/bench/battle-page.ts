import { Container, Sprite as PixiSprite, WebGLRenderer } from 'pixi.js';
import { advance, Image, Label, loader, Skeleton, type SkeletonTemplate, stage, startEngine } from '#engine';
import { posesOf, STRIDE } from '../../src/engine/skeleton/poses.ts';

const PICTURES = 300;
const LABELS = 100;
const BLOCK = 20;

function load(address: string): Promise<SkeletonTemplate> {
  return new Promise((done) => {
    loader.load(address, { kind: 'skeleton', done: (template) => done(template!) });
  });
}

/** The script time of a frame. Without a graphics card the drawing itself takes far longer: it's waited for in between. */
function time(canvas: HTMLCanvasElement, frame: () => void): number {
  const gl = canvas.getContext('webgl2')!;
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
  const start = performance.now();
  for (let i = 0; i < BLOCK; i++) frame();
  return (performance.now() - start) / BLOCK;
}

/** A battle's frame in ms of script: ours, and that of the bare renderer with the same parts in the same places. */
async function measure(figures: string[]): Promise<{ ours: number; bare: number }[]> {
  const ticking = setInterval(() => advance(16), 4);
  loader.base = 'http://game/res/';
  await startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  const templates = await Promise.all(figures.map((id) => load(`avatar/${id}/${id}.sk`)));
  clearInterval(ticking);

  const renderer = new WebGLRenderer();
  await renderer.init({ width: 320, height: 200 });
  const root = new Container();
  const place = (i: number) => ({ x: 40 + (i % 6) * 110, y: 300 + Math.floor(i / 6) * 200 });
  const small = templates[0]!.textures![0]!;
  for (let i = 0; i < PICTURES; i++) {
    const spot = { x: (i * 37) % 700, y: (i * 91) % 1300 };
    const image = stage.addChild(new Image());
    image.texture = small;
    image.pos(spot.x, spot.y);
    root.addChild(new PixiSprite(small)).position.copyFrom(spot);
  }

  for (let i = 0; i < LABELS; i++) {
    const label = stage.addChild(new Label());
    label.text = `${i * 137}`;
    label.pos((i * 53) % 700, (i * 71) % 1300);
    root.addChild(new PixiSprite(small)).position.set(label.x, label.y);
  }

  // for the bare side: every part's place, turned into what a sprite is set by, for every sample
  const bare = templates.map((template, i) => {
    const doll = stage.addChild(new Skeleton(template)).pos(place(i).x, place(i).y);
    doll.scale = 0.6;
    doll.mode = 'live';
    doll.play('run', { loop: true });
    const body = root.addChild(new Container());
    body.position.copyFrom(place(i));
    body.scale.set(0.6);
    const { slots, pictures } = template.data;
    const poses = posesOf(template.data, template.motion('run')!);
    const keys = new Float64Array((poses.length / STRIDE) * 7);
    const matrix = new PixiSprite();
    for (let at = 0, out = 0; at < poses.length; at += STRIDE, out += 7) {
      const { width, height } = pictures[poses[at + 7]!]!;
      const [a, b, c, d, x, y] = poses.subarray(at, at + 6) as unknown as [
        number,
        number,
        number,
        number,
        number,
        number,
      ];
      const transform = matrix.localTransform.set(a / width, b / width, c / height, d / height, x, y).decompose(matrix);
      keys.set([x, y, transform.scale.x, transform.scale.y, transform.skew.x, transform.skew.y, poses[at + 6]!], out);
    }
    const parts = slots.map(({ picture }) => body.addChild(new PixiSprite(template.textures![picture]!)));
    return { keys, parts, samples: poses.length / STRIDE / slots.length };
  });
  let sample = 0;
  const frame = () => {
    sample++;
    for (const { keys, parts, samples } of bare) {
      let at = (sample % samples) * parts.length * 7;
      for (const part of parts) {
        part.position.set(keys[at]!, keys[at + 1]!);
        part.scale.set(keys[at + 2]!, keys[at + 3]!);
        part.skew.set(keys[at + 4]!, keys[at + 5]!);
        part.alpha = keys[at + 6]!;
        at += 7;
      }
    }
    renderer.render(root);
  };
  const rounds: { ours: number; bare: number }[] = [];
  const canvas = document.querySelector('canvas')!;
  for (let i = 0; i < 210; i++) {
    rounds.push({ ours: time(canvas, () => advance(16)), bare: time(renderer.canvas as HTMLCanvasElement, frame) });
  }
  return rounds.slice(10);
}

Object.assign(globalThis, { measure });
