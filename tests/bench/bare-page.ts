import { Container, Sprite, Texture } from 'pixi.js';
import { type Contents, type Kind, loader, type SkeletonTemplate } from '#engine';
import { samplesOf } from '../../src/engine/skeleton/format.ts';
import { Poses, STRIDE } from '../../src/engine/skeleton/poses.ts';

/** So many frames are measured at a time. */
const BLOCK = 20;

export function load<K extends Kind>(address: string, kind: K): Promise<Contents[K]> {
  return new Promise((done) => {
    loader.load(address, { kind, done: (content) => done(content!) });
  });
}

/** The script time of a frame in ms. */
export function time(frame: () => void): number {
  const start = performance.now();
  for (let i = 0; i < BLOCK; i++) frame();
  return (performance.now() - start) / BLOCK;
}

/** Only the script counts: without a graphics card the drawing itself would take a hundred times longer. */
export function drawNothing(): void {
  WebGL2RenderingContext.prototype.drawElements = () => {};
}

/** Each moment of a motion: place, scale, skew and alpha of each part. */
function keysOf(template: SkeletonTemplate, name: string): Float64Array {
  const { pictures } = template.data;
  const motion = template.motion(name)!;
  const table = new Poses(template.data, motion);
  const poses = Array.from({ length: samplesOf(motion.time) }, (_, sample) => [...table.at(sample)]).flat();
  const keys = new Float64Array((poses.length / STRIDE) * 7);
  const part = new Sprite();
  for (let at = 0, out = 0; at < poses.length; at += STRIDE, out += 7) {
    // a part may be hidden for a while
    const { width, height } = pictures[poses[at + 7]!] ?? { width: 1, height: 1 };
    const [a, b, c, d, x, y, alpha] = poses.slice(at, at + 7);
    part.localTransform.set(a! / width, b! / width, c! / height, d! / height, x!, y!).decompose(part);
    keys.set([x!, y!, part.scale.x, part.scale.y, part.skew.x, part.skew.y, alpha!], out);
  }
  return keys;
}

/** A figure as the bare renderer would have it: a sprite a part, each moment of a motion prepared in an array. */
export class BareFigure extends Container {
  private keys: Float64Array;
  private readonly parts: Sprite[];
  private sample = 0;

  constructor(
    private readonly template: SkeletonTemplate,
    motion: string,
  ) {
    super();
    this.keys = keysOf(template, motion);
    const { slots } = template.data;
    this.parts = slots.map(({ picture }) => this.addChild(new Sprite(template.textures![picture] ?? Texture.EMPTY)));
  }

  /** Prepares another motion, and gives what begins it. */
  prepare(motion: string): () => void {
    const keys = keysOf(this.template, motion);
    return () => {
      this.keys = keys;
      this.sample = 0;
    };
  }

  next(): void {
    const { keys, parts } = this;
    let at = this.sample;
    for (const part of parts) {
      part.position.set(keys[at]!, keys[at + 1]!);
      part.scale.set(keys[at + 2]!, keys[at + 3]!);
      part.skew.set(keys[at + 4]!, keys[at + 5]!);
      part.alpha = keys[at + 6]!;
      at += 7;
    }
    this.sample = at % keys.length;
  }
}
