import { advance, loader, type Point, Shape, Skeleton, type SkeletonTemplate, stage, startEngine } from '#engine';

export interface Strip {
  /** "avatar/2101/2101", without an ending. */
  address: string;
  motion: string;
}

export interface Sheet {
  strips: Strip[];
  /** Moments of each motion. */
  frames: number;
  /** The size of a cell, where its 0, 0 lies, and how large the figure is drawn. */
  cell: { width: number; height: number };
  foot: Point;
  scale: number;
}

function load(address: string): Promise<SkeletonTemplate | null> {
  return new Promise((done) => {
    loader.load(`${address}.sk`, { kind: 'skeleton', done });
  });
}

/** Lays the moments of each motion side by side, as the engine draws them. */
async function draw({ strips, frames, cell, foot, scale }: Sheet): Promise<void> {
  loader.base = 'http://game/res/';
  await startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  const ticking = setInterval(() => advance(16), 4);
  const templates = await Promise.all(strips.map(({ address }) => load(address)));
  clearInterval(ticking);
  stage.addChild(new Shape()).rect(0, 0, stage.width, stage.height, '#252b4d');
  const ratio = stage.width / window.innerWidth;
  for (const [row, { motion }] of strips.entries()) {
    for (let i = 0; i < frames; i++) {
      const figure = stage.addChild(new Skeleton(templates[row]));
      figure.mode = 'live';
      figure.pos((i * cell.width + foot.x) * ratio, (row * cell.height + foot.y) * ratio);
      figure.scale = scale * ratio;
      figure.play(motion, { loop: true });
      figure.pause();
      figure.time = (figure.duration() * i) / frames;
    }
  }
  advance(16);
}

Object.assign(globalThis, { draw });
